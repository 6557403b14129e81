/*
 * Reports to analytics that the trophy road was seen, opened or collected from. The public methods
 * choose the event's details and return at once; Report then gets the road's state from the
 * manager in the background, since each event carries the current tier. Without a state nothing is
 * sent.
 */
using Engine;
using Engine.Container;
using Foundation.Analytics;
using Foundation.Core;

namespace Game.Progression;

public sealed class TrophyRoadEventReporter : ITrophyRoadEventReporter
{
    private const string Family = "Trophy Road", Placement = "main_menu";

    public void ReportImpressionEvent(CancellationTokenSource cancellationTokenSource) => Report(cancellationTokenSource, data =>
        OberranEventFactory.ReportImpressionEvent(Family, data.CurrentTier, UserId, Placement));

    public void ReportOpenEvent(CancellationTokenSource cancellationTokenSource) => ReportClick(cancellationTokenSource, "", "tap_open");

    public void ReportStadiumCollectEvent(CancellationTokenSource cancellationTokenSource) =>
        ReportClick(cancellationTokenSource, "Stadium", "tap_collect_reward");

    public void ReportRegularCollectEvent(CancellationTokenSource cancellationTokenSource) =>
        ReportClick(cancellationTokenSource, "Regular", "tap_collect_reward");

    [Inject] private readonly TrophyRoadManager trophyRoadManager = null!;

    private static string UserId => UserService.UserData?.UserId ?? "";

    /// <summary>
    /// Clicks carry the current points as well, which impressions don't.
    /// </summary>
    private void ReportClick(CancellationTokenSource source, string featureType, string interaction) => Report(source, data =>
        OberranEventFactory.ReportClickEvent(Family, data.CurrentTier, featureType, UserId, Placement, interaction, [$"current_points: {data.Points}"]));

    private void Report(CancellationTokenSource source, Action<TrophyRoadData> send)
    {
        ReportAsync().Forget();

        async Task ReportAsync()
        {
            // Without a state the manager cancels this source. It belongs to the caller, so
            // whatever else hangs on it stops too.
            var data = await trophyRoadManager.GetTrophyRoadStateAsync(source);
            // A source cancelled during the wait can still yield the former state, hence the
            // second check.
            if (data is not null && !source.IsCancellationRequested) send(data);
        }
    }
}
