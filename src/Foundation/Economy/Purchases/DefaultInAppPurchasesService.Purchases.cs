/*
 * Takes the store's reports of purchases, has new deliveries judged, finishes them with the store
 * and only then tells the game. Process hands a purchase to whoever subscribes to
 * OnExternalProcessingRequest, or counts it as validated when nobody does. The verdict goes
 * through Finish to the store, and RunFinishAction lets the event out once the store has answered.
 * finishedTransactions and finishActions are used under dataLock, since reports may come from
 * other threads.
 */
using Engine;

namespace Foundation.Economy;

// What becomes of a purchase.
public sealed partial class DefaultInAppPurchasesService
{
    /// <summary>Purchases that were finished in this run: the store may deliver them once more before it knows.</summary>
    private readonly HashSet<string> finishedTransactions = [];

    void InAppPurchasesBindingsListener.OnPurchaseProcessComplete(InAppPurchases.Transaction transaction) => Process(transaction);

    void InAppPurchasesBindingsListener.OnPurchaseProcessRestored(InAppPurchases.Transaction transaction) => Process(transaction);

    void InAppPurchasesBindingsListener.OnPurchaseProcessFailed(string productId, int errorCode, string errorMessage)
    {
        // The report names only the product, so the payload comes from userData; it says nothing
        // of a restore either, hence the fixed false below.
        var payload = userData.Take(productId);
        OnMainThread(() => OnPurchaseFailed.RaiseGuarded(this, handler => handler(productId, false, payload, errorCode, errorMessage)));
    }

    void InAppPurchasesBindingsListener.OnPurchaseProcessCancelled(string productId)
    {
        var payload = userData.Take(productId);
        OnMainThread(() => OnPurchaseCancelled.RaiseGuarded(this, handler => handler(productId, false, payload)));
    }

    void InAppPurchasesBindingsListener.OnFinishPurchaseComplete(string productId) => RunFinishAction(productId);

    // The goods have been judged and handed over: the store's trouble with its own books changes nothing for the player.
    void InAppPurchasesBindingsListener.OnFinishPurchaseFailed(string productId, string error) => RunFinishAction(productId);

    private void Process(InAppPurchases.Transaction transaction)
    {
        // Without a callback the comparison fails and the purchase goes on. A refusal returns
        // before anything is recorded or finished, so a later delivery starts afresh.
        if (CanProcessPurchasesCallback?.Invoke() == false) return;
        bool isFinished;
        lock (dataLock) isFinished = finishedTransactions.Contains(transaction.TransactionId);
        if (isFinished)
        {
            // Nothing follows, and a store that has forgotten it would not confirm it.
            InAppPurchasesBindings.FinishTransaction(transaction);
            return;
        }
        // Must precede the verdict: the judge and Tell read UserData from this same object.
        userData.Attach(transaction);
        if (OnExternalProcessingRequest is null)
        {
            Finish(transaction, ExternalProcessingResult.Validated);
            return;
        }
        var promise = new TaskCompletionSource<ExternalProcessingResult>();
        var request = new ExternalProcessingRequest(transaction, promise);
        // The verdict resumes here, normally on the thread that gives it; the task is complete by
        // then, so Result doesn't block.
        promise.Task.ContinueWith(judged => Finish(transaction, judged.Result), TaskContinuationOptions.ExecuteSynchronously);
        OnMainThread(() => OnExternalProcessingRequest?.Invoke(request));
    }

    private void Finish(InAppPurchases.Transaction transaction, ExternalProcessingResult result)
    {
        bool isFirst;
        // Add is false for an id already there: if T1 was delivered twice and both requests are
        // judged, the first verdict counts and the second ends here, whatever it says.
        lock (dataLock) isFirst = finishedTransactions.Add(transaction.TransactionId);
        // Delivered twice before it was judged: the store confirms it once.
        if (isFirst) FinishTransaction(transaction, () => Tell(transaction, result));
    }

    private void FinishTransaction(InAppPurchases.Transaction transaction, Action afterwards)
    {
        lock (dataLock)
        {
            if (!finishActions.TryGetValue(transaction.ProductId, out var actions)) finishActions[transaction.ProductId] = actions = new();
            // Queued before the store is called, so a confirmation that comes at once finds its
            // action.
            actions.Enqueue(afterwards);
        }
        InAppPurchasesBindings.FinishTransaction(transaction);
    }

    /// <summary>
    /// Confirmations name no transaction, so the product's oldest action runs first: with A and B
    /// queued, the first answer runs A. An empty or missing queue runs nothing.
    /// </summary>
    private void RunFinishAction(string productId)
    {
        Action? action = null;
        lock (dataLock)
            if (finishActions.TryGetValue(productId, out var actions)) actions.TryDequeue(out action);
        if (action is not null) OnMainThread(action);
    }

    private void Tell(InAppPurchases.Transaction bought, ExternalProcessingResult result)
    {
        switch (result)
        {
            case ExternalProcessingResult.Validated when bought.IsRestore: OnPurchaseRestored.RaiseGuarded(this, handler => handler(bought)); break;
            case ExternalProcessingResult.Validated: OnPurchaseComplete.RaiseGuarded(this, handler => handler(bought)); break;
            case ExternalProcessingResult.Invalidated:
                OnPurchaseFailed.RaiseGuarded(this, handler => handler(bought.ProductId, bought.IsRestore, bought.UserData, InvalidatedCode, "Purchase invalidated"));
                break;
            case ExternalProcessingResult.Cancelled: OnPurchaseCancelled.RaiseGuarded(this, handler => handler(bought.ProductId, bought.IsRestore, bought.UserData)); break;
        }
    }
}
