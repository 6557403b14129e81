/*
 * Describes store purchases by name, each with a type, a default bundle and a price tier.
 * PostProcessData links the last two to Bundles and InappPriceTiers. InappCosts refers to these
 * rows, which leads from a cost to the purchase and on to its price.
 */
using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.inapps", typeof(Inapp), "table_wyx.inapps", "0.6.0", DataSourceType.Legacy)]
public sealed class Inapps : ReferencingTable<string, Inapp>
{
    public override string GetPrimaryKey(Inapp row) => row.Name;
}

/// <summary>A store purchase, named as the store names it.</summary>
public sealed class Inapp : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Bundle, Bundles, string>? defaultbundleref_foreignKey;
    [ForeignKey] private ForeignKeyValue<InappPriceTier, InappPriceTiers, string>? inapppricetiernameref_foreignKey;

    private string default_bundle = null!;
    private string inapp_price_tier_name = null!;
    private string name = null!;
    private string type = null!;

    public string DefaultBundle => default_bundle;
    public string InappPriceTierName => inapp_price_tier_name;
    public string Name => name;

    /// <summary>"consumable", "non-consumable" or "subscription".</summary>
    public string Type => type;

    /// <summary>
    /// Follows the reference built in PostProcessData; before that call the field is null and this
    /// throws, as does the property below.
    /// </summary>
    public Bundle DefaultBundleRef => defaultbundleref_foreignKey!.Val;
    public InappPriceTier InappPriceTierNameRef => inapppricetiernameref_foreignKey!.Val;

    public void PostProcessData(ITableProvider tables)
    {
        defaultbundleref_foreignKey = new(tables, default_bundle);
        inapppricetiernameref_foreignKey = new(tables, inapp_price_tier_name);
    }
}
