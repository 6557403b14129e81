/*
 * Accepts the same calls as the live implementation but writes each to AttributionLogger and keeps
 * no state. AttributionManager picks it when IsInLiveEnvironment is false. The lines appear only
 * while AttributionLogger is enabled.
 */
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>Outside the live environment everything only reaches the log.</summary>
public sealed class FakeAttributionImplementation : AttributionImplementation
{
    /// <summary>
    /// The data is not used: no delegate is set on the receiver and no timeout is created, so this
    /// implementation raises none of the game callbacks.
    /// </summary>
    public void Initialize(AttributionInitializationData data) => AttributionLogger.Log("Fake implementation initialized");

    public void SetUserId(string userId) => AttributionLogger.Log($"SetUserId - userId: {userId}");

    public void TrackInAppPurchaseEvent(string productId, string currencyCode, double amount) =>
        AttributionLogger.Log($"TrackInAppPurchaseEvent - productId: {productId} - currencyCode: {currencyCode} - amount: {amount}");

    /// <summary>
    /// No validation takes place and no OnPurchaseVerificationResult follows, so a caller must not
    /// wait for one here. The progress is written as False because there is no running validation
    /// to track.
    /// </summary>
    public void ValidateAndTrackInAppPurchaseEvent(string productId, string currencyCode, double amount, GenericParameters extraParams) =>
        AttributionLogger.Log($"ValidateAndTrackInAppPurchaseEvent - productId: {productId} - currencyCode: {currencyCode} - amount: {amount} - IsVerificationInProgress: False");

    /// <summary>
    /// Logs the number of parameters, whereas the live implementation logs just the name.
    /// </summary>
    public void TrackCustomEvent(string eventName, IReadOnlyDictionary<string, string> parameters) =>
        AttributionLogger.Log($"TrackCustomEvent - eventName: {eventName} - parameters.Count: {parameters.Count}");

    public void TrackAdsRevenueEvent(
        string network, AttributionMediationNetwork mediationNetwork, double revenueAmount, string revenueCurrency, string adUnitId, string placementName,
        AttributionAdType adType) => AttributionLogger.Log(
            $"TrackAdsRevenueEvent - network: {network} - mediationNetwork: {mediationNetwork} - revenueAmount: {revenueAmount} - revenueCurrency: {revenueCurrency} - adUnitId: {adUnitId} - placementName: {placementName} - adType: {adType}");

    public void AttributeAndOpenStore(string appId, string campaign, IReadOnlyDictionary<string, string> userParams) =>
        AttributionLogger.Log($"AttributeAndOpenStore - appId: {appId} - campaign: {campaign} - parameters.Count: {userParams.Count}");

    public void RecordCrossPromoteImpression(string appId, string campaign, IReadOnlyDictionary<string, string> userParams) =>
        AttributionLogger.Log($"RecordCrossPromoteImpression - appId: {appId} - campaign: {campaign} - parameters.Count: {userParams.Count}");
}
