/*
 * Implements the SDK contract without a network, answering through the same receiver that a real
 * service would use. Start reports empty conversion data and a validation succeeds at once, both
 * before the call returns. Its output goes straight to Log.Info, so AttributionLogger's switch
 * does not silence it.
 */
using Engine;
using Rules;

namespace Foundation.Analytics;

/// <summary>Stands in for the service on this machine: what it would send goes into the log, and every receipt is good.</summary>
public sealed class LocalAttributionSdk : IAttributionSdk
{
    /// <summary>
    /// Set by Initialize and needed by Start, which reports nothing while it is null.
    /// </summary>
    private AttributionCallbackReceiver? receiver;

    public void SetDebug(bool enabled) { }

    public void Initialize(string devKey, string iOSAppId, AttributionCallbackReceiver receiver) => this.receiver = receiver;

    /// <summary>No campaign has led to this installation.</summary>
    public void Start() => receiver?.onConversionDataSuccess("{}");

    public void StartAdRevenue() { }

    public void SetCustomerUserId(string userId) { }

    public void SendEvent(string name, IReadOnlyDictionary<string, string> parameters) => Log.Info($"Attribution: {name} {Json.Serialize(parameters)}");

    public void ValidateAndSendPurchase(
        string publicKey, string signature, string purchaseData, string price, string currency, IReadOnlyDictionary<string, string>? parameters,
        AttributionCallbackReceiver receiver)
    {
        Log.Info($"Attribution: a purchase for {price} {currency}");
        // Answers the receiver passed in, not the stored one, and does so inside the call, so the
        // caller must have recorded its pending purchase already.
        receiver.didFinishValidateReceipt("{}");
    }

    public void LogAdRevenue(
        string network, AttributionMediationNetwork mediation, double amount, string currency, IReadOnlyDictionary<string, string> parameters) =>
        Log.Info($"Attribution: advertising brought {amount} {currency}");

    public void AttributeAndOpenStore(string appId, string campaign, IReadOnlyDictionary<string, string> userParams, AttributionCallbackReceiver receiver) =>
        Log.Info($"Attribution: the store page of {appId} is asked for");

    public void RecordCrossPromoteImpression(string appId, string campaign, IReadOnlyDictionary<string, string> userParams) =>
        Log.Info($"Attribution: {appId} was advertised");

    /// <summary>
    /// If the parsed result is null or not such a dictionary, an empty one is returned, so callers
    /// need no null check.
    /// </summary>
    public IReadOnlyDictionary<string, object?> ParseConversionData(string conversionData) =>
        Json.Deserialize(conversionData) as IReadOnlyDictionary<string, object?> ?? new Dictionary<string, object?>();
}
