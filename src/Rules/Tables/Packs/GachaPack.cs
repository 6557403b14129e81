/*
 * Describes packs by id: the title, the bundle, the loot group and an optional transaction.
 * PostProcessData links the bundle to BundlesExtension, not to Bundles directly, and the loot
 * group to GachaLootGroups. GachaPackItemRules refers back to these rows by id.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("GachaPack", typeof(GachaPackEntity), "table_GachaPack", "1.0.2", DataSourceType.Legacy)]
public sealed class GachaPack : ReferencingTable<string, GachaPackEntity>
{
    public override string GetPrimaryKey(GachaPackEntity row) => row.Id;
}

/// <summary>A pack of cards.</summary>
public sealed class GachaPackEntity : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<BundlesExtensionEntity, BundlesExtension, string>? bundlenameref_foreignKey;
    [ForeignKey] private ForeignKeyValue<GachaLootGroup, GachaLootGroups, string>? lootgroupref_foreignKey;

    private string bundle_name = null!;
    private string id = null!;
    private string loot_group = null!;
    private string title = null!;
    /// <summary>
    /// May be null, so check it before looking up a transaction; unlike the bundle and the loot
    /// group, it stays a plain string with no reference built for it.
    /// </summary>
    [OptionalValue] private string? transaction_id;

    public string BundleName => bundle_name;

    /// <summary>The wallet product that is the unopened pack.</summary>
    public string Id => id;

    public string LootGroup => loot_group;
    public string Title => title;

    /// <summary>What buys it in the shop, if anything does.</summary>
    public string? TransactionId => transaction_id;

    public void PostProcessData(ITableProvider tables)
    {
        bundlenameref_foreignKey = new(tables, bundle_name);
        lootgroupref_foreignKey = new(tables, loot_group);
    }
}
