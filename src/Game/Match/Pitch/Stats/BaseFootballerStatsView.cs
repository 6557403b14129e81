/*
 * Gives stat badges a common start: Initialise hands the stat's total to whichever colour changers
 * are present, then lets the subclass show the stat.
 */
using Engine;
using Rules.Footballers;

namespace Game.Match.Pitch;

/// <summary>The badge of one stat.</summary>
public abstract class BaseFootballerStatsView : Component
{
    [Serialized] public StatsMergeColorChanger? StatsMergeColorChanger { get; private set; }
    [Serialized] public StatsPenaltyColorChanger? StatsPenaltyColorChanger { get; private set; }
    [Serialized] public StatsConflictColorChanger? StatsConflictColorChanger { get; private set; }
    [Serialized] public Label StatText { get; private set; } = null!;

    public void Initialise(Stat stat)
    {
        StatsMergeColorChanger?.InitialiseTo(stat.TotalValue);
        StatsPenaltyColorChanger?.InitialiseTo(stat.TotalValue);
        StatsConflictColorChanger?.InitialiseTo(stat.TotalValue);
        InternalInitialise(stat);
    }

    /// <summary>
    /// Called last, when the changers already know the total; the subclass has to fill StatText or
    /// prepare for it.
    /// </summary>
    protected abstract void InternalInitialise(Stat stat);
}
