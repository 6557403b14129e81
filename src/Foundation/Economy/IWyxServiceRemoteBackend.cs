namespace Foundation.Economy;

/// <summary>Whoever settles transactions.</summary>
public interface IWyxServiceBackend
{
    /// <summary>Whether the transaction may run, as far as the client can tell: claims limit, condition and price.</summary>
    bool CanPerformTransaction(ITransaction transaction, out ITransactionError? error);

    /// <summary>True when the transaction's claims limit is used up.</summary>
    bool HasTransactionReachedLimit(ITransaction transaction);

    /// <summary>The wallet has changed when this ends. It always ends: a lost connection or a silent server fails the purchase.</summary>
    Task<WyxUpdate> ProcessSoftPurchaseTransaction(ITransaction? transaction, AssociatedData? associatedData);

    /// <summary>Lets the server check what a store was paid, and grant it.</summary>
    Task<ProcessInAppPurchaseTransactionResult> ProcessInAppPurchaseTransaction(
        ITransaction? transaction, InAppPurchases.Transaction purchaseTransaction, AssociatedData? associatedData);

    /// <summary>What the server answered to the purchase that the store has now ended; null when nothing is held for it.</summary>
    WyxUpdate? ProcessInAppPurchaseSuccess(ITransaction? transaction, InAppPurchases.Transaction purchaseTransaction, AssociatedData? associatedData);

    /// <inheritdoc cref="ProcessInAppPurchaseSuccess"/>
    WyxUpdate? ProcessInAppPurchaseFailure(
        ITransaction? transaction, string productId, AssociatedData? associatedData, int errorCode, string? errorMessage);

    /// <inheritdoc cref="ProcessInAppPurchaseSuccess"/>
    WyxUpdate? ProcessInAppPurchaseCancellation(ITransaction? transaction, string productId, AssociatedData? associatedData);

    /// <summary>Whether store purchases need this backend's consent before they end.</summary>
    bool ProcessesInAppPurchaseTransactions { get; }

    void RequestWalletState();
}

public interface IWyxServiceRemoteBackend : IWyxServiceBackend
{
    /// <summary>Sends bytes of the wallet protocol with a context text and gives the message id, 0 when nothing could be sent; set by the start-up.</summary>
    Func<byte[], string?, ulong>? SendMessageCallback { set; }

    /// <summary>Takes one server message of the wallet protocol in; the wallet has changed when this returns.</summary>
    /// <param name="messageId">The request that this answers; 0 for what the server sent by itself.</param>
    WyxUpdate? ReceiveMessage(ulong messageId, byte[] messageData, string? context);

    /// <summary>The connection is gone: what was asked will not be answered.</summary>
    void AbandonRequests();
}
