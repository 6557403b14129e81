/*
 * Gives a game-specific subclass one entry point for attribution and decides at initialization
 * whether calls reach the SDK or only the log. The subclass supplies the environment, timeouts and
 * game callbacks through the abstract properties, then calls Initialize. From then on the tracking
 * methods forward to the chosen implementation, which in the live case sends its answers back to
 * GameCallbacksDelegate.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>The game's way to the attribution service. Calls before its start are dropped.</summary>
[Requires(typeof(AttributionCallbackReceiver))]
public abstract class AttributionManager<T> : SingletonBehaviour<T> where T : AttributionManager<T>
{
    [Serialized] private string devKey = "";

    /// <summary>
    /// Null until Initialize; the null-conditional calls below rely on that to do nothing.
    /// </summary>
    private AttributionImplementation? implementation;

    /// <summary>The service's component.</summary>
    public static IAttributionSdk Sdk { get; set; } = new LocalAttributionSdk();

    protected abstract bool IsInLiveEnvironment { get; }
    protected abstract float PurchaseVerificationTimeoutSeconds { get; }
    protected abstract int IOSATTAuthorizationWaitingTimeoutSeconds { get; }
    protected abstract GameCallbacksDelegate GameCallbacksDelegate { get; }

    /// <summary>
    /// The amount and currency change places on the way to the implementation, here and in the
    /// validating variant.
    /// </summary>
    public void TrackInAppPurchaseEvent(string productId, double amount, string currencyCode) =>
        implementation?.TrackInAppPurchaseEvent(productId, currencyCode, amount);

    public void ValidateAndSendInAppPurchase(string productId, double amount, string currencyCode, GenericParameters extraParams) =>
        implementation?.ValidateAndTrackInAppPurchaseEvent(productId, currencyCode, amount, extraParams);

    public virtual void TrackCustomEvent(string eventName, IReadOnlyDictionary<string, string> parameters) =>
        implementation?.TrackCustomEvent(eventName, parameters);

    public void TrackAdsRevenueEvent(
        string network, AttributionMediationNetwork mediationNetwork, double revenueAmount, string revenueCurrency, string adUnitId, string placementName,
        AttributionAdType adType) =>
        implementation?.TrackAdsRevenueEvent(network, mediationNetwork, revenueAmount, revenueCurrency, adUnitId, placementName, adType);

    public void AttributeAndOpenStore(string appId, string campaign, IReadOnlyDictionary<string, string> userParams) =>
        implementation?.AttributeAndOpenStore(appId, campaign, userParams);

    public void RecordCrossPromoteImpression(string appId, string campaign, IReadOnlyDictionary<string, string> userParams) =>
        implementation?.RecordCrossPromoteImpression(appId, campaign, userParams);

    protected void SetUserId(string userId) => implementation?.SetUserId(userId);

    /// <summary>Once in a run; what is chosen here stays.</summary>
    protected void Initialize(string androidPublicKey, string iOSAppId, string userId)
    {
        if (implementation is not null) return;
        // Sdk is read only here, so a replacement must be assigned before Initialize; a later one
        // has no effect on this instance.
        implementation = IsInLiveEnvironment ? new EngineSdkAttributionImplementation(Sdk) : new FakeAttributionImplementation();
        // The user id goes first so that the SDK knows it before Initialize starts it and the
        // first data may flow. An empty id is not passed on; SetUserId can supply it later.
        if (userId.Length > 0) implementation.SetUserId(userId);
        implementation.Initialize(new AttributionInitializationData(
            devKey, androidPublicKey, iOSAppId, GetComponent<AttributionCallbackReceiver>()!, IsInLiveEnvironment, GameCallbacksDelegate,
            PurchaseVerificationTimeoutSeconds, IOSATTAuthorizationWaitingTimeoutSeconds));
    }
}
