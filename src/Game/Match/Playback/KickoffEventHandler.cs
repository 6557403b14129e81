/*
 * Queues the kickoff, and before it a throw to the centre when a keeper still has the ball. The
 * kickoff is the step returned, so the numbers light up and the event counts as shown when it
 * starts, not with the throw.
 */
using Game.Match.Pitch;
using Rigward;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Playback;

public sealed class KickoffEventHandler(Team team) : RoundEventHandler(team)
{
    protected override SequenceNode AddSteps(RoundEvent seen, RoundEvent? next, CancellationToken cancellationToken)
    {
        var kickoff = seen.KickoffEvent;
        var side = SideOf(kickoff.AttackerPlayerId);
        // Looked up while the steps are queued, not when they play.
        if (KeeperWithBall(side) is { } keeper) Director.AddActionPass(keeper.Team, FieldPosition.GoalKeeper, BallMovementController.CenterField);
        var step = Director.AddActionKickoff(side, PositionOf(kickoff.AttackerNode), BallManager.Instance!.Ball.Transform);
        step.OnStart += () => Stats.ShowStatsForNextConflictOrPassEvent(next);
        step.OnComplete += () => Stats.DimStatsForAllFootballers([]);
        return step;
    }

    /// <summary>He kept it in the round before, and throws it to the centre spot first.</summary>
    private static Puppet? KeeperWithBall(RigTeam side)
    {
        // Either keeper may hold the ball; the side that kicks off is asked first.
        foreach (var each in (ReadOnlySpan<RigTeam>)[side, OtherSide(side)])
            if (PuppetAt(each, FieldPosition.GoalKeeper) is { AnimatorController.HasBall: true } keeper) return keeper;
        return null;
    }
}
