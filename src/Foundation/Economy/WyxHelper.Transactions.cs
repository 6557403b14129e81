/*
 * Reads the amounts that bundles grant and transactions cost, turns a cost into the text of a
 * price, and compares it with the wallet. Overloads that take names look the entities up and hand
 * them to the overloads that take entities; an unknown bundle or transaction passes through those
 * as null and ends as null or 0. The check of what the player can pay runs from HasEnoughCurrency
 * through GetMissingProductInWalletForTransaction to InWallet, and
 * CheckIfEnoughCurrencyAndPerformTransaction makes it before it starts a transaction. The wallet
 * is only read here.
 */
using System.Globalization;
using Foundation.Config;

namespace Foundation.Economy;

/// <summary>What bundles grant and transactions cost.</summary>
public static partial class WyxHelper
{
    public static IReadOnlyCollection<IProductPropertyValue>? GetBundleProductAmounts(string bundleId) => GetBundleProductAmounts(GetBundle(bundleId));

    public static IReadOnlyCollection<IProductPropertyValue>? GetBundleProductAmounts(IBundle? bundle) =>
        bundle?.ProductPropertyValues.GetValues(null, Model.GetAmountProperty());

    public static long GetBundleProductAmount(string productId, string bundleId) => GetBundleProductAmount(GetProduct(productId), GetBundle(bundleId));

    /// <summary>
    /// 0 stands both for an unknown bundle and for one that does not grant the product, so a caller
    /// cannot tell the two apart by the result.
    /// </summary>
    public static long GetBundleProductAmount(IProduct? product, IBundle? bundle) =>
        GetProductValueFromPropertyCollection(product, GetBundleProductAmounts(bundle));

    public static IReadOnlyCollection<IProductPropertyValue>? GetTransactionBundleProductValuesForProperty(ITransaction? transaction, IProperty? property) =>
        transaction?.Bundle.ProductPropertyValues.GetValues(null, property);

    public static long GetTransactionBundleProductValueForProperty(string productId, string transactionId, string propertyId) =>
        GetTransactionBundleProductValueForProperty(GetProduct(productId), GetTransaction(transactionId), GetProperty(propertyId));

    public static long GetTransactionBundleProductValueForProperty(IProduct? product, ITransaction? transaction, IProperty? property) =>
        GetProductValueFromPropertyCollection(product, GetTransactionBundleProductValuesForProperty(transaction, property));

    public static IReadOnlyCollection<IProductPropertyValue>? GetTransactionCostProductAmounts(string transactionId) =>
        GetTransactionCostProductAmounts(GetTransaction(transactionId));

    /// <summary>
    /// A cost that is not paid in products fails the cast and gives null, which
    /// GetTransactionCostProductAmount turns into 0.
    /// </summary>
    public static IReadOnlyCollection<IProductPropertyValue>? GetTransactionCostProductAmounts(ITransaction? transaction) =>
        (transaction?.Cost as IProductCost)?.ProductPropertyValues.GetValues(null, Model.GetAmountProperty());

    public static long GetTransactionCostProductAmount(string productId, string transactionId) =>
        GetTransactionCostProductAmount(GetProduct(productId), GetTransaction(transactionId));

    public static long GetTransactionCostProductAmount(IProduct? product, ITransaction? transaction) =>
        GetProductValueFromPropertyCollection(product, GetTransactionCostProductAmounts(transaction));

    /// <summary>The first value of the transaction's cost for that property.</summary>
    public static long GetTransactionProperty(string transactionId, string propertyId) =>
        GetTransaction(transactionId)?.Cost is IProductCost cost && GetProperty(propertyId) is { } property
            ? cost.ProductPropertyValues.GetValues(null, property).FirstOrDefault()?.Value ?? 0
            : 0;

