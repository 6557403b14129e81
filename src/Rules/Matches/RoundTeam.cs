/*
 * Holds what one side brings into a round and what it has left. The constructor turns each placed
 * footballer into a RoundMan, whose powers depend on the line of his node. Oppose must pair the
 * two teams before RoundResolver plays, as it reads Other throughout. Duels then lower Attack and
 * Defend, while Shoot and Block stay as they were.
 */
namespace Rules.Matches;

/// <summary>A side while a round is played: duels spend the powers of its men.</summary>
internal sealed class RoundTeam
{
    public RoundTeam(MatchData data, Pitch pitch, Side side)
    {
        PlayerId = side.PlayerId;
        KeeperBlock = data.PowersOf(side.KeeperId, side.KeeperLevel, 0, Line.Keeper).Block;
        Men = [.. side.Footballers.Select(placed => new RoundMan(data, pitch, placed))];
    }

    public int PlayerId { get; }
    public int KeeperBlock { get; }
    public IReadOnlyList<RoundMan> Men { get; }
    public RoundTeam Other { get; private set; } = null!;

    public static void Oppose(RoundTeam one, RoundTeam two) => (one.Other, two.Other) = (two, one);

    /// <summary>
    /// Spent men count too, since a duel lowers powers but takes nobody off the list.
    /// </summary>
    public int CountOn(Line line) => Men.Count(man => man.Line == line);
}

internal sealed class RoundMan
{
    public RoundMan(MatchData data, Pitch pitch, Placed placed)
    {
        Node = placed.Node;
        Line = pitch.LineOf(placed.Node);
        // Lies on his own side's axis: a man at 2 stands right opposite an opponent at -2, because
        // RoundResolver adds the two.
        Across = pitch.AcrossOf(placed.Node);
        (Attack, Defend, Shoot, Block) = data.PowersOf(placed.FootballerId, placed.Level, placed.Stars, Line);
    }

    public int Node { get; }
    public Line Line { get; }
    public int Across { get; }
    public int Shoot { get; }
    public int Block { get; }
    public int Attack { get; set; }
    public int Defend { get; set; }
}
