/*
 * Two trackers that compare a running total with fixed marks whenever it changes, and hand the
 * name of a reached milestone to a callback. Each works only after its Setup method was called,
 * once, and asks the retention tracker for the day at that moment.
 */
using Foundation.Analytics;

namespace Game.App;

/// <summary>Milestones on the number of matches. Each is met at one exact count, so it comes once at most.</summary>
public sealed class ZelmoraAttributionMatchTracker(RetentionTracker retentionTracker, MatchTracker matchTracker, Action<string> onTrackEvent)
{
    private const string FirstDayTwoMatchesEventName = "matchcount_2_d0", SevenDayTenMatchesEventName = "matchcount_10_d7";

    public void SetupMatchTracking() => matchTracker.OnMatchEnd += OnMatchEnd;

    private void OnMatchEnd(TimeSpan matchDuration)
    {
        var (count, day) = (matchTracker.GetTotalMatchesPlayed(), retentionTracker.GetCurrentRetentionDay());
        if (count == 2 && day == 0) onTrackEvent(FirstDayTwoMatchesEventName);
        // Days up to 7 count. Whoever plays the tenth match on day 9 gets no event, nor later,
        // since the total has passed 10 by then.
        if (count == 10 && day < 8) onTrackEvent(SevenDayTenMatchesEventName);
    }
}

/// <summary>Milestones on the time of play; it grows by whole minutes.</summary>
public sealed class ZelmoraAttributionSessionTracker(RetentionTracker retentionTracker, SessionTimeTracker sessionTimeTracker, Action<string> onTrackEvent)
{
    private const string FirstDayEightMinutesSessionTimeEventName = "sessiontime_8min_d0", SevenDayTwentyMinutesSessionTimeEventName = "sessiontime_20min_d7";

    public void SetupSessionTracking() => sessionTimeTracker.OnSessionTimeElapsed += OnSessionTimeElapsed;

    private void OnSessionTimeElapsed(long totalTime)
    {
        var day = retentionTracker.GetCurrentRetentionDay();
        // The total is in seconds: 480 are 8 minutes and 1200 are 20. Both are multiples of 60,
        // which the exact comparison needs with a total that grows by minutes.
        if (day == 0 && totalTime == 480) onTrackEvent(FirstDayEightMinutesSessionTimeEventName);
        if (day < 8 && totalTime == 1200) onTrackEvent(SevenDayTwentyMinutesSessionTimeEventName);
    }
}
