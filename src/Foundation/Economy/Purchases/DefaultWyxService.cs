using Engine;
using static Foundation.Economy.GeneralTransactionErrorType;

namespace Foundation.Economy;

public sealed class DefaultWyxService(IWyxServiceBackend serviceBackend) : IWyxService
{
    public event OnUpdateEventHandler? OnUpdateEvent;

    public bool CanPerformTransaction(ITransaction transaction, out ITransactionError? error) =>
        serviceBackend.CanPerformTransaction(transaction, out error);

    public bool HasTransactionReachedLimit(ITransaction? transaction, out ITransactionError? error)
    {
        error = transaction is null ? new GeneralTransactionError(InvalidTransaction) : null;
        return transaction is not null && serviceBackend.HasTransactionReachedLimit(transaction);
    }

    public async Task<WyxUpdate> StartTransaction(ITransaction? transaction, AssociatedData? associatedData)
    {
        if (transaction is null) return Fail(new GeneralTransactionError(InvalidTransaction));
        if (!CanPerformTransaction(transaction, out var error)) return Fail(error);
        if (transaction.Cost is not IProductCost) return Fail(transaction.Cost is IInAppPurchaseCost ? new GeneralTransactionError(InvalidSetup) : null);

        var update = await serviceBackend.ProcessSoftPurchaseTransaction(transaction, associatedData);
        OnUpdateEvent.RaiseGuarded(this, handler => handler(update));
        CurrencyUpdater.Announce();
        return update;

        WyxUpdate Fail(ITransactionError? reason) => new(new TransactionResult(transaction, false, reason), associatedData);
    }
}
