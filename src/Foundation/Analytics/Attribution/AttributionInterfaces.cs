/*
 * Defines the contracts between the game, its tracking layer and the attribution SDK. Requests go
 * down from AttributionManager through AttributionImplementation to IAttributionSdk. Answers come
 * back through AttributionCallbackReceiver to AttributionCallbackDelegate, and from there to
 * GameCallbacksDelegate.
 */
using Foundation.Core;

namespace Foundation.Analytics;

public enum AttributionAdType { BANNER, INTERSTITIAL, REWARDED }

public enum AttributionMediationNetwork
{
    /// <summary>
    /// Numbering starts at 1 and runs to ENGINE_ADS = 11, so a default value of 0 is no defined
    /// network. EngineSdkAttributionImplementation recognises that with Enum.IsDefined and uses
    /// GOOGLE_AD_MOB instead.
    /// </summary>
    GOOGLE_AD_MOB = 1, IRON_SOURCE, APPLOVIN_MAX, FYBER, APPODEAL, ADMOST, TOPON, TRADPLUS, YANDEX, CHART_BOOST, ENGINE_ADS,
}

public sealed record AttributionInitializationData(
    string DevKey, string AndroidPublicKey, string IOSAppId, AttributionCallbackReceiver CallbackBehaviour, bool IsInLiveEnvironment,
    GameCallbacksDelegate GameCallbacksDelegate, float PurchaseVerificationTimeoutSeconds, int IOSATTAuthorizationWaitingTimeoutSeconds);

/// <summary>Tells an outside service of installs, logins, purchases and milestones.</summary>
public interface AttributionImplementation
{
    void Initialize(AttributionInitializationData data);
    void SetUserId(string userId);
    void TrackInAppPurchaseEvent(string productId, string currencyCode, double amount);
    /// <summary>
    /// Returns nothing, because the verdict comes separately: the live implementation reports it
    /// through GameCallbacksDelegate.OnPurchaseVerificationResult, while the fake one reports none.
    /// </summary>
    void ValidateAndTrackInAppPurchaseEvent(string productId, string currencyCode, double amount, GenericParameters extraParams);
    void TrackCustomEvent(string eventName, IReadOnlyDictionary<string, string> parameters);
    void TrackAdsRevenueEvent(
        string network, AttributionMediationNetwork mediationNetwork, double revenueAmount, string revenueCurrency, string adUnitId, string placementName,
        AttributionAdType adType);
    void AttributeAndOpenStore(string appId, string campaign, IReadOnlyDictionary<string, string> userParams);
    void RecordCrossPromoteImpression(string appId, string campaign, IReadOnlyDictionary<string, string> userParams);
}

/// <summary>What the service's answers lead to.</summary>
public interface AttributionCallbackDelegate
{
    /// <summary>
    /// Neither validation answer names a product, so the implementer must remember which one it
    /// asked about.
    /// </summary>
    void OnPurchaseValidationSuccess(string result);
    void OnPurchaseValidationFail(string error);
    void OnConversionDataSuccess(string conversionData);
    void OnConversionDataFail(string error);
    void OnAppOpenAttributionSuccess(string attributionData);
    void OnAppOpenAttributionFail(string error);
}

public interface GameCallbacksDelegate
{
    /// <summary>
    /// The product id is added from the implementation's own memory. When no answer comes in time,
    /// success is false and result is "TIMEOUT".
    /// </summary>
    void OnPurchaseVerificationResult(string productId, bool success, string? result);
    void OnConversionDataSuccess(string conversionData);
    void OnConversionDataFail(string error);
    void OnAppOpenAttributionSuccess(string attributionData);
    void OnAppOpenAttributionFail(string error);
}

/// <summary>The service's component as the game calls it.</summary>
public interface IAttributionSdk
{
    void SetDebug(bool enabled);
    void Initialize(string devKey, string iOSAppId, AttributionCallbackReceiver receiver);
    /// <summary>
    /// Call after Initialize. Conversion data may arrive before Start returns, as it does with
    /// LocalAttributionSdk, so the receiver needs its delegate by then.
    /// </summary>
    void Start();
    void StartAdRevenue();
    void SetCustomerUserId(string userId);
    void SendEvent(string name, IReadOnlyDictionary<string, string> parameters);
    /// <summary>
    /// The price is text; EngineSdkAttributionImplementation passes two decimals with a point, such
    /// as "4.99".
    /// </summary>
    void ValidateAndSendPurchase(
        string publicKey, string signature, string purchaseData, string price, string currency, IReadOnlyDictionary<string, string>? parameters,
        AttributionCallbackReceiver receiver);
    void LogAdRevenue(string network, AttributionMediationNetwork mediation, double amount, string currency, IReadOnlyDictionary<string, string> parameters);
    void AttributeAndOpenStore(string appId, string campaign, IReadOnlyDictionary<string, string> userParams, AttributionCallbackReceiver receiver);
    void RecordCrossPromoteImpression(string appId, string campaign, IReadOnlyDictionary<string, string> userParams);
    IReadOnlyDictionary<string, object?> ParseConversionData(string conversionData);
}
