/*
 * Sends soft purchases to the server and brings each answer to its caller by message id.
 * ProcessSoftPurchaseTransaction stores a pending request and awaits its promise, which
 * ReceiveSoftPurchase completes when the answer comes in. A timeout or AbandonRequests ends it
 * through Abandon instead. Whoever removes an entry completes its promise, so none is completed
 * twice. WaitFor and Abandon also serve the receipt checks of store purchases.
 */
using Engine;
using Foundation.Net;
using Google.Protobuf;
using Wyx.Proto;
using static Foundation.Economy.GeneralTransactionErrorType;
using static Foundation.Economy.ProcessInAppPurchaseTransactionResult;

namespace Foundation.Economy;

// Asks the server and leads its answers to those who wait for them.
public sealed partial class DefaultWyxServiceRemoteBackend
{
    private readonly Dictionary<ulong, SoftPurchasePendingRequest> softPendingRequests = [];

    private sealed record SoftPurchasePendingRequest(ITransaction Transaction, AssociatedData? AssociatedData)
    {
        public TaskCompletionSource<WyxUpdate> Promise { get; } = new();
    }

    /// <summary>
    /// Takes the message and a context and returns the message id, where 0 means that nothing was
    /// sent. Purchases are refused until it is set.
    /// </summary>
    public Func<byte[], string?, ulong>? SendMessageCallback { get; set; }

    public Task<WyxUpdate> ProcessSoftPurchaseTransaction(ITransaction? transaction, AssociatedData? associatedData)
    {
        if (SendMessageCallback is null) return Task.FromResult(Refuse(new GeneralTransactionError(InvalidSetup)));
        if (transaction?.Cost is not IProductCost) return Task.FromResult(Refuse(new GeneralTransactionError(InvalidTransaction)));

        var purchase = new SoftPurchaseRequest { SoftPurchaseId = transaction.Name, Placement = associatedData?.Placement ?? "" };
        var id = SendMessageCallback(new FromClient { SoftPurchaseReq = purchase }.ToByteArray(), associatedData?.Context);
        if (id == 0) return Task.FromResult(Refuse(new SoftPurchaseTransactionError()));
        // The id is known only after sending, so an answer must not be delivered before the
        // callback has returned.
        var request = softPendingRequests[id] = new SoftPurchasePendingRequest(transaction, associatedData);
        return WaitFor(request.Promise.Task, id);

        WyxUpdate Refuse(ITransactionError error) => new(new TransactionResult(transaction, false, error), associatedData);
    }

    public void RequestWalletState() => SendMessageCallback?.Invoke(new FromClient { GetStateReq = new() }.ToByteArray(), "");

    public void AbandonRequests()
    {
        // The ids are copied, because Abandon removes entries and a caller that resumes at once
        // may add new ones during the loop.
        foreach (var id in (ulong[])[.. softPendingRequests.Keys, .. inAppPendingRequests.Keys]) Abandon(id);
    }

    private void Abandon(ulong id)
    {
        if (softPendingRequests.Remove(id, out var purchase))
            purchase.Promise.SetResult(new(new TransactionResult(purchase.Transaction, false, new SoftPurchaseTransactionError()), purchase.AssociatedData));
        // No verdict on the receipt came in, so the check ends as one to repeat, not as a refusal.
        if (inAppPendingRequests.Remove(id, out var check)) check.Promise.SetResult(RetryLaterAutomatically);
    }

    /// <summary>A server that stays connected but silent ends a purchase as a lost connection does. It may have granted it all the same.</summary>
    private async Task<T> WaitFor<T>(Task<T> answer, ulong id)
    {
        try
        {
            return await answer.WithTimeout(LimitedRequests.LimitInSeconds, TimeKind.Unscaled);
        }
        catch (TimeoutException)
        {
            // Fetches the true balances, in case the purchase was granted without an answer.
            RequestWalletState();
            // Completes the promise with a failure, so the await below returns at once. If the
            // answer came in just before, its entry is gone, this does nothing, and the await
            // gives the real answer.
            Abandon(id);
            return await answer;
        }
    }

    private WyxUpdate ReceiveSoftPurchase(ulong messageId, SoftPurchaseResponse response, AssociatedData? associated)
    {
        // An answer after the timeout finds no request. Its transaction is then looked up by the
        // id in the response, and the wallet still takes the changes.
        softPendingRequests.Remove(messageId, out var request);
        var transaction = request?.Transaction ?? entityProvider?.GetTransaction(response.SoftPurchaseId);
        var update = ReceivePurchase(transaction, GetError(response.Result), response.WalletUpdate, request?.AssociatedData ?? associated);
        // Comes after the wallet has taken its changes, so the waiting caller already finds the
        // new balances.
        request?.Promise.SetResult(update);
        return update;
    }

    /// <summary>
    /// A result not listed here becomes an error, so it cannot pass for a success.
    /// </summary>
    private static SoftPurchaseTransactionError? GetError(SoftPurchaseResponse.Types.result_enum result) => result switch
    {
        SoftPurchaseResponse.Types.result_enum.Ok => null,
        SoftPurchaseResponse.Types.result_enum.UnknownId => new(SoftPurchaseTransactionErrorType.UnknownTransaction),
        SoftPurchaseResponse.Types.result_enum.InsufficientFunds => new(SoftPurchaseTransactionErrorType.InsufficientFunds),
        _ => new(),
    };
}
