/*
 * Defines the products that bundles, costs and loot tables refer to by name. Rows refer to nothing
 * themselves; quantities are kept in BundleProducts and ProductsCosts.
 */
using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.products", typeof(Product), "table_wyx.products", "0.6.0", DataSourceType.Legacy)]
public sealed class Products : Table<string, Product>
{
    public override string GetPrimaryKey(Product row) => row.Name;
}

/// <summary>Something that a wallet holds values of.</summary>
public sealed class Product
{
    private string analytics_tag = null!;
    /// <summary>
    /// The one column here that may be null, so callers must handle its absence.
    /// </summary>
    [OptionalValue] private string? external_product_identifier;
    private string name = null!;
    private string type = null!;
    private int value_in_units;

    public string AnalyticsTag => analytics_tag;
    public string? ExternalProductIdentifier => external_product_identifier;
    public string Name => name;
    public string Type => type;
    public int ValueInUnits => value_in_units;
}
