/*
 * Queues a pass between two nodes and moves the light from passer to receiver.
 */
using Rigward;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Playback;

public sealed class PassEventHandler(Team team) : RoundEventHandler(team)
{
    protected override SequenceNode AddSteps(RoundEvent seen, RoundEvent? next, CancellationToken cancellationToken)
    {
        var pass = seen.PassEvent;
        var step = Director.AddActionPass(SideOf(pass.AttackerPlayerId), PositionOf(pass.AttackerNode), PositionOf(pass.PassNode));
        step.OnStart += () =>
        {
            Stats.DimStatsForAllFootballers([]);
            Stats.ShowStatsForNextConflictOrPassEvent(next);
            // Comes after the next event's numbers: if that is a pass back, it has just lit the
            // passer, who must be dark during this one.
            RoundEventNodes.NodeAt(pass.AttackerNode)?.AvatarInNode?.StatsViewHandler.DimAllStats();
            Stats.LightAttackPower(RoundEventNodes.NodeAt(pass.PassNode));
        };
        // Nobody is excluded, so all dimming ends here.
        step.OnComplete += () => Stats.StopDimStatsForAllFootballers([]);
        return step;
    }
}
