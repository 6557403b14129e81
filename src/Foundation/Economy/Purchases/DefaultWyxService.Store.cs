/*
 * Buys transactions in the store and turns the store service's events into answers for the
 * callers. BuyInStore registers the product if needed, queues a promise under player and product,
 * starts the purchase and waits; Finish later raises the update, and Answer completes the oldest
 * promise. When the backend judges purchases, Validate asks it first, and its verdict leads to
 * those events. Purchases it could not check wait in uncheckedPurchases for the next attempt to
 * buy the same transaction. The collections have no lock and rely on use from the main thread,
 * where the events arrive.
 */
using Engine;

namespace Foundation.Economy;

// Transactions that are paid in a store.
public sealed partial class DefaultWyxService
{
    private const int LongestRetryWait = 64;

    /// <summary>Callers who wait for a purchase, by its buyer and the store's product. They are answered in their order.</summary>
    private readonly Dictionary<(string? Player, string ProductId), Queue<TaskCompletionSource<WyxUpdate>>> pendingTransactionsMap = [];

    /// <summary>Paid, but the server could not check the receipt: whoever buys the same again gets what he has paid for.</summary>
    private readonly List<ExternalProcessingRequest> uncheckedPurchases = [];

    public Func<string, ITransaction?>? DefaultTransactionCallback { get; set; }

    /// <summary>
    /// Null without a user service or user data; such purchases share one key per product.
    /// </summary>
    private string? Player => userService?.UserData?.UserId;

    public bool TryGetRealPriceStringForProduct(string productId, out string price)
    {
        var isRegistered = inAppPurchasesService?.IsProductRegistered(productId) == true;
        price = isRegistered ? inAppPurchasesService!.PriceStringForProduct(productId) : "";
        return isRegistered;
    }

    private async Task<WyxUpdate> BuyInStore(
        ITransaction transaction, IInAppPurchase purchase, IInAppPurchasesService store, AssociatedData? associatedData)
    {
        if (!store.IsProductRegistered(purchase.Name))
        {
            // Without a type the product would fit none of the three lists that Register fills.
            if (purchase.Type == InAppPurchaseType.Unknown) return Refuse(PreInAppPurchaseTransactionErrorType.InvalidType);
            if (!(await Register(store, [purchase])).Success) return Refuse(PreInAppPurchaseTransactionErrorType.RegisterFailed);
        }
        // The store may answer before it returns.
        var promise = new TaskCompletionSource<WyxUpdate>();
        // Player is read here and again in Answer, so an outcome that comes after a change of
        // player doesn't go to the earlier player's caller.
        var key = (Player, purchase.Name);
        if (!pendingTransactionsMap.TryGetValue(key, out var waiting)) pendingTransactionsMap[key] = waiting = new();
        waiting.Enqueue(promise);
        // A restored one answers nobody who waits.
        if (uncheckedPurchases.Find(request => !request.Transaction.IsRestore && Read(request.Transaction).Transaction?.Name == transaction.Name) is { } paid)
        {
            // Taken out before Validate starts, so a second buyer can't claim the same payment. If
            // the server still can't tell, Validate puts it back and answers the promise with
            // RetryLater.
            uncheckedPurchases.Remove(paid);
            Validate(paid).Forget();
            return await promise.Task;
        }
        var result = store.PurchaseProduct(purchase.Name, Player, PurchasePayload.Write(transaction, associatedData));
        if (result == PurchaseRequestResult.OK) return await promise.Task;
        // The purchase never began, so no event will answer it. Only its own promise is dropped,
        // and the others keep their order: A, mine, B becomes A, B.
        pendingTransactionsMap[key] = new(waiting.Where(other => other != promise));
        return Refuse(result switch
        {
            PurchaseRequestResult.Invalid or PurchaseRequestResult.Unknown => PreInAppPurchaseTransactionErrorType.InvalidSku,
            PurchaseRequestResult.NotAllowed => PreInAppPurchaseTransactionErrorType.NotAllowed,
            _ => PreInAppPurchaseTransactionErrorType.Unspecified,
        });

        // Goes only to the caller; OnUpdateEvent isn't raised for it.
        WyxUpdate Refuse(PreInAppPurchaseTransactionErrorType reason) => Fail(transaction, associatedData, new PreInAppPurchaseTransactionError(reason));
    }

    private void OnPurchaseComplete(InAppPurchases.Transaction bought)
    {
        var (transaction, associatedData) = Read(bought);
        // Without a backend a paid purchase counts as a success, even when no transaction was
        // found for it.
        Finish(bought.ProductId, bought.IsRestore,
            serviceBackend?.ProcessInAppPurchaseSuccess(transaction, bought, associatedData) ?? new WyxUpdate(new TransactionResult(transaction, true), associatedData));
    }

