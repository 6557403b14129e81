/*
 * Leads a paid purchase through receipt check and store in two steps.
 * ProcessInAppPurchaseTransaction sends the receipt and returns a verdict for the store, while
 * ReceiveInAppPurchase applies the server's answer, queues the resulting update and then completes
 * that verdict. When the store reports the end, the success, failure or cancellation method takes
 * the update out of the queue. Both steps must build the same key: the store's transaction id for
 * a validated purchase, the transaction name followed by the product id for an invalidated one.
 */
using System.Globalization;
using Foundation.Core;
using Google.Protobuf;
using Wyx.Proto;
using static Foundation.Economy.ProcessInAppPurchaseTransactionResult;
using Bought = Wyx.Proto.InappPurchaseResponse.Types.result_enum;

namespace Foundation.Economy;

/// <summary>Something about a purchase does not add up.</summary>
public sealed record OnWyxErrorEvent(string message);

// Purchases that a store was paid for: the server checks the receipt first, and what it answered is held until the store has ended the purchase.
public sealed partial class DefaultWyxServiceRemoteBackend
{
    private readonly Dictionary<ulong, InAppPurchasePendingRequest> inAppPendingRequests = [];
    /// <summary>
    /// Each key has a queue, because the same product can be refused again before the store has
    /// reported the first end. Results leave in the order they came, and an emptied queue stays in
    /// place.
    /// </summary>
    private readonly Dictionary<string, Queue<WyxUpdate>> pendingTransactionResults = [];

    private sealed record InAppPurchasePendingRequest(
        ITransaction Transaction, InAppPurchases.Transaction PurchaseTransaction, AssociatedData? AssociatedData)
    {
        public TaskCompletionSource<ProcessInAppPurchaseTransactionResult> Promise { get; } = new();
    }

    public bool ProcessesInAppPurchaseTransactions => true;

    public Task<ProcessInAppPurchaseTransactionResult> ProcessInAppPurchaseTransaction(
        ITransaction? transaction, InAppPurchases.Transaction purchaseTransaction, AssociatedData? associatedData)
    {
        // Nothing is queued here, so there is no update to fetch later for this purchase.
        if (transaction is null || SendMessageCallback is null) return Task.FromResult(NotProcessed);

        var request = new InappPurchaseRequest { InappPurchaseId = transaction.Name, Placement = associatedData?.Placement ?? "" };
        // A receipt of an unknown kind is not sent. The refusal is queued as one from the server
        // would be, so that ProcessInAppPurchaseFailure finds it.
        if (!TryAddReceipt(request, purchaseTransaction))
        {
            var error = new InAppPurchaseTransactionError(InAppPurchaseTransactionErrorType.InvalidReceipt);
            // A transaction "gems" for the product "shop.gems" has the key "gemsshop.gems".
            QueuePendingResult(transaction.Name + purchaseTransaction.ProductId, new(new TransactionResult(transaction, false, error), associatedData));
            return Task.FromResult(Invalidated);
        }
        if (inAppPurchasesService is not null)
        {
            // The invariant culture keeps the text the same on every device: 1234.5 gives
            // "1,234.50".
            request.LocalPrice = inAppPurchasesService.PriceForProduct(purchaseTransaction.ProductId).ToString("N2", CultureInfo.InvariantCulture);
            request.LocalCurrency = inAppPurchasesService.CurrencyCodeForProduct(purchaseTransaction.ProductId);
        }
        var id = SendMessageCallback(new FromClient { InappPurchaseReq = request }.ToByteArray(), associatedData?.Context);
        // The message was not sent, so no answer will come. The receipt has to be handed in again.
        if (id == 0) return Task.FromResult(RetryLaterAutomatically);
        var check = inAppPendingRequests[id] = new InAppPurchasePendingRequest(transaction, purchaseTransaction, associatedData);
        return WaitFor(check.Promise.Task, id);
    }

    /// <summary>
    /// Only the store's transaction id counts here. It must be the one that the purchase had when
    /// its receipt was sent.
    /// </summary>
    public WyxUpdate? ProcessInAppPurchaseSuccess(
        ITransaction? transaction, InAppPurchases.Transaction purchaseTransaction, AssociatedData? associatedData) =>
        DequeuePendingResult(purchaseTransaction.TransactionId);

