/*
 * Sends impressions and clicks of the two home screen widgets to analytics, all under one family
 * and placement. The ReportClick overload with a status describes the road and reports at once;
 * the one without it loads the bank first and therefore returns a task.
 */
using Foundation.Analytics;
using Game.Progression;

namespace Game.App;

/// <summary>
/// The names go out in lower case as the reward status, Blocked as "blocked", so renaming a member
/// changes the reported data.
/// </summary>
public enum PointsRoadEventReporterRewardStatus { Blocked, Unclaimed, Claimed }

/// <summary>Reports what players do with prize road and points bank.</summary>
public sealed class PointsRoadEventReporter(PrizeRoadManager prizeRoadManager, PointsBankManager pointsBankManager)
{
    public const string PointsRoad = "Points Road", PointsBank = "Points Bank";

    private const string Placement = "main_menu";

    /// <summary>
    /// Asked anew on each use, so reports follow the current road; while it is null, the points
    /// count as 0.
    /// </summary>
    private PrizeRoadState? Road => prizeRoadManager.GetPrizeRoadState(PrizeRoadUIController.Road);

    /// <summary>Empty until the road is known.</summary>
    private string AnalyticsId => Road?.AnalyticsId ?? "";

    public void ReportImpression(string widget) => FeatureOberranEventReporter.ReportImpressionEvent(PointsRoad, widget, AnalyticsId, Placement);

    /// <summary>For the road: tells where the player stands.</summary>
    public void ReportClick(string widget, string interaction, PointsRoadEventReporterRewardStatus status) => Report(
        widget, AnalyticsId, interaction,
        $"current_points: {Road?.CurrentTierDeltaPoints ?? 0}", $"reward_status: {status.ToString().ToLowerInvariant()}", "reward: pack_premium_ultra");

    /// <summary>For the bank: tells what is in it.</summary>
    public async Task ReportClick(string widget, string interaction)
    {
        // Taken before the bank is awaited, so that the id belongs to the moment of the click.
        var id = AnalyticsId;
        var bank = await pointsBankManager.GetPointsBank();
        Report(widget, id, interaction, $"current_points: {bank.PointsBank.CurrentPoints}");
    }

    private static void Report(string widget, string id, string interaction, params string[] extraInfo) =>
        FeatureOberranEventReporter.ReportClickEvent(PointsRoad, widget, "", id, interaction, Placement, extraInfo);
}
