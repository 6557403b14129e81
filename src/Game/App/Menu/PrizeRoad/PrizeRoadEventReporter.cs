using Foundation.Analytics;
using Game.Progression;

namespace Game.App;

public enum PointsRoadEventReporterRewardStatus { Blocked, Unclaimed, Claimed }

/// <summary>Reports what players do with the prize road. Reports call it "Points Road".</summary>
public sealed class PrizeRoadEventReporter(PrizeRoadManager prizeRoadManager)
{
    internal const string Family = "Points Road", Placement = "main_menu";

    private PrizeRoadState? Road => prizeRoadManager.GetPrizeRoadState(PrizeRoadUIController.Road);

    /// <summary>Empty until the road is known.</summary>
    public string GetAnalyticsId() => Road?.AnalyticsId ?? "";

    public void ReportImpressionEvent() => FeatureOberranEventReporter.ReportImpressionEvent(Family, Family, GetAnalyticsId(), Placement);

    public void ReportOpenEvent(PointsRoadEventReporterRewardStatus rewardStatus) => ReportClick("tap_open", rewardStatus);

    public void ReportInfoClickEvent(PointsRoadEventReporterRewardStatus rewardStatus) => ReportClick("tap_info_button", rewardStatus);

    public void ReportCollectEvent(PointsRoadEventReporterRewardStatus rewardStatus) => ReportClick("tap_collect_reward", rewardStatus);

    private void ReportClick(string interaction, PointsRoadEventReporterRewardStatus rewardStatus) => FeatureOberranEventReporter.ReportClickEvent(
        Family, Family, "", GetAnalyticsId(), interaction, Placement,
        [$"current_points: {Road?.CurrentTierDeltaPoints ?? 0}", $"reward_status: {rewardStatus.ToString().ToLowerInvariant()}", "reward: pack_premium_ultra"]);
}