    /// <summary>
    /// The store's error code and message do not enter the result: the queued update already holds
    /// the reason for the refusal.
    /// </summary>
    public WyxUpdate? ProcessInAppPurchaseFailure(
        ITransaction? transaction, string productId, AssociatedData? associatedData, int errorCode, string? errorMessage) =>
        DequeuePendingResult(transaction?.Name + productId);

    public WyxUpdate? ProcessInAppPurchaseCancellation(ITransaction? transaction, string productId, AssociatedData? associatedData) =>
        DequeuePendingResult(transaction?.Name + productId);

    /// <summary>
    /// Fills in the field of the store that issued the receipt. Returns false and leaves the
    /// request as it was when there is no receipt or its kind is unknown.
    /// </summary>
    private static bool TryAddReceipt(InappPurchaseRequest request, InAppPurchases.Transaction purchase)
    {
        switch (purchase.Receipt)
        {
            // This receipt is binary and travels as Base64 text, while the other kind is text
            // already and goes with its signature.
            case AppleReceipt apple:
                request.Apple = new()
                {
                    ReceiptData = ByteString.CopyFromUtf8(Convert.ToBase64String(apple.Data)),
                    TransactionId = ByteString.CopyFromUtf8(purchase.TransactionId),
                };
                return true;
            case GooglePlayReceipt google:
                request.Google = new() { Data = ByteString.CopyFromUtf8(google.Data), DataSignature = ByteString.CopyFromUtf8(google.Signature) };
                return true;
            default:
                return false;
        }
    }

    private WyxUpdate ReceiveInAppPurchase(ulong messageId, InappPurchaseResponse response, AssociatedData? associated)
    {
        inAppPendingRequests.Remove(messageId, out var request);
        var transaction = request?.Transaction ?? entityProvider?.GetTransaction(response.InappPurchaseId);
        var (error, result) = Read(response.Result);
        var update = ReceivePurchase(transaction, error, response.WalletUpdate, request?.AssociatedData ?? associated);
        // After a timeout nobody waits for the verdict, so nothing is queued. The wallet has taken
        // its changes already, and the update still goes back through ReceiveMessage.
        if (request is null) return update;

        // Queued before the promise is completed, because the waiting code may run on at once and
        // let the store end the purchase, which looks for this key. The other two verdicts queue
        // nothing.
        if (result == Validated) QueuePendingResult(request.PurchaseTransaction.TransactionId, update);
        if (result == Invalidated) QueuePendingResult(request.Transaction.Name + request.PurchaseTransaction.ProductId, update);
        request.Promise.SetResult(result);
        return update;
    }

    /// <summary>
    /// Pairs the error for the transaction result with the verdict for the store. A result not
    /// listed gives an error too, but counts as NotProcessed, so the receipt is neither accepted
    /// nor refused.
    /// </summary>
    private static (InAppPurchaseTransactionError? Error, ProcessInAppPurchaseTransactionResult Result) Read(Bought result) => result switch
    {
        Bought.Ok => (null, Validated),
        Bought.UnknownId => (new(InAppPurchaseTransactionErrorType.UnknownTransaction), Invalidated),
        Bought.InvalidReceipt => (new(InAppPurchaseTransactionErrorType.InvalidReceipt), Invalidated),
        Bought.TryAgainLater => (new(InAppPurchaseTransactionErrorType.RetryLater), RetryLaterAutomatically),
        _ => (new(), NotProcessed),
    };

    private void QueuePendingResult(string key, WyxUpdate update)
    {
        if (!pendingTransactionResults.TryGetValue(key, out var results)) pendingTransactionResults[key] = results = [];
        results.Enqueue(update);
    }

    /// <summary>
    /// Takes the oldest update of the key. When there is none, as after a cancellation before any
    /// receipt was checked, it publishes an error event and returns null.
    /// </summary>
    private WyxUpdate? DequeuePendingResult(string key)
    {
        if (pendingTransactionResults.TryGetValue(key, out var results) && results.TryDequeue(out var update)) return update;
        GlobalEventDispatcher.Publish(new OnWyxErrorEvent($"key:{key} not found in pending transactions"));
        return null;
    }
}
