/*
 * Defines what the game and a store service say to each other: the service contract, its events
 * and the records of its answers. PurchaseProduct tells only whether a purchase has begun, and its
 * end comes as one of the events. Whoever subscribes to OnExternalProcessingRequest receives an
 * ExternalProcessingRequest and must call SetResult before the purchase goes on.
 */
namespace Foundation.Economy;

public delegate void OnPurchaseCompleteEventHandler(InAppPurchases.Transaction transaction);
/// <summary>
/// The code is the store's own, or InvalidatedCode of DefaultInAppPurchasesService when the judge
/// has rejected the purchase.
/// </summary>
public delegate void OnPurchaseFailedEventHandler(string productId, bool isRestore, string? userData, int errorCode, string errorMessage);
public delegate void OnPurchaseCancelledEventHandler(string productId, bool isRestore, string? userData);
public delegate void OnPurchaseRestoredEventHandler(InAppPurchases.Transaction transaction);
public delegate void OnExternalProcessingRequestEventHandler(ExternalProcessingRequest request);

/// <summary>Registers, prices and sells the store's products. All events come on the main thread.</summary>
public interface IInAppPurchasesService
{
    event OnPurchaseCompleteEventHandler? OnPurchaseComplete;
    event OnPurchaseFailedEventHandler? OnPurchaseFailed;
    event OnPurchaseCancelledEventHandler? OnPurchaseCancelled;
    event OnPurchaseRestoredEventHandler? OnPurchaseRestored;

    /// <summary>Somebody must judge a purchase before it is finished with the store.</summary>
    event OnExternalProcessingRequestEventHandler? OnExternalProcessingRequest;

    Task<RegisterOperationResult> RegisterProducts(IEnumerable<string>? consumableProductIds, IEnumerable<string>? nonConsumableProductIds, IEnumerable<string>? subscriptionProductIds);

    bool IsProductRegistered(string? productId);

    /// <param name="userData">Comes back with whatever becomes of the purchase, also after a restart.</param>
    PurchaseRequestResult PurchaseProduct(string productId, string? applicationUsername, string? userData);

    double PriceForProduct(string productId);
    string CurrencyCodeForProduct(string productId);
    string PriceStringForProduct(string productId);
}

/// <summary>The service for code outside the container.</summary>
public static class InAppPurchasesService
{
    /// <summary>
    /// Null until something assigns it, although the type says otherwise.
    /// </summary>
    public static IInAppPurchasesService Implementation { get; set; } = null!;
}

/// <summary>
/// In DefaultInAppPurchasesService each verdict finishes the purchase with the store; it only
/// decides which event follows: complete or restored, failed, or cancelled.
/// </summary>
public enum ExternalProcessingResult { Validated, Invalidated, Cancelled }

/// <summary>
/// Carries the question and the way to answer it. The promise stays hidden, so a subscriber can set
/// its result but not wait on it or replace it.
/// </summary>
public sealed class ExternalProcessingRequest(InAppPurchases.Transaction transaction, TaskCompletionSource<ExternalProcessingResult> promise)
{
    public InAppPurchases.Transaction Transaction => transaction;

    /// <summary>Only the first result counts.</summary>
    public void SetResult(ExternalProcessingResult result) => promise.TrySetResult(result);
}

public sealed record RestoreOperationResult(string? Error) : InAppPurchases.OperationResult(Error);

/// <summary>
/// From DefaultInAppPurchasesService the lists hold the asked ids that the store has registered or,
/// after a failure, all that were asked, so Success must be checked before they are used.
/// </summary>
public sealed record RegisterOperationResult(
    IEnumerable<string>? ConsumableProductIds, IEnumerable<string>? NonConsumableProductIds, IEnumerable<string>? SubscriptionProductIds, string? Error) : InAppPurchases.OperationResult(Error);

public sealed record FetchStorePromotionOrderResult(IReadOnlyList<string>? PromotionOrder, string? Error) : InAppPurchases.OperationResult(Error);

public sealed record FetchStoreProductsVisibilityResult(
    IReadOnlyList<KeyValuePair<string, PromotionVisibility>>? ProductsVisibility, string? Error) : InAppPurchases.OperationResult(Error);
