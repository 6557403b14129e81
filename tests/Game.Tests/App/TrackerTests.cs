/*
 * Checks which match, on which day since the first session, reports a milestone. The test replaces
 * the loop's clock with a local time, plays all matches but the last in the first session, then
 * moves the clock and plays the deciding one.
 */
using Foundation.Analytics;
using Foundation.Core;
using Game.App;

namespace Game.Tests.App;

public class TrackerTests : CoreStage
{
    public TrackerTests()
    {
        LocalPersistenceService.SetBasePath();
        UserService.UserData = new UserData { UserId = "ana" };
    }

    /// <param name="hours">Since the first session.</param>
    [Theory]
    [InlineData(2, 23, "matchcount_2_d0")]
    [InlineData(2, 25, null)]
    [InlineData(3, 1, null)]
    [InlineData(10, 7 * 24 + 23, "matchcount_10_d7")]
    [InlineData(10, 8 * 24 + 1, null)]
    public void MilestonesAreMetByTheirMatchInTheirDays(int match, int hours, string? milestone)
    {
        var now = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        // The lambda captures the variable and not its value, so adding to now later moves the
        // clock as well.
        Loop.Clock.UtcNow = () => now;
        var (retention, matches, met) = (new RetentionTracker(), new MatchTracker(), new List<string>());
        retention.BeginSession();
        // Plays match - 1 matches before the milestone tracker listens, nine for match 10, so only
        // the last can be reported.
        for (var i = 1; i < match; i++) matches.MatchStart();
        new ZelmoraAttributionMatchTracker(retention, matches, met.Add).SetupMatchTracking();

        now += TimeSpan.FromHours(hours);
        retention.BeginSession();
        matches.MatchStart();
        matches.MatchEnd("tier_01");
        Assert.Equal(milestone is null ? [] : [milestone], met);
        // Whole division gives the day: 7 * 24 + 23 = 191 hours is day 7, 193 hours is day 8. Only
        // the last match was ended, hence one for the tier.
        Assert.Equal((match, 1, hours / 24), (matches.GetTotalMatchesPlayed(), matches.GetTotalMatches("tier_01"), retention.GetCurrentRetentionDay()));
    }
}
