namespace Foundation.Economy;

public enum PurchaseRequestResult { OK, Invalid, Unknown, NotAllowed, Error }

/// <summary>The platform's store. It answers through <see cref="Listener"/>, from whichever thread.</summary>
public interface IStorePlugIn
{
    IStorePlugInListener? Listener { set; }

    /// <returns>False when the request was refused; else an answer follows.</returns>
    bool RegisterProducts(string[] nonConsumableIds, string[] consumableIds, string[] subscriptionIds);

    /// <summary>Only says whether the purchase has begun.</summary>
    PurchaseRequestResult PerformPurchase(string productId, string? accountId);

    /// <summary>The goods have been handed over. Until then the store delivers the purchase again at each start.</summary>
    void FinishTransaction(string token);

    void RestorePurchases();
    void ForceUpdate();

    /// <summary>The store holds a purchase of it that was not used up.</summary>
    bool IsProductInHistory(string productId);

    /// <summary>In the currency below.</summary>
    double GetPrice(string productId);

    string GetCurrencyCode(string productId);

    /// <summary>As the player reads it.</summary>
    string GetPriceString(string productId);
}

/// <param name="PurchaseDate">Seconds since 1970; negative for none.</param>
/// <param name="SubscriptionExpirationDate">Seconds since 1970; negative for none.</param>
public sealed record PluginTransaction(
    string Token, string ProductId, string ReceiptData, string Signature, string OrderId,
    double PurchaseDate = -1, double SubscriptionExpirationDate = -1, bool IsRestore = false, bool IsPendingPayment = false);

public interface IStorePlugInListener
{
    void PurchaseComplete(PluginTransaction? transaction);
    void PurchaseFailed(string productId, int errorCode, string errorMessage);
    void PurchaseCancelled(string productId);
    void PurchaseRestored(PluginTransaction? transaction);
    void RegisterProductsComplete(IReadOnlyList<string> registeredProductIds);
    void RegisterProductsFailed(IReadOnlyList<string> failedProductIds);
    void RestorePurchasesComplete();
    void RestorePurchasesFailed(string error);
    void FinishPurchaseComplete(string productId);
    void FinishPurchaseFailed(string productId, string error);
}
