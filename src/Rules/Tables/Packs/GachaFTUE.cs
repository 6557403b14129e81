/*
 * Holds a set of product names, one row per name. The id serves as primary key and, once
 * PostProcessData has run, as a reference into Products, so a product can be listed only once.
 */
using Rules.Configuration;
using Rules.Wyx;

namespace Rules.Tables;

[TableSchema("GachaFTUE", typeof(GachaFTUEEntity), "table_GachaFTUE", "1.0.2", DataSourceType.Legacy)]
public sealed class GachaFTUE : ReferencingTable<string, GachaFTUEEntity>
{
    public override string GetPrimaryKey(GachaFTUEEntity row) => row.Id;
}

/// <summary>A footballer in a new player's first pack.</summary>
public sealed class GachaFTUEEntity : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Product, Products, string>? idref_foreignKey;

    private string id = null!;

    public string Id => id;

    public void PostProcessData(ITableProvider tables) => idref_foreignKey = new(tables, id);
}
