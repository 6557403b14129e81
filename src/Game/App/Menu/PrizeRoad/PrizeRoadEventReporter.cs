/*
 * Sends the prize road's impressions and clicks to the shared feature reporter, under one family
 * name and one placement. The click methods only choose an interaction name; a common helper adds
 * the analytics id and the extra info. Points and id are looked up in the manager at the moment of
 * each report, so nothing here has to be kept up to date.
 */
using Foundation.Analytics;
using Game.Progression;

namespace Game.App;

/// <summary>
/// The member names are themselves reported, in lower case, so renaming one changes the data that
/// is sent.
/// </summary>
public enum PointsRoadEventReporterRewardStatus { Blocked, Unclaimed, Claimed }

/// <summary>Reports what players do with the prize road. Reports call it "Points Road".</summary>
public sealed class PrizeRoadEventReporter(PrizeRoadManager prizeRoadManager)
{
    internal const string Family = "Points Road", Placement = "main_menu";

    /// <summary>
    /// Null while the manager has no state; the reports then carry an empty id and 0 points.
    /// </summary>
    private PrizeRoadState? Road => prizeRoadManager.GetPrizeRoadState(PrizeRoadUIController.Road);

    /// <summary>Empty until the road is known.</summary>
    public string GetAnalyticsId() => Road?.AnalyticsId ?? "";

    public void ReportImpressionEvent() => FeatureOberranEventReporter.ReportImpressionEvent(Family, Family, GetAnalyticsId(), Placement);

    public void ReportOpenEvent(PointsRoadEventReporterRewardStatus rewardStatus) => ReportClick("tap_open", rewardStatus);

    public void ReportInfoClickEvent(PointsRoadEventReporterRewardStatus rewardStatus) => ReportClick("tap_info_button", rewardStatus);

    public void ReportCollectEvent(PointsRoadEventReporterRewardStatus rewardStatus) => ReportClick("tap_collect_reward", rewardStatus);

    /// <summary>Where the player stands.</summary>
    public List<string> GetExtraInfo(PointsRoadEventReporterRewardStatus rewardStatus) =>
        [$"current_points: {Road?.CurrentTierDeltaPoints ?? 0}", $"reward_status: {StatusToEventString(rewardStatus)}", "reward: pack_premium_ultra"];

    /// <summary>
    /// Unclaimed becomes "unclaimed", whatever the language of the device.
    /// </summary>
    public static string StatusToEventString(PointsRoadEventReporterRewardStatus status) => status.ToString().ToLowerInvariant();

    private void ReportClick(string interaction, PointsRoadEventReporterRewardStatus rewardStatus) =>
        FeatureOberranEventReporter.ReportClickEvent(Family, Family, "", GetAnalyticsId(), interaction, Placement, GetExtraInfo(rewardStatus));
}
