/*
 * Turns server messages into wallet changes and claim counts, and returns what happened as a
 * WyxUpdate. ReceiveMessage parses the bytes and picks the receiver by kind: purchase answers meet
 * in ReceivePurchase, whole wallets go to ReceiveWallet, and single changes to ApplyWalletChanges.
 * The claim counts are shared with the local checks; purchases count them up, and a state message
 * replaces them. Without a wallet or an entity provider, wallet data is dropped.
 */
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Wyx.Proto;

namespace Foundation.Economy;

public sealed partial class DefaultWyxServiceRemoteBackend(
    IWyxDataModelEntityProvider? entityProvider, IExternalWallet? wallet,
    IConditionExpressionSolver? conditionExpressionSolver, IBundleExpressionSolver? bundleExpressionSolver,
    IInAppPurchasesService? inAppPurchasesService) : IWyxServiceRemoteBackend
{
    /// <summary>
    /// The keys are transaction names. State messages fill it by TransactionId, which must be the
    /// same text for the limit check to find the count.
    /// </summary>
    private readonly Dictionary<string, uint> transactionTimesClaimed = [];

    /// <summary>
    /// Bytes that are no valid message throw in the parser. Null comes back for an unknown kind,
    /// and for a state or wallet message that leaves nothing to report.
    /// </summary>
    public WyxUpdate? ReceiveMessage(ulong messageId, byte[] messageData, string? context)
    {
        var message = FromServer.Parser.ParseFrom(messageData);
        var associated = context is null ? null : new AssociatedData(context, null);
        return message.ForCase switch
        {
            FromServer.ForOneofCase.SoftPurchaseRes => ReceiveSoftPurchase(messageId, message.SoftPurchaseRes, associated),
            FromServer.ForOneofCase.InappPurchaseRes => ReceiveInAppPurchase(messageId, message.InappPurchaseRes, associated),
            FromServer.ForOneofCase.Wallet => ReceiveWallet(message.Wallet, associated),
            FromServer.ForOneofCase.WalletUpdate => new WyxUpdate(
                null, associated, ApplyWalletChanges(message.WalletUpdate.WalletProductChanges), GetContextData(message.WalletUpdate.Context)),
            FromServer.ForOneofCase.State => ReceiveState(message.State, associated),
            _ => null,
        };
    }

    /// <param name="error">Null when the purchase succeeded. The wallet takes its changes in any case.</param>
    private WyxUpdate ReceivePurchase(ITransaction? transaction, ITransactionError? error, WalletUpdate? update, AssociatedData? associated)
    {
        var changes = ApplyWalletChanges(update?.WalletProductChanges ?? []);
        // A failed purchase does not carry the wallet's changes in its update, although they were
        // made.
        if (error is not null) return new WyxUpdate(new TransactionResult(transaction, false, error), associated);

        // Only limited transactions are counted. A first success gives 0 + 1 = 1, and the next
        // state message overrides it.
        if (transaction?.ClaimsLimit is not null)
            transactionTimesClaimed[transaction.Name] = transactionTimesClaimed.GetValueOrDefault(transaction.Name) + 1;
        return new WyxUpdate(new TransactionResult(transaction, true), associated, changes, GetContextData(update?.Context ?? []));
    }

    private WyxUpdate? ReceiveState(State state, AssociatedData? associated)
    {
        // Cleared first, so a transaction that the message does not list counts as unclaimed
        // again.
        transactionTimesClaimed.Clear();
        foreach (var transaction in state.LimitedTransactions?.State ?? [])
            transactionTimesClaimed[transaction.TransactionId] = transaction.ClaimedTimes;
        // The counts above are taken over even when the message has no wallet.
        if (state.Wallet is null) return null;
        var update = ReceiveWallet(state.Wallet, associated);
        // It comes when the wallet has missed something: nobody else tells the counters.
        CurrencyUpdater.Announce();
        return update;
    }

    private WyxUpdate? ReceiveWallet(global::Wyx.Proto.Wallet message, AssociatedData? associated)
    {
        if (wallet is null || entityProvider is null) return null;
        // The message is the full content, so Set also removes held pairs that it does not name.
        wallet.Set(
            message.WalletProducts.SelectMany(p => p.Properties, (p, v) => Resolve(p.ProductId, v.PropertyId, v.Value)).OfType<IProductPropertyValue>(),
            out var changes);
        return new WyxUpdate(null, associated, changes);
    }

    private IProductPropertyContainer<IProductPropertyValueChange>? ApplyWalletChanges(IReadOnlyCollection<WalletProductChange> changes)
    {
        // Gives an empty container when there is nothing to apply, while the result below can be
        // null, as DefaultExternalWallet hands it out when no amount differs.
        if (wallet is null || entityProvider is null || changes.Count == 0) return new DefaultProductPropertyContainer<IProductPropertyValueChange>();
        // The message carries final amounts, not differences, so applying it twice does no more
        // than applying it once.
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

    /// <summary>
    /// Each entry is kept whole with its type URL, so that a reader can tell what is packed in it.
    /// </summary>
    private static IReadOnlyCollection<byte[]>? GetContextData(IReadOnlyCollection<Any> context) =>
        context.Count == 0 ? null : [.. context.Select(any => any.ToByteArray())];
}
