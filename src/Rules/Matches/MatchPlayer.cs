namespace Rules.Matches;

/// <summary>One player in a match: his cards, his energy and his footballers on the pitch.</summary>
public sealed class MatchPlayer
{
    private readonly Placed?[] nodes;

    internal MatchPlayer(int id, Squad squad, int nodeCount, int copies)
    {
        (Id, Squad, nodes) = (id, squad, new Placed?[nodeCount]);
        Cards = [.. squad.Footballers.SelectMany(member => Enumerable.Repeat(member.FootballerId, copies))];
    }

    /// <summary>1 or 2.</summary>
    public int Id { get; }

    public Squad Squad { get; }

    /// <summary>What the hand is dealt from. A card that is placed leaves it for good.</summary>
    public List<int> Cards { get; }

    public List<int> Hand { get; } = [];

    public int Energy { get; internal set; }
    public int Rerolls { get; internal set; }
    public int Goals { get; internal set; }

    /// <summary>Refuses every further request of the round.</summary>
    public bool Ready { get; set; }

    /// <summary>By node; the keeper's stays empty.</summary>
    public IReadOnlyList<Placed?> Field => nodes;

    public IEnumerable<Placed> Footballers => nodes.Where(placed => placed is not null).Select(placed => placed!.Value);

    public Placed Keeper => new(Squad.Keeper, Squad.KeeperLevel, Stars: 0, Node: 0);

    public Side Side => new(Id, Squad.Keeper, Squad.KeeperLevel, [.. Footballers]);

    public int LevelOf(int footballer) => Squad.Footballers.First(member => member.FootballerId == footballer).Level;

    internal void Put(int node, Placed? placed) => nodes[node] = placed is { } footballer ? footballer with { Node = node } : null;
}
