using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Wyx.Proto;

namespace Foundation.Economy;

public sealed class DefaultWyxServiceRemoteBackend(IWyxDataModelEntityProvider? entityProvider, IExternalWallet? wallet) : IWyxServiceRemoteBackend
{
    private readonly Dictionary<string, uint> transactionTimesClaimed = [];

    public Func<byte[], string?, ulong>? SendMessageCallback { get; set; }

    public bool HasTransactionReachedLimit(ITransaction transaction) =>
        transaction.ClaimsLimit is { } limit && transactionTimesClaimed.TryGetValue(transaction.Name, out var claimed) && claimed >= (long)limit;

    public WyxUpdate? ReceiveMessage(ulong messageId, byte[] messageData, string? context)
    {
        var message = FromServer.Parser.ParseFrom(messageData);
        var associated = context is null ? null : new AssociatedData(context, null);
        return message.ForCase switch
        {
            FromServer.ForOneofCase.SoftPurchaseRes => ReceivePurchase(
                message.SoftPurchaseRes.SoftPurchaseId, GetError(message.SoftPurchaseRes.Result), message.SoftPurchaseRes.WalletUpdate, associated),
            FromServer.ForOneofCase.InappPurchaseRes => ReceivePurchase(
                message.InappPurchaseRes.InappPurchaseId, GetError(message.InappPurchaseRes.Result), message.InappPurchaseRes.WalletUpdate, associated),
            FromServer.ForOneofCase.Wallet => ReceiveWallet(message.Wallet, associated),
            FromServer.ForOneofCase.WalletUpdate => new WyxUpdate(
                null, associated, ApplyWalletChanges(message.WalletUpdate.WalletProductChanges), GetContextData(message.WalletUpdate.Context)),
            FromServer.ForOneofCase.State => ReceiveState(message.State, associated),
            _ => null,
        };
    }

    /// <param name="error">Null when the purchase succeeded. The wallet takes its changes in any case.</param>
    private WyxUpdate ReceivePurchase(string transactionName, ITransactionError? error, WalletUpdate? update, AssociatedData? associated)
    {
        var changes = ApplyWalletChanges(update?.WalletProductChanges ?? []);
        var transaction = entityProvider?.GetTransaction(transactionName);
        if (error is not null) return new WyxUpdate(new TransactionResult(transaction, false, error), associated);

        if (transaction?.ClaimsLimit is not null)
            transactionTimesClaimed[transactionName] = transactionTimesClaimed.GetValueOrDefault(transactionName) + 1;
        return new WyxUpdate(new TransactionResult(transaction, true), associated, changes, GetContextData(update?.Context ?? []));
    }

    private WyxUpdate? ReceiveState(State state, AssociatedData? associated)
    {
        transactionTimesClaimed.Clear();
        foreach (var transaction in state.LimitedTransactions?.State ?? [])
            transactionTimesClaimed[transaction.TransactionId] = transaction.ClaimedTimes;
        return state.Wallet is null ? null : ReceiveWallet(state.Wallet, associated);
    }

    private WyxUpdate? ReceiveWallet(global::Wyx.Proto.Wallet message, AssociatedData? associated)
    {
        if (wallet is null || entityProvider is null) return null;
        wallet.Set(
            message.WalletProducts.SelectMany(p => p.Properties, (p, v) => Resolve(p.ProductId, v.PropertyId, v.Value)).OfType<IProductPropertyValue>(),
            out var changes);
        return new WyxUpdate(null, associated, changes);
    }

    private IProductPropertyContainer<IProductPropertyValueChange>? ApplyWalletChanges(IReadOnlyCollection<WalletProductChange> changes)
    {
        if (wallet is null || entityProvider is null || changes.Count == 0) return new DefaultProductPropertyContainer<IProductPropertyValueChange>();
        wallet.Update(
            changes.SelectMany(p => p.Changes, (p, c) => Resolve(p.ProductId, c.PropertyId, c.FinalValue)).OfType<IProductPropertyValue>(),
            out var made);
        return made;
    }

    // What this version's tables do not know is left out.
    private IProductPropertyValue? Resolve(string productId, string propertyId, ulong value) =>
        entityProvider?.GetProduct(productId) is { } product && entityProvider.GetProperty(propertyId) is { } property
            ? new DefaultProductPropertyValue(product, property, unchecked((long)value))
            : null;

    private static SoftPurchaseTransactionError? GetError(SoftPurchaseResponse.Types.result_enum result) => result switch
    {
        SoftPurchaseResponse.Types.result_enum.Ok => null,
        SoftPurchaseResponse.Types.result_enum.UnknownId => new(SoftPurchaseTransactionErrorType.UnknownTransaction),
        SoftPurchaseResponse.Types.result_enum.InsufficientFunds => new(SoftPurchaseTransactionErrorType.InsufficientFunds),
        _ => new(),
    };

    private static InAppPurchaseTransactionError? GetError(InappPurchaseResponse.Types.result_enum result) => result switch
    {
        InappPurchaseResponse.Types.result_enum.Ok => null,
        InappPurchaseResponse.Types.result_enum.UnknownId => new(InAppPurchaseTransactionErrorType.UnknownTransaction),
        InappPurchaseResponse.Types.result_enum.InvalidReceipt => new(InAppPurchaseTransactionErrorType.InvalidReceipt),
        InappPurchaseResponse.Types.result_enum.TryAgainLater => new(InAppPurchaseTransactionErrorType.RetryLater),
        _ => new(),
    };

    private static IReadOnlyCollection<byte[]>? GetContextData(IReadOnlyCollection<Any> context) =>
        context.Count == 0 ? null : [.. context.Select(any => any.ToByteArray())];
}
