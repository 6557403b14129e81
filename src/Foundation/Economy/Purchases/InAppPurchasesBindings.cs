/*
 * Routes store requests from static methods to the installed plug-in, and the plug-in's reports
 * back to one listener. Setting PlugIn attaches a shared forwarder that looks up the listener at
 * the moment of each report, so the two can be set in either order, but a report that arrives
 * while no listener is set is dropped. Without a plug-in, requests do nothing or return a refusal,
 * zero or empty text. Purchase records are turned into GooglePlayTransaction objects on their way
 * to the listener.
 */
namespace Foundation.Economy;

/// <summary>Receives what the store reports, in the game's own records, from whichever thread.</summary>
public interface InAppPurchasesBindingsListener
{
    void OnRegisterProductsComplete(IReadOnlyList<string> registeredProductIds);
    void OnRegisterProductsFailed(IReadOnlyList<string> failedProductIds);
    /// <summary>
    /// Nothing on the way here filters by IsPendingPayment, so the transaction may still be waiting
    /// for its payment.
    /// </summary>
    void OnPurchaseProcessComplete(InAppPurchases.Transaction transaction);
    void OnPurchaseProcessFailed(string productId, int errorCode, string errorMessage);
    void OnPurchaseProcessCancelled(string productId);
    void OnPurchaseProcessRestored(InAppPurchases.Transaction transaction);
    void OnRestorePurchasesComplete();
    void OnRestorePurchasesFailed(string error);
    void OnFinishPurchaseComplete(string productId);
    void OnFinishPurchaseFailed(string productId, string error);
}

/// <summary>Leads to the platform's store, and back. Without a store nothing can be bought.</summary>
public static class InAppPurchasesBindings
{
    /// <summary>
    /// One instance serves whichever plug-in is installed. It holds no state and reads sListener on
    /// each call, so changing the listener needs no new attachment.
    /// </summary>
    private static readonly BindingsListener Forwarder = new();
    private static InAppPurchasesBindingsListener? sListener;

    /// <summary>Set by the program before the game starts.</summary>
    public static IStorePlugIn? PlugIn
    {
        get;
        set
        {
            // The old plug-in is detached first, so it can no longer report into the game. The
            // order also matters when the same plug-in is assigned twice: it is detached and then
            // attached again, where the reverse order would leave it without a listener.
            if (field is not null) field.Listener = null;
            field = value;
            if (value is not null) value.Listener = Forwarder;
        }
    }

    /// <summary>
    /// Replaces the earlier listener, as there is one at a time; null stops the delivery of
    /// reports.
    /// </summary>
    public static void SetListener(InAppPurchasesBindingsListener? listener) => sListener = listener;

    /// <returns>False when the store refuses the request.</returns>
    public static bool RegisterProducts(string[]? nonConsumableIds, string[]? consumableIds, string[]? subscriptionIds) =>
        PlugIn?.RegisterProducts(nonConsumableIds ?? [], consumableIds ?? [], subscriptionIds ?? []) == true;

    public static void ForceUpdate() => PlugIn?.ForceUpdate();

    /// <summary>
    /// A missing plug-in gives NotAllowed, so the caller handles it like a refusal and gets no
    /// later report.
    /// </summary>
    public static PurchaseRequestResult PerformPurchase(string productId, string? applicationUsername) =>
        PlugIn?.PerformPurchase(productId, applicationUsername) ?? PurchaseRequestResult.NotAllowed;

    public static void RestorePurchases() => PlugIn?.RestorePurchases();
    public static bool IsProductInHistory(string productId) => PlugIn?.IsProductInHistory(productId) == true;
    /// <summary>
    /// Only the id goes to the store. For a transaction built below, that id is the purchase token,
    /// not the order id.
    /// </summary>
    public static void FinishTransaction(InAppPurchases.Transaction transaction) => PlugIn?.FinishTransaction(transaction.TransactionId);
    /// <summary>
    /// Without a plug-in the price is 0, and the currency code and price text below are empty
    /// rather than null.
    /// </summary>
    public static double GetPrice(string productId) => PlugIn?.GetPrice(productId) ?? 0;
    public static string GetCurrencyCode(string productId) => PlugIn?.GetCurrencyCode(productId) ?? "";
    public static string GetPriceString(string productId) => PlugIn?.GetPriceString(productId) ?? "";

    // Stores of this platform show products in an order of their own.
    public static void SetProductStorePromotionOrder(IReadOnlyList<string> promotionOrder) { }
    public static void SetProductStoreVisibility(IReadOnlyList<KeyValuePair<string, PromotionVisibility>> productsVisibility) { }

    /// <returns>False when the store refuses the request.</returns>
    public static bool FetchProductStorePromotionOrder() => false;

    /// <inheritdoc cref="FetchProductStorePromotionOrder"/>
    public static bool FetchProductStoreVisibility() => false;

    /// <summary>
    /// The token is passed as the transaction's id, and the order id is kept beside it. Receipt
    /// data and signature travel together in the receipt.
    /// </summary>
    internal static GooglePlayTransaction BuildGooglePlayTransaction(PluginTransaction record) => new(
        record.ProductId, record.Token, record.OrderId, record.IsRestore, record.IsPendingPayment,
        ToDate(record.PurchaseDate), ToDate(record.SubscriptionExpirationDate), new GooglePlayReceipt(record.ReceiptData, record.Signature));

    /// <summary>
    /// A negative number stands for no date: -1 gives null, 0 gives the Unix epoch itself, and
    /// 86400 gives one day after it, in UTC.
    /// </summary>
    private static DateTime? ToDate(double seconds) => seconds < 0 ? null : DateTime.UnixEpoch.AddSeconds(seconds);

    private sealed class BindingsListener : IStorePlugInListener
    {
        // A purchase without a transaction names nothing that could be handed over.
        public void PurchaseComplete(PluginTransaction? transaction)
        {
            // With no listener set, the record is not even converted, because the conditional call
            // skips its argument too.
            if (transaction is not null) sListener?.OnPurchaseProcessComplete(BuildGooglePlayTransaction(transaction));
        }

        public void PurchaseRestored(PluginTransaction? transaction)
        {
            if (transaction is not null) sListener?.OnPurchaseProcessRestored(BuildGooglePlayTransaction(transaction));
        }

        public void PurchaseFailed(string productId, int errorCode, string errorMessage) => sListener?.OnPurchaseProcessFailed(productId, errorCode, errorMessage);
        public void PurchaseCancelled(string productId) => sListener?.OnPurchaseProcessCancelled(productId);
        public void RegisterProductsComplete(IReadOnlyList<string> registeredProductIds) => sListener?.OnRegisterProductsComplete(registeredProductIds);
        public void RegisterProductsFailed(IReadOnlyList<string> failedProductIds) => sListener?.OnRegisterProductsFailed(failedProductIds);
        public void RestorePurchasesComplete() => sListener?.OnRestorePurchasesComplete();
        public void RestorePurchasesFailed(string error) => sListener?.OnRestorePurchasesFailed(error);
        public void FinishPurchaseComplete(string productId) => sListener?.OnFinishPurchaseComplete(productId);
        public void FinishPurchaseFailed(string productId, string error) => sListener?.OnFinishPurchaseFailed(productId, error);
    }
}
