/*
 * Presents the two kinds of cost: products paid out of the wallet, and an in-app purchase.
 * ConfigurationTransaction.FindCost picks the class by the table in which the cost's name occurs;
 * the class then reads its details from that same table on first use.
 */
using Foundation.Config;
using Rules.Wyx;

namespace Foundation.Economy;

public sealed class ConfigurationProductCost(Cost row) : ConfigurationBaseEntity, IProductCost
{
    private IProductPropertyContainer<IProductPropertyValue>? values;

    public override string Name => row.Name;

    public IProductPropertyContainer<IProductPropertyValue> ProductPropertyValues => values ??= ConfiguredValues.Collect(
        ConfigurationService.Get<ProductsCosts>().Values.Where(p => p.CostName == Name),
        p => (p.ProductNameRef, p.PropertyNameRef, p.Value));
}

/// <summary>Stands in when a transaction costs nothing.</summary>
public sealed class ConfigurationEmptyProductCost : ConfigurationBaseEntity, IProductCost
{
    public override string Name => "";
    public IProductPropertyContainer<IProductPropertyValue> ProductPropertyValues { get; } = new DefaultProductPropertyContainer<IProductPropertyValue>();
}

public sealed class ConfigurationInAppPurchaseCost(Cost row) : ConfigurationBaseEntity, IInAppPurchaseCost
{
    private IInAppPurchase? purchase;

    public override string Name => row.Name;

    /// <summary>
    /// A name without a row gives null, and null is not kept, so the next call looks in the table
    /// again.
    /// </summary>
    public IInAppPurchase? InAppPurchase => purchase ??=
        ConfigurationService.Get<InappCosts>().TryGetValue(Name, out var cost) ? new ConfigurationInAppPurchase(cost.InappNameRef) : null;
}
