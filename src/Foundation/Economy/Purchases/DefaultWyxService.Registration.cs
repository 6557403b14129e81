/*
 * Registers with the store the products that transactions cost, leaving out those already
 * registered. RegisterInAppSkus collects and checks them, and Register sorts them by type for the
 * store; BuyInStore uses Register too, for a single product. A successful answer of the store is
 * kept in registerResult, while failures and runs with nothing to register are not, so a later
 * call tries again.
 */
namespace Foundation.Economy;

// The store must know a product before it sells it.
public sealed partial class DefaultWyxService
{
    private RegisterResult? registerResult;

    public bool IsRegisteringInAppSkus { get; private set; }

    public async Task<RegisterResult> RegisterInAppSkus(IEnumerable<ITransaction>? transactions)
    {
        if (inAppPurchasesService is null) return new RegisterResult("In-App purchases service not available");
        transactions ??= entityProvider?.Transactions;
        if (transactions is null) return new RegisterResult("Entity provider not available");
        // Once the store has answered successfully, later calls get that answer, whichever
        // transactions they name.
        if (registerResult is not null) return registerResult;
        if (IsRegisteringInAppSkus) return new RegisterResult("Skus are being registered.");
        // No await lies between the check and this line, so calls on one thread can't both pass;
        // finally clears the flag on each way out.
        IsRegisteringInAppSkus = true;
        try
        {
            IInAppPurchase[] unknown = [.. transactions
                .Select(transaction => (transaction.Cost as IInAppPurchaseCost)?.InAppPurchase).OfType<IInAppPurchase>()
                .Where(purchase => !inAppPurchasesService.IsProductRegistered(purchase.Name))];
            // One product without a type refuses the whole batch, for Register would put it into
            // none of its lists.
            if (Array.Find(unknown, purchase => purchase.Type == InAppPurchaseType.Unknown) is { } odd)
                return new RegisterResult($"Invalid in-app purchase type for id {odd.Name}, cannot perform registration");
            if (unknown.Length == 0) return new RegisterResult([], [], []);
            var answer = await Register(inAppPurchasesService, unknown);
            if (!answer.Success) return new RegisterResult("Error registering in-app purchase ids");
            return registerResult = new RegisterResult(answer.ConsumableProductIds, answer.NonConsumableProductIds, answer.SubscriptionProductIds);
        }
        finally
        {
            IsRegisteringInAppSkus = false;
        }
    }

    private static Task<RegisterOperationResult> Register(IInAppPurchasesService store, IInAppPurchase[] purchases)
    {
        return store.RegisterProducts(Of(InAppPurchaseType.Consumable), Of(InAppPurchaseType.NonConsumable), Of(InAppPurchaseType.Subscription));

        // Null, not an empty array, for a type with no products: a single consumable a gives [a],
        // null, null.
        string[]? Of(InAppPurchaseType type) => purchases.Where(purchase => purchase.Type == type).Select(purchase => purchase.Name).ToArray() is { Length: > 0 } ids ? ids : null;
    }
}
