namespace Foundation.Economy;

/// <summary>Hands out the wallet's entities, by name or all of a kind. An unknown name gives null.</summary>
public interface IWyxDataModelEntityProvider
{
    IReadOnlyCollection<IProduct> Products { get; }
    IReadOnlyCollection<IBundle> Bundles { get; }
    IReadOnlyCollection<ITransaction> Transactions { get; }
    IReadOnlyCollection<IInAppPurchase> InAppPurchases { get; }
    IReadOnlyCollection<IProperty> Properties { get; }

    /// <summary>One value for each cost: the last of its rows.</summary>
    IReadOnlyCollection<IProductPropertyValue> ProductCosts { get; }

    IProductPropertyValue? GetProductCostValue(string costName);
    IProduct? GetProduct(string name);
    IBundle? GetBundle(string name);
    ITransaction? GetTransaction(string name);
    IInAppPurchase? GetInAppPurchase(string name);
    IProperty? GetProperty(string name);
    IProperty? GetAmountProperty();
}

/// <summary>The provider for code outside the container.</summary>
public static class WyxDataModelEntityProvider
{
    public static IWyxDataModelEntityProvider Implementation { get; set; } = null!;
}
