/*
 * Takes rounds whose last event was no shot, or that had no event. CanHandle keeps the handler
 * that Handle asks for the player, so it has to be called first.
 */
using Game.Progression;

namespace Game.Match.Playback;

/// <summary>Nobody came to shoot.</summary>
public sealed class RoundDrawEndHandler(Team team, int round, Func<bool> isMatchOver) : RoundEndHandler(round, isMatchOver)
{
    private IRoundEventHandler? roundEventHandler;

    public override bool CanHandle(IRoundEventHandler? roundEventHandler)
    {
        if (roundEventHandler is ShootEventHandler) return false;
        this.roundEventHandler = roundEventHandler;
        return true;
    }

    /// <summary>
    /// Without an event a random team stands in. As isTimeout is false, a level score is
    /// celebrated.
    /// </summary>
    public override Task Handle(CancellationToken cancellationToken) => ShouldZoomIn(cancellationToken)
        ? PlayMatchEndVFX(roundEventHandler?.GetPlayerID() ?? (uint)team.GetRandomTeam(), isGoal: false, isTimeout: false, cancellationToken)
        : Task.CompletedTask;

    public override void HandleMatchAnalytics()
    {
        MatchAnalytics.AddRoundResult(Round, OutcomeInternal.Draw);
        MatchAnalytics.AddGoalAttempt(Round, false);
    }
}
