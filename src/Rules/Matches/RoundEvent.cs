namespace Rules.Matches;

public enum EventKind
{
    Kickoff,
    Conflict,
    Pass,
    Shoot,
    Advance,
}

/// <summary>One step of a round. Nodes are in their owner's numbering.</summary>
/// <param name="Kind">What happens.</param>
/// <param name="Attacker">The player, 1 or 2, whose footballer has the ball.</param>
/// <param name="Node">Where that footballer belongs, also after he has advanced.</param>
/// <param name="Other">The node of the challenger, of the receiver, or that he advances to.</param>
/// <param name="Flag">The attacker won the conflict, or scored.</param>
public readonly record struct RoundEvent(EventKind Kind, int Attacker, int Node, int Other = 0, bool Flag = false);

/// <summary>A footballer on a node of his half.</summary>
public readonly record struct Placed(int FootballerId, int Level, int Stars, int Node);

/// <summary>One side as the round begins.</summary>
public sealed record Side(int PlayerId, int KeeperId, int KeeperLevel, IReadOnlyList<Placed> Footballers);

/// <param name="Events">In their order; the first is the kickoff.</param>
/// <param name="Scorer">The player who scored, or 0.</param>
public sealed record RoundOutcome(IReadOnlyList<RoundEvent> Events, int Scorer);
