/*
 * Ties loot groups to products for boot packs. A row is keyed by its id together with its product,
 * so one id can appear with several products but only once with the same one. PostProcessData then
 * turns both strings into references to GachaLootGroups and Products.
 */
using Rules.Configuration;
using Rules.Wyx;

namespace Rules.Tables;

[TableSchema("GachaBootPackRewards", typeof(GachaBootPackReward), "table_GachaBootPackRewards", "1.0.2", DataSourceType.Legacy)]
public sealed class GachaBootPackRewards : ReferencingTable<GachaBootPackRewards.Key, GachaBootPackReward>
{
    public override Key GetPrimaryKey(GachaBootPackReward row) => new(row.Id, row.Product);

    /// <summary>
    /// A missing "id" or "product" entry fails here, and so does a value that isn't a string,
    /// because the cast doesn't convert.
    /// </summary>
    public override Key ParsePrimaryKey(IReadOnlyDictionary<string, object?> keys) =>
        new((string)keys["id"]!, (string)keys["product"]!);

    public sealed class Key(string id, string product)
        : ComposedPrimaryKey<string, string>(id, product)
    {
        public string Id => Key1;
        public string Product => Key2;
    }
}

/// <summary>A product that boot packs may hold.</summary>
public sealed class GachaBootPackReward : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<GachaLootGroup, GachaLootGroups, string>? idref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Product, Products, string>? productref_foreignKey;

    private string id = null!;
    private string product = null!;

    public string Id => id;
    public string Product => product;

    public void PostProcessData(ITableProvider tables)
    {
        idref_foreignKey = new(tables, id);
        productref_foreignKey = new(tables, product);
    }
}
