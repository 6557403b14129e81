using Foundation.Core;

namespace Foundation.Economy;

/// <summary>What the game does by itself when a purchase has ended.</summary>
public class DefaultWalletUpdateActionsDelegate
{
    public virtual void ProcessRewards(WyxUpdate update) { }

    public virtual void ProcessFailedTransaction(WyxUpdate update) { }
}

/// <summary>Tells everyone how each purchase ended, and lets the game react, unless whoever started it does so himself.</summary>
public sealed class PendingPurchaseWyxUpdateHandler
{
    public const string SuccessEventId = "TransactionPendingSuccessEvent";
    public const string CancelledEventId = "TransactionPendingCancelledEvent";
    public const string FailEventId = "TransactionPendingFailEvent";

    private static readonly List<string> TransactionsToSkipDefaultBehaviourFailure = [];
    private static readonly List<string> TransactionsToSkipDefaultBehaviourSuccess = [];
    private static DefaultWalletUpdateActionsDelegate actionsDelegate = new();

    public PendingPurchaseWyxUpdateHandler(DefaultWalletUpdateActionsDelegate actionsDelegate) =>
        PendingPurchaseWyxUpdateHandler.actionsDelegate = actionsDelegate;

    /// <summary>Each call adds a subscription, which one call of <see cref="UnregisterFromWyx"/> takes back.</summary>
    public static void RegisterToWyx() => WyxService.Implementation.OnUpdateEvent += ProcessWyxUpdate;

    public static void UnregisterFromWyx() => WyxService.Implementation.OnUpdateEvent -= ProcessWyxUpdate;

    /// <summary>For the transaction's next update, however it ends.</summary>
    public static void SkipDefaultSuccessBehaviourForTransaction(string? transactionId) => Add(TransactionsToSkipDefaultBehaviourSuccess, transactionId);

    /// <inheritdoc cref="SkipDefaultSuccessBehaviourForTransaction"/>
    public static void SkipDefaultFailureBehaviourForTransaction(string? transactionId) => Add(TransactionsToSkipDefaultBehaviourFailure, transactionId);

    public static void ProcessWyxUpdate(WyxUpdate update)
    {
        // A purchase that no transaction of these tables sells: nobody can wait for it.
        if (update.TransactionResult is not { Transaction.Name: var name } result) return;
        var skipsSuccess = TransactionsToSkipDefaultBehaviourSuccess.Remove(name);
        var skipsFailure = TransactionsToSkipDefaultBehaviourFailure.Remove(name);
        var (changes, context) = (update.Changes?.GetValues(), update.ContextData);
        if (result.Success)
        {
            EventDispatcher.GlobalInstance.Publish(SuccessEventId, name, changes, context);
            if (!skipsSuccess) actionsDelegate.ProcessRewards(update);
            return;
        }
        if (result.Error is InAppPurchaseTransactionError { Type: InAppPurchaseTransactionErrorType.Cancelled })
            EventDispatcher.GlobalInstance.Publish(CancelledEventId, name, changes, context);
        else
            EventDispatcher.GlobalInstance.Publish(FailEventId, name, changes, context, GetFailType(result.Error));
        if (!skipsFailure) actionsDelegate.ProcessFailedTransaction(update);
    }

    public static TransactionFailType GetFailType(ITransactionError? error) =>
        error is SoftPurchaseTransactionError { Type: SoftPurchaseTransactionErrorType.InsufficientFunds }
            ? TransactionFailType.INSUFFICIENT_FUNDS
            : TransactionFailType.ERROR;

    private static void Add(List<string> skipped, string? transactionId)
    {
        if (!string.IsNullOrEmpty(transactionId)) skipped.Add(transactionId);
    }
}
