/*
 * Presents a transaction row, with its bundle and cost made as entities on first use and then
 * kept. Where the row names no bundle or no cost, an empty one takes its place, so callers need no
 * null check.
 */
using Foundation.Config;
using Rules.Wyx;

namespace Foundation.Economy;

public sealed class ConfigurationTransaction(Transaction row) : ConfigurationBaseEntity, ITransaction
{
    private IBundle? bundle;
    private ICost? cost;

    public override string Name => row.Name;
    public string? AnalyticsTag => row.AnalyticsTag;
    public string? ConditionExpression => row.ConditionExpression;
    public string? BundleOverrideExpression => row.BundleOverrideExpression;
    public string? CostOverrideExpression => row.CostOverrideExpression;
    public int? ClaimsLimit => row.ClaimsLimit;

    public IBundle Bundle => bundle ??=
        string.IsNullOrEmpty(row.BundleName) ? new ConfigurationEmptyBundle() : new ConfigurationBundle(row.BundleNameRef);

    public ICost Cost => cost ??= FindCost();

    /// <summary>
    /// The in-app purchase table is asked first, so a name that stands in both tables means a store
    /// purchase. A name found in neither gives the empty cost.
    /// </summary>
    private ICost FindCost()
    {
        if (string.IsNullOrEmpty(row.CostName)) return new ConfigurationEmptyProductCost();
        if (ConfigurationService.Get<InappCosts>().ContainsKey(row.CostName)) return new ConfigurationInAppPurchaseCost(row.CostNameRef);
        return ConfigurationService.Get<ProductsCosts>().Values.Any(c => c.CostName == row.CostName)
            ? new ConfigurationProductCost(row.CostNameRef)
            : new ConfigurationEmptyProductCost();
    }
}
