/*
 * Turns the store's callbacks into tasks and events for the game and keeps the set of registered
 * products. RegisterProducts and RestorePurchases put a request into a queue together with the
 * store call, and the matching listener method finishes it with the answer. PurchaseProduct only
 * reports whether a purchase has begun; its outcome arrives through the events. The queues,
 * userData and the collections share dataLock, which the constructor hands on before it makes the
 * service the listener.
 */
using Foundation.Core;

namespace Foundation.Economy;

/// <summary>The store as the rest of the game sees it. A purchase is finished with the store only after somebody has judged it.</summary>
public sealed partial class DefaultInAppPurchasesService : IInAppPurchasesService, InAppPurchasesBindingsListener
{
    /// <summary>
    /// Goes out with OnPurchaseFailed when the judge has rejected the purchase; failures reported
    /// by the store carry the store's code.
    /// </summary>
    private const int InvalidatedCode = 99;

    private readonly Lock dataLock = new();
    private readonly HashSet<string> registeredProducts = [];
    private readonly PurchaseUserData userData;
    private readonly StoreOperations<RegisterOperationResult, RegisterOperationResult> registerQueue;
    private readonly StoreOperations<object, RestoreOperationResult> restoreQueue;

    /// <summary>What follows when the store confirms that a purchase is finished; it names only the product.</summary>
    private readonly Dictionary<string, Queue<Action>> finishActions = [];

    public DefaultInAppPurchasesService(IPersistenceService persistenceService)
    {
        (userData, registerQueue, restoreQueue) = (new(dataLock, persistenceService), new(dataLock), new(dataLock));
        (fetchPromotionOrderQueue, fetchProductVisibilityQueue) = (new(dataLock), new(dataLock));
        // Comes last because the store may call back from here on, and its callbacks use the
        // queues and userData set above.
        InAppPurchasesBindings.SetListener(this);
    }

    public event OnPurchaseCompleteEventHandler? OnPurchaseComplete;
    public event OnPurchaseFailedEventHandler? OnPurchaseFailed;
    public event OnPurchaseCancelledEventHandler? OnPurchaseCancelled;
    public event OnPurchaseRestoredEventHandler? OnPurchaseRestored;
    public event OnExternalProcessingRequestEventHandler? OnExternalProcessingRequest;

    /// <summary>While it says no, purchases stay with the store, which delivers them again.</summary>
    public Func<bool>? CanProcessPurchasesCallback { get; set; }

    public Task<RegisterOperationResult> RegisterProducts(
        IEnumerable<string>? consumableProductIds, IEnumerable<string>? nonConsumableProductIds, IEnumerable<string>? subscriptionProductIds)
    {
        // Copied so that the sequences are read once and the answer is compared with the very ids
        // the store was asked for; null stays null.
        var (consumable, nonConsumable, subscription) = (consumableProductIds?.ToArray(), nonConsumableProductIds?.ToArray(), subscriptionProductIds?.ToArray());
        return registerQueue.Add(new(consumable, nonConsumable, subscription, null), () =>
        {
            // The bindings want non-consumables first, unlike this method; all three are string
            // arrays, so a swap would compile. After a refusal no answer follows, so the request
            // is failed here.
            if (!InAppPurchasesBindings.RegisterProducts(nonConsumable, consumable, subscription)) FailRegistration("Register request denied");
        });
    }

    public bool IsProductRegistered(string? productId)
    {
        if (string.IsNullOrEmpty(productId)) return false;
        lock (dataLock) return registeredProducts.Contains(productId);
    }

    public PurchaseRequestResult PurchaseProduct(string productId, string? applicationUsername, string? payload)
    {
        var result = InAppPurchasesBindings.PerformPurchase(productId, applicationUsername);
        // Recorded only for a purchase that has begun, so a refused one leaves no payload behind.
        if (result == PurchaseRequestResult.OK) userData.Record(productId, payload);
        return result;
    }

    public double PriceForProduct(string productId) => InAppPurchasesBindings.GetPrice(productId);
    public string CurrencyCodeForProduct(string productId) => InAppPurchasesBindings.GetCurrencyCode(productId);
    public string PriceStringForProduct(string productId) => InAppPurchasesBindings.GetPriceString(productId);

    public void ForceUpdate() => InAppPurchasesBindings.ForceUpdate();

    public Task<RestoreOperationResult> RestorePurchases() => restoreQueue.Add(this, InAppPurchasesBindings.RestorePurchases);

    void InAppPurchasesBindingsListener.OnRegisterProductsComplete(IReadOnlyList<string> registeredProductIds)
    {
        // Recorded before the answer goes out, so whoever it wakes already finds the products
        // registered.
        lock (dataLock) registeredProducts.UnionWith(registeredProductIds);
        registerQueue.Finish(asked => new(Registered(asked.ConsumableProductIds), Registered(asked.NonConsumableProductIds), Registered(asked.SubscriptionProductIds), null));

        // Asked for a and b, with only b registered, the caller gets b and still a success, as
        // Error is null. A kind that wasn't asked for stays null.
        IEnumerable<string>? Registered(IEnumerable<string>? ids) => ids?.Where(registeredProductIds.Contains).ToArray();
    }

    void InAppPurchasesBindingsListener.OnRegisterProductsFailed(IReadOnlyList<string> failedProductIds) => FailRegistration("Register products failed");

    void InAppPurchasesBindingsListener.OnRestorePurchasesComplete() => restoreQueue.Finish(static _ => new(null));

    void InAppPurchasesBindingsListener.OnRestorePurchasesFailed(string error) => restoreQueue.Finish(_ => new(error));

    private static void OnMainThread(Action action) => EngineThreadDispatcher.Invoke(action, true);

    /// <summary>
    /// Keeps the asked ids in the answer; the error alone marks it as failed.
    /// </summary>
    private void FailRegistration(string error) => registerQueue.Finish(asked => asked with { Error = error });
}
