/*
 * Decides whether two footballers may merge: yes by default, never for goalkeepers.
 */
namespace Game.Footballers;

public interface IMergeableBehaviour
{
    bool CanMergeWith(Footballer footballer) => true;
}

/// <summary>Merges with himself while a star is missing.</summary>
public sealed class FootballerMergeableBehaviour(Footballer footballer, FootballerStatsHandler statsHandler) : IMergeableBehaviour
{
    /// <summary>
    /// The star limit is asked of this footballer's own stats, not of the other's.
    /// </summary>
    public bool CanMergeWith(Footballer other) => other.ProductName == footballer.ProductName && !statsHandler.IsAtMaxStar();
}

public sealed class GoalKeeperMergeableBehaviour : IMergeableBehaviour
{
    public bool CanMergeWith(Footballer footballer) => false;
}
