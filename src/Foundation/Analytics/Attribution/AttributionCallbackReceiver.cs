/*
 * Carries answers from the attribution SDK back into the program. Each callback logs its string
 * and passes it unchanged to the delegate that EngineSdkAttributionImplementation registers during
 * its Initialize. The callback names are what the service calls, so renaming one cuts that answer
 * off.
 */
using Engine;

namespace Foundation.Analytics;

/// <summary>What the attribution service calls back, by name.</summary>
public sealed class AttributionCallbackReceiver : Component
{
    /// <summary>
    /// Null until SetCallbackDelegate runs. An answer that arrives earlier is logged at most and
    /// then lost, since nothing is queued, so the delegate has to be set before the SDK starts.
    /// </summary>
    private AttributionCallbackDelegate? callbackDelegate;

    public void SetCallbackDelegate(AttributionCallbackDelegate callbackDelegate) => this.callbackDelegate = callbackDelegate;

    public void onConversionDataSuccess(string data)
    {
        AttributionLogger.Log("onConversionDataSuccess: " + data);
        callbackDelegate?.OnConversionDataSuccess(data);
    }

    public void onConversionDataFail(string error)
    {
        AttributionLogger.LogError("onConversionDataFailure: " + error);
        callbackDelegate?.OnConversionDataFail(error);
    }

    public void onAppOpenAttribution(string data)
    {
        AttributionLogger.Log("onAppOpenAttributionSuccess: " + data);
        callbackDelegate?.OnAppOpenAttributionSuccess(data);
    }

    public void onAppOpenAttributionFailure(string error)
    {
        AttributionLogger.LogError("onAppOpenAttributionFailure: " + error);
        callbackDelegate?.OnAppOpenAttributionFail(error);
    }

    public void didFinishValidateReceipt(string result)
    {
        AttributionLogger.Log("didFinishValidateReceipt: " + result);
        callbackDelegate?.OnPurchaseValidationSuccess(result);
    }

    public void didFinishValidateReceiptWithError(string error)
    {
        AttributionLogger.LogError("didFinishValidateReceiptWithError: " + error);
        callbackDelegate?.OnPurchaseValidationFail(error);
    }
}
