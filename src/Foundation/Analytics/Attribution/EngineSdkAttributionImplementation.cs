/*
 * Translates the game's tracking calls into SDK calls and turns the SDK's answers into game
 * callbacks. Initialize must run before a validation, since it connects the receiver and creates
 * the timeout. A validation stores its product id, starts the timeout and asks the SDK; whichever
 * comes first, answer or timeout, clears the id and reports to the game. The other tracking calls
 * keep no state.
 */
using System.Globalization;
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>Hands everything to the attribution service's component, and validates one receipt at a time.</summary>
public sealed class EngineSdkAttributionImplementation(IAttributionSdk sdk) : AttributionImplementation, AttributionCallbackDelegate, TimeOutListener
{
    private AttributionCallbackReceiver callbackBehaviour = null!;
    private GameCallbacksDelegate? gameCallbacksDelegate;
    private string androidPublicKey = "";
    /// <summary>
    /// Doubles as the busy flag: empty means that no validation is running, otherwise it names the
    /// product whose answer is awaited.
    /// </summary>
    private string productIdInVerification = "";
    private TimeOut purchaseVerificationTimeout = null!;

    public void Initialize(AttributionInitializationData data)
    {
        gameCallbacksDelegate = data.GameCallbacksDelegate;
        callbackBehaviour = data.CallbackBehaviour;
        // Registered before the SDK starts, because Start may call back at once. With
        // LocalAttributionSdk, the conversion data reaches the game before this Initialize
        // returns.
        callbackBehaviour.SetCallbackDelegate(this);
        androidPublicKey = data.AndroidPublicKey;
        sdk.SetDebug(!data.IsInLiveEnvironment);
        sdk.Initialize(data.DevKey, data.IOSAppId, callbackBehaviour);
        sdk.Start();
        sdk.StartAdRevenue();
        purchaseVerificationTimeout = new TimeOut("purchase verification");
        purchaseVerificationTimeout.SetComponent(callbackBehaviour);
        purchaseVerificationTimeout.SetTimeOutListener(this);
        purchaseVerificationTimeout.SetTimeOutSeconds(data.PurchaseVerificationTimeoutSeconds);
        productIdInVerification = "";
        AttributionLogger.Log("Implementation initialized");
    }

    /// <summary>
    /// Uses only the SDK and none of the fields that Initialize fills, which lets
    /// AttributionManager call it beforehand.
    /// </summary>
    public void SetUserId(string userId) => sdk.SetCustomerUserId(userId);

    public void TrackCustomEvent(string eventName, IReadOnlyDictionary<string, string> parameters)
    {
        AttributionLogger.Log($"TrackCustomEvent - eventName: {eventName}");
        sdk.SendEvent(eventName, parameters);
    }

    public void TrackInAppPurchaseEvent(string productId, string currencyCode, double amount)
    {
        AttributionLogger.Log($"TrackInAppPurchaseEvent - productId: {productId} - currencyCode: {currencyCode} - amount: {amount}");
        sdk.SendEvent("purchase", new Dictionary<string, string>
        {
            ["revenue"] = Price(amount), ["currency"] = currencyCode, ["quantity"] = "1", ["content_type"] = productId,
        });
    }

    public void ValidateAndTrackInAppPurchaseEvent(string productId, string currencyCode, double amount, GenericParameters extraParams)
    {
        var inProgress = productIdInVerification.Length > 0;
        AttributionLogger.Log($"ValidateAndTrackInAppPurchaseEvent - productId: {productId} - currencyCode: {currencyCode} - amount: {amount} - IsVerificationInProgress: {inProgress}");
        // A second request during a running validation is dropped, not queued, and the game gets
        // no result for it.
        if (inProgress) return;
        // The id and the timeout are set before the SDK is asked, because the answer may come
        // inside that call, as with LocalAttributionSdk. Set afterwards, the id would still be
        // empty and the answer would be ignored.
        productIdInVerification = productId;
        purchaseVerificationTimeout.StartTimeOut();
        sdk.ValidateAndSendPurchase(
            androidPublicKey,
            extraParams.TryGetParamterValue("googlePurchaseSignature", ""),
            extraParams.TryGetParamterValue("googlePurchaseData", ""),
            Price(amount),
            currencyCode,
            null,
            callbackBehaviour);
    }