    /// <summary>
    /// A bundle without products passes for every type, because All holds on an empty sequence.
    /// </summary>
    public static bool IsTransactionOfSingleTypeOnly(ITransaction transaction, string type) =>
        transaction.Bundle.ProductPropertyValues.Products.All(p => p.Type == type);

    /// <summary>
    /// Names what the bundle grants, not what the cost takes; an unknown transaction gives an empty
    /// list.
    /// </summary>
    public static List<string> GetTransactionProductIds(string transactionId) =>
        [.. (GetTransaction(transactionId)?.Bundle.ProductPropertyValues.Products ?? []).Select(p => p.Name)];

    /// <summary>What a button shows: the amount of the first product that the wallet pays, or the store's price; the configured one in US dollars until the store knows it.</summary>
    public static string GetSinglePriceForTransaction(string transactionId)
    {
        switch (GetTransaction(transactionId)?.Cost)
        {
            // The guard lets this case match only once the store has a price text; until then the
            // same purchase falls to the next case.
            case IInAppPurchaseCost { InAppPurchase: { } purchase }
                when WyxService.Implementation is { } service && service.TryGetRealPriceStringForProduct(purchase.Name, out var real):
                return real;
            case IInAppPurchaseCost { InAppPurchase: { } purchase }:
                // Rounds to whole cents, with halves going to the even cent. Zeros at the end are
                // not kept: an amount of 2.50 becomes 250, then 2.5, and is written as "2.5"
                // before the dollar sign is added.
                var price = MathF.Round((float)purchase.GetAmount() * 100, MidpointRounding.ToEven) / 100;
                return LocalizationService.SetDecimalPoint(price.ToString(CultureInfo.InvariantCulture)) + "$";
            // Must stand before the next case, where First would throw on a cost without products.
            case IProductCost { ProductPropertyValues: { Products.Count: 0 } }:
                return "Price";
            case IProductCost cost:
                // A first product that has no amount in the cost gives an empty text.
                return cost.ProductPropertyValues.GetValue(cost.ProductPropertyValues.Products.First(), Model.GetAmountProperty())
                    ?.Value.ToString(CultureInfo.InvariantCulture) ?? "";
            default:
                return "";
        }
    }

    /// <summary>The first value of the cost, in its order, that the wallet does not cover; a price paid in a store always counts as covered.</summary>
    public static IProductPropertyValue? GetMissingProductInWalletForTransaction(ITransaction? transaction)
    {
        // Null means that nothing is missing. An unknown transaction also ends here, so
        // HasEnoughCurrency answers true for it.
        if (transaction?.Cost is not IProductCost cost) return null;
        // Each value is compared with the wallet's value for the same product and property. Having
        // exactly the price is enough: a cost of 100 against 100 in the wallet is not missing.
        return cost.ProductPropertyValues.GetValues().FirstOrDefault(v => InWallet(v) < v.Value);
    }

    public static bool HasEnoughCurrency(string transactionId, out string currencyProductId, out long currencyMissingAmount) =>
        HasEnoughCurrency(GetTransaction(transactionId), out currencyProductId, out currencyMissingAmount);

    /// <summary>
    /// Reports one shortfall even if several products fall short. With a cost of 100 and 30 in the
    /// wallet, the result is false with that product's name and 70; when all is covered, it is true
    /// with an empty name and 0.
    /// </summary>
    public static bool HasEnoughCurrency(ITransaction? transaction, out string currencyProductId, out long currencyMissingAmount)
    {
        var missing = GetMissingProductInWalletForTransaction(transaction);
        currencyProductId = missing?.Product.Name ?? "";
        currencyMissingAmount = missing is null ? 0 : missing.Value - InWallet(missing);
        return missing is null;
    }

    /// <summary>
    /// A product that the wallet has no entry for counts as 0, so its whole cost is missing.
    /// </summary>
    private static long InWallet(IProductPropertyValue value) => Wallet.Implementation.GetValue(value.Product, value.Property)?.Value ?? 0;
}
