namespace Numbers.Tables;

/// <summary>Tells the stadium from which packs hold each footballer. The first deck is there from the beginning.</summary>
public sealed class Newcomers
{
    /// <summary>The part of the road, in percent, over which the footballers of a rarity join.</summary>
    private static readonly Dictionary<string, (int From, int To)> Joins = new()
    {
        ["common"] = (0, 50), ["rare"] = (0, 100), ["epic"] = (15, 100), ["legendary"] = (35, 100),
    };

    private readonly Dictionary<Footballer, int> stadiums = [];

    public Newcomers(IReadOnlyList<Footballer> squad, IReadOnlyList<Footballer> firstDeck)
    {
        foreach (var group in squad.GroupBy(footballer => footballer.Rarity))
        {
            var waiting = MixPositions(group.Except(firstDeck));
            var (from, to) = Joins[group.Key];
            for (var i = 0; i < waiting.Length; i++)
                stadiums[waiting[i]] = 1 + (int)Math.Round((from + (to - from) * i / Math.Max(1.0, waiting.Length - 1)) / 100 * (MatchTables.Stadiums - 1));
        }
        foreach (var footballer in firstDeck) stadiums[footballer] = 1;
    }

    /// <summary>Counted from 1.</summary>
    public int StadiumOf(Footballer footballer) => stadiums[footballer];

    /// <summary>Whether packs of a stadium hold footballers of a rarity.</summary>
    public bool Has(string rarity, int stadium) => stadiums.Any(joined => joined.Value <= stadium && joined.Key.Rarity == rarity);

    /// <summary>Positions take turns, so that no stadium brings defenders only.</summary>
    private static Footballer[] MixPositions(IEnumerable<Footballer> footballers) =>
    [
        .. footballers.GroupBy(footballer => footballer.Position)
            .SelectMany(group => group.Select((footballer, i) => (Footballer: footballer, Turn: (i + 0.5) / group.Count())))
            .OrderBy(next => next.Turn).ThenBy(next => next.Footballer.Id).Select(next => next.Footballer),
    ];
}
