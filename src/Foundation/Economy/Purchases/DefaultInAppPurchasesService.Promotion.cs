/*
 * Sets and fetches the order and visibility of promoted products. Setting goes straight to
 * InAppPurchasesBindings. Fetching puts a request into a queue and returns its task; the store's
 * answer arrives later in the matching OnFetch method, which finishes the request with it.
 */
namespace Foundation.Economy;

// Products that a store shows on the game's own page there.
public sealed partial class DefaultInAppPurchasesService
{
    private readonly StoreOperations<object, FetchStorePromotionOrderResult> fetchPromotionOrderQueue;
    /// <summary>
    /// Apart from the order queue because Finish is not told which request it answers: a visibility
    /// answer must not end a request for the order.
    /// </summary>
    private readonly StoreOperations<object, FetchStoreProductsVisibilityResult> fetchProductVisibilityQueue;

    public void SetProductStorePromotionOrder(IReadOnlyList<string> promotionOrder) => InAppPurchasesBindings.SetProductStorePromotionOrder(promotionOrder);

    public Task<FetchStorePromotionOrderResult> FetchProductStorePromotionOrder() => fetchPromotionOrderQueue.Add(this, () =>
    {
        // When the binding refuses, the request is finished at once with null and an error text,
        // so the caller's task does not wait for an answer to a request that was not accepted.
        if (!InAppPurchasesBindings.FetchProductStorePromotionOrder())
            fetchPromotionOrderQueue.Finish(static _ => new(null, "Request to fetch promotion order denied"));
    });

    public void SetProductStoreVisibility(IReadOnlyList<KeyValuePair<string, PromotionVisibility>> productsVisibility) =>
        InAppPurchasesBindings.SetProductStoreVisibility(productsVisibility);

    public Task<FetchStoreProductsVisibilityResult> FetchProductStoreVisibility() => fetchProductVisibilityQueue.Add(this, () =>
    {
        if (!InAppPurchasesBindings.FetchProductStoreVisibility())
            fetchProductVisibilityQueue.Finish(static _ => new(null, "Request to fetch products visibility denied"));
    });

    /// <summary>The store's answer to <see cref="FetchProductStorePromotionOrder"/>.</summary>
    public void OnFetchStorePromotionOrder(IReadOnlyList<string> promotionOrder) => fetchPromotionOrderQueue.Finish(_ => new(promotionOrder, null));

    /// <summary>The store's answer to <see cref="FetchProductStoreVisibility"/>.</summary>
    public void OnFetchStoreProductsVisibility(IReadOnlyList<KeyValuePair<string, PromotionVisibility>> productsVisibility) =>
        fetchProductVisibilityQueue.Finish(_ => new(productsVisibility, null));
}