    private void OnPurchaseFailed(string productId, bool isRestore, string? payload, int errorCode, string errorMessage)
    {
        var (transaction, associatedData) = Read(payload, productId);
        Finish(productId, isRestore, serviceBackend?.ProcessInAppPurchaseFailure(transaction, productId, associatedData, errorCode, errorMessage)
            ?? Fail(transaction, associatedData, new InAppPurchaseTransactionError(errorCode, errorMessage)));
    }

    private void OnPurchaseCancelled(string productId, bool isRestore, string? payload)
    {
        var (transaction, associatedData) = Read(payload, productId);
        Finish(productId, isRestore, serviceBackend?.ProcessInAppPurchaseCancellation(transaction, productId, associatedData)
            ?? Fail(transaction, associatedData, new InAppPurchaseTransactionError(InAppPurchaseTransactionErrorType.Cancelled)));
    }

    /// <summary>Whatever its listeners do, who waits for the purchase learns how it ended.</summary>
    private void Finish(string productId, bool isRestore, WyxUpdate update)
    {
        try
        {
            Raise(update);
        }
        finally
        {
            Answer(productId, isRestore, update);
        }
    }

    private void Answer(string productId, bool isRestore, WyxUpdate update)
    {
        // Dequeuing before answering completes a promise only once. A purchase delivered while
        // nobody waits, such as one begun in an earlier run, changes nothing here.
        if (!isRestore && pendingTransactionsMap.TryGetValue((Player, productId), out var waiting) && waiting.TryDequeue(out var promise)) promise.SetResult(update);
    }

    private void OnExternalProcessingRequest(ExternalProcessingRequest request) => Validate(request).Forget();

    /// <summary>Asks until the server knows: after 1, 2, 4 … seconds, and then once a minute.</summary>
    private async Task Validate(ExternalProcessingRequest request)
    {
        // The first question is asked at once; the waits after it are 1, 2, 4, 8, 16, 32 and 64
        // seconds, and then 64 each time.
        for (var wait = 1; ; wait = Math.Min(wait * 2, LongestRetryWait))
        {
            var (transaction, associatedData) = Read(request.Transaction);
            // The constructor subscribes this path only when there is a backend, so it can't be
            // null here.
            var result = await serviceBackend!.ProcessInAppPurchaseTransaction(transaction, request.Transaction, associatedData);
            // The store may have delivered it again meanwhile.
            uncheckedPurchases.RemoveAll(other => other.Transaction.TransactionId == request.Transaction.TransactionId);
            switch (result)
            {
                case ProcessInAppPurchaseTransactionResult.Validated: request.SetResult(ExternalProcessingResult.Validated); return;
                // A rejected purchase is finished with the store as well; the store service then
                // raises OnPurchaseFailed, which answers the caller.
                case ProcessInAppPurchaseTransactionResult.Invalidated: request.SetResult(ExternalProcessingResult.Invalidated); return;
                // It stays with the store, which delivers it again at the next start: nobody can wait that long.
                case ProcessInAppPurchaseTransactionResult.NotProcessed:
                    // The request gets no result, so the store isn't told to finish the purchase.
                    // RemoveAll ran just before, which keeps the list at one entry per transaction
                    // id.
                    uncheckedPurchases.Add(request);
                    var retryLater = new InAppPurchaseTransactionError(InAppPurchaseTransactionErrorType.RetryLater);
                    Answer(request.Transaction.ProductId, request.Transaction.IsRestore, Fail(transaction, associatedData, retryLater));
                    return;
            }
            await Wait.Seconds(wait);
        }
    }

    private (ITransaction? Transaction, AssociatedData? AssociatedData) Read(InAppPurchases.Transaction bought) => Read(bought.UserData, bought.ProductId);

    private (ITransaction? Transaction, AssociatedData? AssociatedData) Read(string? payload, string productId)
    {
        var (transactionId, associatedData) = PurchasePayload.Read(payload);
        var transaction = transactionId is null ? null : entityProvider?.GetTransaction(transactionId);
        // The payload's transaction wins; without an id, or with one the provider doesn't know,
        // the product decides. The associated data is kept either way.
        return (transaction ?? GetTransactionForPurchaseData(productId), associatedData);
    }

    private ITransaction? GetTransactionForPurchaseData(string productId)
    {
        // A callback has the last word, even when it returns null.
        if (DefaultTransactionCallback is { } decide) return decide(productId);
        ITransaction[] selling = [.. (entityProvider?.Transactions ?? []).Where(transaction => transaction.Cost is IInAppPurchaseCost { InAppPurchase.Name: { } name } && name == productId)];
        // Two transactions that sell the same product leave it open which was meant, so the result
        // is null, as with none.
        return selling is [var only] ? only : null;
    }
}
