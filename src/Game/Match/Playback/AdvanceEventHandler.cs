/*
 * Queues the carrier's run from his node to the advance node. As it starts, the numbers are first
 * dimmed for everybody and then lit for the next duel or pass; the other way round, the dimming
 * would put those out again.
 */
using Rigward;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Playback;

/// <summary>Nobody stands in the way: the carrier runs into the free space.</summary>
public sealed class AdvanceEventHandler(Team team) : RoundEventHandler(team)
{
    protected override SequenceNode AddSteps(RoundEvent seen, RoundEvent? next, CancellationToken cancellationToken)
    {
        var advance = seen.AdvanceEvent;
        var step = Director.AddActionRun(SideOf(advance.AttackerPlayerId), PositionOf(advance.AttackerNode), RoundEventNodes.NodeAt(advance.AdvanceNode)!.Transform);
        step.OnStart += () =>
        {
            Stats.DimStatsForAllFootballers([]);
            Stats.ShowStatsForNextConflictOrPassEvent(next);
        };
        step.OnComplete += () =>
        {
            // After a cancel the numbers stay as they are.
            if (!cancellationToken.IsCancellationRequested) Stats.DimStatsForAllFootballers([RoundEventNodes.NodeAt(advance.AttackerNode)!]);
        };
        return step;
    }
}
