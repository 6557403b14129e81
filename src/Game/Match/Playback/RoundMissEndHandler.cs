/*
 * Takes rounds that ended in a missed shot, and records a draw whoever shot.
 */
using Game.Progression;

namespace Game.Match.Playback;

public sealed class RoundMissEndHandler(Team team, int round, Func<bool> isMatchOver) : RoundShotEndHandler(team, round, isMatchOver, takesGoals: false)
{
    public override void HandleMatchAnalytics()
    {
        MatchAnalytics.AddRoundResult(Round, OutcomeInternal.Draw);
        MatchAnalytics.AddGoalAttempt(Round, !IsOpponentsShot);
    }
}
