using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Receipt = LocalServer.Accounts.Receipt;

namespace Desktop.Store;

/// <summary>How the next purchase ends: developers choose it among the debug options.</summary>
internal enum PurchaseOutcome { Asked, Fails, DeliveredTwice, DeliveredAfterRestart }

/// <summary>
/// Stands for the platform's store: it asks the player, charges nothing, and behaves like a store in all else. Its receipts count on the player's own server only.
/// </summary>
/// <param name="sell">Gives the receipt for a product and the account that buys it; null on a visit to another server, where nothing can be bought.</param>
internal sealed class StoreStandIn(Func<string, string?, Receipt>? sell, string folder) : IStorePlugIn
{
    private const int Unavailable = 2;

    private readonly UnfinishedPurchases unfinished = new(Path.Combine(folder, "store.json"));
    private bool isAsking;

    public IStorePlugInListener? Listener { private get; set; }

    public PurchaseOutcome NextPurchase { get; set; }

    public bool RegisterProducts(string[] nonConsumableIds, string[] consumableIds, string[] subscriptionIds)
    {
        if (sell is null) return false;
        Answer(() =>
        {
            Listener?.RegisterProductsComplete([.. nonConsumableIds, .. consumableIds, .. subscriptionIds]);
            Deliver(unfinished.All);
        });
        return true;
    }

    public PurchaseRequestResult PerformPurchase(string productId, string? accountId)
    {
        if (sell is null || isAsking) return PurchaseRequestResult.NotAllowed;
        if (FindProduct(productId) is null) return PurchaseRequestResult.Unknown;
        isAsking = true;
        AskAsync(productId, accountId).Forget();
        return PurchaseRequestResult.OK;
    }

    public void FinishTransaction(string token) => Answer(() =>
    {
        if (unfinished.Remove(token) is { } purchase) Listener?.FinishPurchaseComplete(purchase.ProductId);
    });

    public void RestorePurchases() => Answer(() =>
    {
        Deliver(unfinished.All);
        Listener?.RestorePurchasesComplete();
    });

    public void ForceUpdate() => Answer(() => Deliver(unfinished.All));

    public bool IsProductInHistory(string productId) => unfinished.All.Any(purchase => purchase.ProductId == productId);

    public double GetPrice(string productId) => (double)(FindProduct(productId)?.GetAmount() ?? 0);

    public string GetCurrencyCode(string productId) => "USD";

    public string GetPriceString(string productId)
    {
        var (dollars, cents) = Math.DivRem((int)Math.Round(GetPrice(productId) * 100), 100);
        return LocalizationService.Format("store_price", dollars, cents);
    }

    [DebuggableAction("Next purchase fails", "Store")] private void FailNext() => NextPurchase = PurchaseOutcome.Fails;

    [DebuggableAction("Next purchase comes twice", "Store")] private void DeliverNextTwice() => NextPurchase = PurchaseOutcome.DeliveredTwice;

    [DebuggableAction("Next purchase comes after a restart", "Store")] private void DeliverNextLater() => NextPurchase = PurchaseOutcome.DeliveredAfterRestart;

    /// <summary>A store never answers while it is asked.</summary>
    private static void Answer(Action action) => EngineThreadDispatcher.Invoke(action, false);

    private static IInAppPurchase? FindProduct(string productId) =>
        WyxDataModelEntityProvider.Implementation.Transactions.Select(transaction => (transaction.Cost as IInAppPurchaseCost)?.InAppPurchase).FirstOrDefault(purchase => purchase?.Name == productId);

    private async Task AskAsync(string productId, string? accountId)
    {
        var isBought = false;
        try
        {
            isBought = await ConfirmAsync(productId);
        }
        finally
        {
            isAsking = false;
            // The game waits for an answer, also when the question could not be put.
            if (!isBought) Listener?.PurchaseCancelled(productId);
        }
        if (isBought) Sell(productId, accountId);
    }

    private async Task<bool> ConfirmAsync(string productId)
    {
        var question = GenericPopupData.CreateQuestion(
            LocalizationService.Format("store_ask_title", GetPriceString(productId)), "@store_ask_text", "@store_buy", "@store_cancel", "pictures/icons#i-shop");
        var answer = new TaskCompletionSource<bool>();
        var popup = await GameUIManager.Instance.EnterAsyncWithParameters<CriticalGenericPopup>(entered => entered.SetupAsync(
            question, new GenericPopupCallbacks(() => answer.TrySetResult(true), () => answer.TrySetResult(false))), addToQueue: false);
        // Whatever takes the question away answers it with no. The back key does so here, because the game leaves critical popups alone.
        if (popup is not null) await Wait.Until(() => answer.Task.IsCompleted || !popup.Exists() || DeviceInput.BackButtonPressed());
        var isBought = answer.Task is { IsCompleted: true, Result: true };
        if (popup.Exists()) await GameUIManager.Instance.ExitAsync(popup);
        return isBought;
    }

    private void Sell(string productId, string? accountId)
    {
        var outcome = NextPurchase;
        NextPurchase = PurchaseOutcome.Asked;
        if (outcome == PurchaseOutcome.Fails)
        {
            Listener?.PurchaseFailed(productId, Unavailable, "The store is not available.");
            return;
        }
        var receipt = sell!(productId, accountId);
        var purchase = new PluginTransaction(receipt.Token, productId, receipt.Data, receipt.Signature, receipt.Token, new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds());
        unfinished.Add(purchase);
        if (outcome == PurchaseOutcome.DeliveredAfterRestart) return;
        Deliver([purchase]);
        if (outcome == PurchaseOutcome.DeliveredTwice) Deliver([purchase]);
    }

    private void Deliver(IEnumerable<PluginTransaction> purchases)
    {
        foreach (var purchase in purchases) Listener?.PurchaseComplete(purchase);
    }
}
