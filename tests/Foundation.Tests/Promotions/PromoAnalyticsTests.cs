/*
 * Checks the texts that a click and an impression report for one offer, by giving PromoManager a
 * recording delegate and comparing what it collected.
 */
using Foundation.Promotions;

namespace Foundation.Tests.Promotions;

public sealed class PromoAnalyticsTests : PromoStage
{
    private sealed class Reports : AnalyticsDelegate
    {
        public List<string> Posted { get; } = [];

        /// <summary>
        /// Flattens an event to one line, so the comparison covers the event name, the flag name
        /// and the parameters together with their order.
        /// </summary>
        public override void PostAnalyticsEvent((string EventName, string FlagName) names, Dictionary<string, string> eventParameters) =>
            Posted.Add($"{names.EventName} {names.FlagName}: {string.Join(", ", eventParameters.Select(each => $"{each.Key}={each.Value}"))}");
    }

    [Fact]
    public void ReportsNameOfferPlaceAndPress()
    {
        var reports = new Reports();
        PromoManager.AnalyticsDelegate = reports;
        var offer = Load("gift", """ "familyId": "daily", "subFamilyId": "free" """)!.Config;
        PromoAnalytics.SendClickEvent(
            new ActionConfig { ActionId = "buy", MethodName = "Purchase", Parameter = "pack" }, PromoAnalytics.InteractionType.Action, offer, "Home", PromoAnalytics.DisplayGenerationType.Manual);
        // The cast value 7 is reported as generationtypeerror and the event still goes out. An
        // impression has no action, so its line ends after generation_type.
        PromoAnalytics.SendImpressionEvent(offer, "Home", (PromoAnalytics.DisplayGenerationType)7);
        Assert.Equal(
            [
                "promo_home_click vyoberran_home_click_event_enabled: offer_id=gift, family_id=daily, sub_family_id=free, generation_type=manual, "
                    + "action_id=buy, action_type=purchase, action_target=pack, interaction_type=action",
                "promo_home_impression vyoberran_home_impression_event_enabled: offer_id=gift, family_id=daily, sub_family_id=free, generation_type=generationtypeerror",
            ],
            reports.Posted);
    }
}
