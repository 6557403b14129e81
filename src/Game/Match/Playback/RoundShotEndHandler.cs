/*
 * Shows the end of a round with a shot; takesGoals decides whether goals or misses are accepted.
 * CanHandle keeps the handler from which the shot is read, so it must have returned true before
 * Handle or the analytics run.
 */
using Engine;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Playback;

/// <summary>The round ended with a shot.</summary>
public abstract class RoundShotEndHandler(Team team, int round, Func<bool> isMatchOver, bool takesGoals) : RoundEndHandler(round, isMatchOver)
{
    private ShootEventHandler? cachedShootEventHandler;

    protected bool IsOpponentsShot => Shot.AttackerPlayerId == team.OpponentTeam;

    private ShootEvent Shot => cachedShootEventHandler!.ShootEvent!;

    public override bool CanHandle(IRoundEventHandler? roundEventHandler)
    {
        if (roundEventHandler is not ShootEventHandler { ShootEvent: { } shot } handler || shot.IsGoal != takesGoals) return false;
        cachedShootEventHandler = handler;
        return true;
    }

    public override Task Handle(CancellationToken cancellationToken)
    {
        if (!ShouldZoomIn(cancellationToken)) return PlayRoundEndVFX(Shot.AttackerPlayerId, Shot.AttackerNode, Shot.IsGoal, cancellationToken);
        // Until the winner comes, a last goal is its scorer's.
        if (Shot.IsGoal) ShowShooterAsync(Shot.AttackerPlayerId, Shot.AttackerNode, isGoal: true, cancellationToken).Forget();
        // With isTimeout true, a level score is celebrated after the player's goal or the
        // opponent's miss, not after the reverse.
        return PlayMatchEndVFX(Shot.AttackerPlayerId, Shot.IsGoal, isTimeout: true, cancellationToken);
    }
}
