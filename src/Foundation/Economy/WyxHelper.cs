/*
 * Looks up products, properties, transactions and bundles by name in the data model, and reads or
 * filters their values in the wallet. Methods that take a name resolve it first and pass the
 * entity on, so the null of a failed lookup becomes 0, false or a left-out element further down.
 * Model and wallet are fetched from their Implementation at each call, and no result is cached
 * here.
 */
namespace Foundation.Economy;

/// <summary>Answers questions about products, bundles, costs and wallet contents by name. What does not exist counts as none or 0.</summary>
public static partial class WyxHelper
{
    private static IWyxDataModelEntityProvider Model => WyxDataModelEntityProvider.Implementation;

    public static IProduct? GetProduct(string productId) => Model.GetProduct(productId);

    public static IProperty? GetProperty(string propertyId) => Model.GetProperty(propertyId);

    public static ITransaction? GetTransaction(string transactionId) => Model.GetTransaction(transactionId);

    public static IBundle? GetBundle(string bundleId) => Model.GetBundle(bundleId);

    /// <summary>
    /// Unknown names are dropped, so the result can be shorter than the input and its positions
    /// need not match; the order of the found ones stays.
    /// </summary>
    public static ITransaction[] GetTransactions(string[] transactionIds) => [.. transactionIds.Select(GetTransaction).OfType<ITransaction>()];

    public static IProduct[] GetProductsOfType(string type) => [.. Model.Products.Where(p => p.Type == type)];

    public static List<IProductPropertyValue> GetProductPropertyValuesInWalletForType(string type) =>
        FilterProductPropertyValuesInCollectionForType(Wallet.Implementation.GetValues(), type);

    /// <summary>
    /// Entries with a value of 0 or less are left out, so a product that is used up does not appear
    /// although the collection still lists it.
    /// </summary>
    public static List<IProductPropertyValue> FilterProductPropertyValuesInCollectionForType(IEnumerable<IProductPropertyValue> values, string type) =>
        [.. values.Where(v => v.Product.Type == type && v.Value > 0)];

    /// <summary>Each product's name as often as its value says.</summary>
    public static List<string> GetProductIdsForTypeFromProductPropertyValues(IEnumerable<IProductPropertyValue> values, string type) =>
        [.. values.Where(v => v.Product.Type == type && v.Value > 0).SelectMany(v => Enumerable.Repeat(v.Product.Name, checked((int)v.Value)))];

    /// <summary>
    /// Reads whichever property is named, while GetProductAmountInWallet reads the amount only.
    /// </summary>
    public static long GetProductPropertyValueInWallet(string productId, string propertyId) =>
        Wallet.Implementation.GetValue(GetProduct(productId), GetProperty(propertyId))?.Value ?? 0;

    public static long GetProductAmountInWallet(string productId) => GetProductAmountInWallet(GetProduct(productId));

    public static long GetProductAmountInWallet(IProduct? product) => Wallet.Implementation.GetAmountValue(product)?.Value ?? 0;

    public static bool HasProduct(string productId) => HasProduct(GetProduct(productId));

    /// <summary>
    /// The null check answers false for an unknown product before the wallet is asked.
    /// </summary>
    public static bool HasProduct(IProduct? product) => product is not null && GetProductAmountInWallet(product) > 0;

    /// <summary>The value of the first entry for a product of that name.</summary>
    public static long GetProductValueFromPropertyCollection(IProduct? product, IEnumerable<IProductPropertyValue>? values) =>
        values?.FirstOrDefault(v => v.Product.Name == product?.Name)?.Value ?? 0;
}
