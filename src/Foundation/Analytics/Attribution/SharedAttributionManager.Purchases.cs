using System.Globalization;
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>Purchases are reported once the service has verified their receipts.</summary>
public abstract partial class SharedAttributionManager<T>
{
    /// <summary>The login has been reported: from now on new purchases are, too.</summary>
    protected abstract void SetupForInAppPurchaseTracking();

    /// <summary>What the store asks for a product.</summary>
    protected abstract (double Price, string CurrencyCode) GetPrice(string productId);

    /// <summary>For the store, whenever a new purchase is complete.</summary>
    /// <param name="extraParams">The receipt as "googlePurchaseData" and "googlePurchaseSignature"; never logged.</param>
    public void TrackPurchase(string productId, double price, string currencyCode, GenericParameters extraParams)
    {
        AttributionLogger.Log($"TrackPurchase - shouldTrack: {IsInLiveEnvironment}, shouldValidate: {IsInLiveEnvironment}, productid: {productId}, price: {price}, currencyCode: {currencyCode}");
        if (IsInLiveEnvironment) ValidateAndSendInAppPurchase(productId, price, currencyCode, extraParams);
    }

    public virtual void OnPurchaseVerificationResult(string productId, bool success, string? result)
    {
        AttributionLogger.Log($"OnPurchaseVerificationResult - productId: {productId}, success: {success}, result:{result}");
        if (success)
        {
            var (price, currencyCode) = GetPrice(productId);
            AttributionLogger.Log($"OnPurchaseVerificationResult - price: {price}, currencyCode: {currencyCode}");
            TrackValidatedPurchase(productId, currencyCode, price);
        }
        else
        {
            TrackNotValidatedPurchase(productId, result);
        }
    }

    private void TrackValidatedPurchase(string productId, string currencyCode, double price)
    {
        AttributionLogger.Log($"TrackValidatedPurchase - productId: {productId}, currencyCode: {currencyCode}, price: {price}");
        TrackCustomEvent("purchase_verified", new Dictionary<string, string>
        {
            ["product_id"] = productId, ["currency_code"] = currencyCode, ["price"] = price.ToString("F2", CultureInfo.InvariantCulture),
        });
    }

    private void TrackNotValidatedPurchase(string productId, string? error)
    {
        AttributionLogger.Log($"TrackNotValidatedPurchase - productId: {productId}, error: {error}");
        TrackCustomEvent("purchase_not_verified", new Dictionary<string, string> { ["product_id"] = productId, ["error"] = error ?? "unknown" });
    }
}
