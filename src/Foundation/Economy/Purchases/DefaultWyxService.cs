/*
 * Carries out transactions and reports each result as a WyxUpdate. StartTransaction checks the
 * transaction with the backend, then chooses by its cost: store purchases go to BuyInStore,
 * product costs to the backend. Results of the backend pass through Raise, which informs listeners
 * before the caller goes on, while refusals made here are only returned. The constructor ties the
 * store service's events to the handlers, and Dispose unties them.
 */
using Engine;
using Foundation.Core;
using static Foundation.Economy.GeneralTransactionErrorType;

namespace Foundation.Economy;

public sealed partial class DefaultWyxService : IWyxService, IDisposable
{
    private readonly IWyxDataModelEntityProvider? entityProvider;
    private readonly IWyxServiceBackend? serviceBackend;
    private readonly IInAppPurchasesService? inAppPurchasesService;
    private readonly IUserService? userService;

    /// <summary>Whatever needs a service that is null fails with <see cref="InvalidSetup"/>.</summary>
    public DefaultWyxService(
        IWyxDataModelEntityProvider? entityProvider, IWyxServiceBackend? serviceBackend, IInAppPurchasesService? inAppPurchasesService, IUserService? userService)
    {
        (this.entityProvider, this.serviceBackend, this.inAppPurchasesService, this.userService) = (entityProvider, serviceBackend, inAppPurchasesService, userService);
        if (inAppPurchasesService is null) return;
        inAppPurchasesService.OnPurchaseComplete += OnPurchaseComplete;
        inAppPurchasesService.OnPurchaseRestored += OnPurchaseComplete;
        inAppPurchasesService.OnPurchaseFailed += OnPurchaseFailed;
        inAppPurchasesService.OnPurchaseCancelled += OnPurchaseCancelled;
        // A subscriber makes the store service wait for a verdict, so this is done only for a
        // backend that gives one; with no subscriber at all, purchases count as validated at once.
        if (serviceBackend?.ProcessesInAppPurchaseTransactions == true) inAppPurchasesService.OnExternalProcessingRequest += OnExternalProcessingRequest;
    }

    public event OnUpdateEventHandler? OnUpdateEvent;

    public void Dispose()
    {
        if (inAppPurchasesService is null) return;
        inAppPurchasesService.OnPurchaseComplete -= OnPurchaseComplete;
        inAppPurchasesService.OnPurchaseRestored -= OnPurchaseComplete;
        inAppPurchasesService.OnPurchaseFailed -= OnPurchaseFailed;
        inAppPurchasesService.OnPurchaseCancelled -= OnPurchaseCancelled;
        // Removing a handler that was never added does nothing, so the constructor's condition
        // isn't repeated.
        inAppPurchasesService.OnExternalProcessingRequest -= OnExternalProcessingRequest;
    }

    public bool CanPerformTransaction(ITransaction transaction, out ITransactionError? error)
    {
        // Set first because a null backend skips the call and leaves this error standing; a
        // backend overwrites it.
        error = new GeneralTransactionError(InvalidSetup);
        return serviceBackend?.CanPerformTransaction(transaction, out error) == true;
    }

    public bool HasTransactionReachedLimit(ITransaction? transaction, out ITransactionError? error)
    {
        error = null;
        if (serviceBackend is not null && transaction is not null) return serviceBackend.HasTransactionReachedLimit(transaction);
        // With this error, false means that nothing could be checked, not that the limit is still
        // open, so a caller must look at both.
        error = new GeneralTransactionError(serviceBackend is null ? InvalidSetup : InvalidTransaction);
        return false;
    }

    public async Task<WyxUpdate> StartTransaction(ITransaction? transaction, AssociatedData? associatedData)
    {
        if (transaction is null) return Fail(null, associatedData, new GeneralTransactionError(InvalidTransaction));
        if (!CanPerformTransaction(transaction, out var error)) return Fail(transaction, associatedData, error);
        // The order matters: a store cost that lacks a purchase or a store service falls to the
        // second case, anything else that isn't a product cost to the third, which gives no
        // reason, and product costs go on below.
        switch (transaction.Cost)
        {
            case IInAppPurchaseCost { InAppPurchase: { } purchase } when inAppPurchasesService is not null:
                return await BuyInStore(transaction, purchase, inAppPurchasesService, associatedData);
            case IInAppPurchaseCost: return Fail(transaction, associatedData, new GeneralTransactionError(InvalidSetup));
            case not IProductCost: return Fail(transaction, associatedData, null);
        }
        // The backend can't be null here, as CanPerformTransaction returns false without one.
        var update = await serviceBackend!.ProcessSoftPurchaseTransaction(transaction, associatedData);
        Raise(update);
        return update;
    }

    private static WyxUpdate Fail(ITransaction? transaction, AssociatedData? associatedData, ITransactionError? reason) =>
        new(new TransactionResult(transaction, false, reason), associatedData);

    private void Raise(WyxUpdate update)
    {
        OnUpdateEvent.RaiseGuarded(this, handler => handler(update));
        CurrencyUpdater.Announce();
    }
}