    public void TrackAdsRevenueEvent(
        string network, AttributionMediationNetwork mediationNetwork, double revenueAmount, string revenueCurrency, string adUnitId, string placementName,
        AttributionAdType adType)
    {
        AttributionLogger.Log($"TrackAdsRevenueEvent - network: {network} - mediationNetwork: {mediationNetwork} - revenueAmount: {revenueAmount} - revenueCurrency: {revenueCurrency} - adUnitId: {adUnitId} - placementName: {placementName} - adType: {adType}");
        // An undefined network, such as 0, is logged and then reported as GOOGLE_AD_MOB, so the
        // revenue is still sent.
        if (!Enum.IsDefined(mediationNetwork))
        {
            AttributionLogger.LogError($"{mediationNetwork} not supported");
            mediationNetwork = AttributionMediationNetwork.GOOGLE_AD_MOB;
        }
        // An undefined ad type is only logged here; below it is sent as "unknown". A defined one
        // goes out in lower case, so INTERSTITIAL becomes "interstitial".
        if (!Enum.IsDefined(adType)) AttributionLogger.LogError($"{adType} not supported");
        sdk.LogAdRevenue(network, mediationNetwork, revenueAmount, revenueCurrency, new Dictionary<string, string>
        {
            ["ad_unit"] = adUnitId, ["placement"] = placementName,
            ["ad_type"] = Enum.IsDefined(adType) ? adType.ToString().ToLowerInvariant() : "unknown",
        });
    }

    public void AttributeAndOpenStore(string appId, string campaign, IReadOnlyDictionary<string, string> userParams)
    {
        AttributionLogger.Log($"AttributeAndOpenStore - appId: {appId} - campaign: {campaign} - parameters.Count: {userParams.Count}");
        sdk.AttributeAndOpenStore(appId, campaign, userParams, callbackBehaviour);
    }

    public void RecordCrossPromoteImpression(string appId, string campaign, IReadOnlyDictionary<string, string> userParams)
    {
        AttributionLogger.Log($"RecordCrossPromoteImpression - appId: {appId} - campaign: {campaign} - parameters.Count: {userParams.Count}");
        sdk.RecordCrossPromoteImpression(appId, campaign, userParams);
    }

    /// <summary>
    /// Both validation answers go through the dispatcher, as they change the id and the timeout.
    /// The conversion and app-open answers below touch no such state and are passed on directly.
    /// </summary>
    public void OnPurchaseValidationSuccess(string result) => EngineThreadDispatcher.Invoke(() => OnPurchaseVerificationResult(true, result), true);

    public void OnPurchaseValidationFail(string error) => EngineThreadDispatcher.Invoke(() => OnPurchaseVerificationResult(false, error), true);

    public void OnConversionDataSuccess(string conversionData) => gameCallbacksDelegate?.OnConversionDataSuccess(conversionData);
    public void OnConversionDataFail(string error) => gameCallbacksDelegate?.OnConversionDataFail(error);
    public void OnAppOpenAttributionSuccess(string attributionData) => gameCallbacksDelegate?.OnAppOpenAttributionSuccess(attributionData);
    public void OnAppOpenAttributionFail(string error) => gameCallbacksDelegate?.OnAppOpenAttributionFail(error);

    public void OnTimeOut(string timeoutId)
    {
        AttributionLogger.Log("OnPurchaseValidation TimeOut");
        // Takes the same path as a failed validation, so the game sees success as false with the
        // result "TIMEOUT" and the next validation can begin.
        OnPurchaseVerificationResult(false, "TIMEOUT");
    }

    // A late answer finds nothing in verification and is ignored.
    private void OnPurchaseVerificationResult(bool success, string? result)
    {
        if (productIdInVerification.Length == 0) return;
        purchaseVerificationTimeout.StopTimeOut();
        // The id is copied and cleared before the game is told, so that the game can start another
        // validation from within its callback. Cleared afterwards, that request would be dropped
        // as still in progress.
        var product = productIdInVerification;
        productIdInVerification = "";
        gameCallbacksDelegate?.OnPurchaseVerificationResult(product, success, result);
    }

    /// <summary>
    /// Two decimals in the invariant culture: 5 becomes "5.00" and 1234.5 becomes "1234.50",
    /// whatever decimal sign the machine's language uses.
    /// </summary>
    private static string Price(double amount) => amount.ToString("F2", CultureInfo.InvariantCulture);
}
