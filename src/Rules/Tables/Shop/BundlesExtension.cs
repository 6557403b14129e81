/*
 * Adds an asset key to a bundle. The bundle name is both primary key and reference into Bundles,
 * so a bundle has at most one row here; GachaPack points to these rows rather than to Bundles.
 */
using Rules.Configuration;
using Rules.Wyx;

namespace Rules.Tables;

[TableSchema("BundlesExtension", typeof(BundlesExtensionEntity), "table_BundlesExtension", "1.0.2", DataSourceType.Legacy)]
public sealed class BundlesExtension : ReferencingTable<string, BundlesExtensionEntity>
{
    public override string GetPrimaryKey(BundlesExtensionEntity row) => row.BundleName;
}

/// <summary>The picture of a wallet bundle.</summary>
public sealed class BundlesExtensionEntity : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Bundle, Bundles, string>? bundlenameref_foreignKey;

    private string asset_key = null!;
    private string bundle_name = null!;

    public string AssetKey => asset_key;
    public string BundleName => bundle_name;

    public void PostProcessData(ITableProvider tables) => bundlenameref_foreignKey = new(tables, bundle_name);
}
