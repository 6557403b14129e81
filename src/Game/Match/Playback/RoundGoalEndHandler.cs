/*
 * Takes rounds that ended in a goal, and records a win for the player's own and a loss for the
 * opponent's.
 */
using Game.Progression;

namespace Game.Match.Playback;

public sealed class RoundGoalEndHandler(Team team, int round, Func<bool> isMatchOver) : RoundShotEndHandler(team, round, isMatchOver, takesGoals: true)
{
    public override void HandleMatchAnalytics()
    {
        MatchAnalytics.AddRoundResult(Round, IsOpponentsShot ? OutcomeInternal.Loss : OutcomeInternal.Win);
        MatchAnalytics.AddGoalAttempt(Round, !IsOpponentsShot);
    }
}
