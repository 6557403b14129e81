/*
 * Assigns products, each paired with a property, to loot groups. The three names together form the
 * key, so a product can recur in one group under another property, and in several groups.
 * PostProcessData links the names to GachaLootGroups, Products and Properties.
 */
using Rules.Configuration;
using Rules.Wyx;

namespace Rules.Tables;

[TableSchema("GachaItemLootGroups", typeof(GachaItemLootGroup), "table_GachaItemLootGroups", "1.0.2", DataSourceType.Legacy)]
public sealed class GachaItemLootGroups : ReferencingTable<GachaItemLootGroups.Key, GachaItemLootGroup>
{
    public override Key GetPrimaryKey(GachaItemLootGroup row) => new(row.Id, row.ProductName, row.PropertyName);

    public override Key ParsePrimaryKey(IReadOnlyDictionary<string, object?> keys) =>
        new((string)keys["id"]!, (string)keys["product_name"]!, (string)keys["property_name"]!);

    /// <summary>
    /// The order of the parts matters: with three strings, a swapped pair still compiles but builds
    /// another key, so id, product, property must be kept here and in both methods that create
    /// keys.
    /// </summary>
    public sealed class Key(string id, string productName, string propertyName)
        : ComposedPrimaryKey<string, string, string>(id, productName, propertyName)
    {
        public string Id => Key1;
        public string ProductName => Key2;
        public string PropertyName => Key3;
    }
}

/// <summary>A product that belongs to a loot group.</summary>
public sealed class GachaItemLootGroup : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<GachaLootGroup, GachaLootGroups, string>? idref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Product, Products, string>? productnameref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Propertie, Properties, string>? propertynameref_foreignKey;

    private string id = null!;
    private string product_name = null!;
    private string property_name = null!;

    public string Id => id;
    public string ProductName => product_name;
    public string PropertyName => property_name;

    /// <summary>
    /// Reads the string fields, so it has to run after they are filled.
    /// </summary>
    public void PostProcessData(ITableProvider tables)
    {
        idref_foreignKey = new(tables, id);
        productnameref_foreignKey = new(tables, product_name);
        propertynameref_foreignKey = new(tables, property_name);
    }
}
