/*
 * Reports impressions, opening and info clicks of the points bank under the prize road's family,
 * id and placement. Both click methods return at once, and the report follows when the bank's
 * content is known.
 */
using Engine;
using Foundation.Analytics;
using Game.Progression;

namespace Game.App;

/// <summary>Reports what players do with the points bank, as a part of the prize road.</summary>
public sealed class PointsBankEventReporter(PrizeRoadEventReporter prizeRoad, PointsBankManager pointsBankManager)
{
    private const string Widget = "Points Bank";

    public void ReportImpressionEvent() =>
        FeatureOberranEventReporter.ReportImpressionEvent(PrizeRoadEventReporter.Family, Widget, prizeRoad.GetAnalyticsId(), PrizeRoadEventReporter.Placement);

    public void ReportOpenEvent() => ReportClick("tap_open").Forget();

    public void ReportInfoClickEvent() => ReportClick("tap_info_button").Forget();

    /// <summary>What is in the bank.</summary>
    public async Task<List<string>> GetExtraInfo() => [$"current_points: {(await pointsBankManager.GetPointsBank()).PointsBank.CurrentPoints}"];

    private async Task ReportClick(string interaction)
    {
        // Read before the await, so the click carries the road's id from the moment of the press,
        // even if another road begins while the bank is loading.
        var id = prizeRoad.GetAnalyticsId();
        var extraInfo = await GetExtraInfo();
        FeatureOberranEventReporter.ReportClickEvent(PrizeRoadEventReporter.Family, Widget, "", id, interaction, PrizeRoadEventReporter.Placement, extraInfo);
    }
}
