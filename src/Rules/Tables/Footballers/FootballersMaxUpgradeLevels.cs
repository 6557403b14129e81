/*
 * Tells how far each footballer can be upgraded, keyed by the name of his product and not by his
 * footballer id. PostProcessData ties that name to the Products table.
 */
using Rules.Configuration;
using Rules.Wyx;

namespace Rules.Tables;

[TableSchema("footballersMaxUpgradeLevels", typeof(FootballersMaxUpgradeLevel), "table_footballersMaxUpgradeLevels", "1.0.2", DataSourceType.Legacy)]
public sealed class FootballersMaxUpgradeLevels : ReferencingTable<string, FootballersMaxUpgradeLevel>
{
    public override string GetPrimaryKey(FootballersMaxUpgradeLevel row) => row.ProductName;
}

/// <summary>The highest level of a footballer.</summary>
public sealed class FootballersMaxUpgradeLevel : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Product, Products, string>? productnameref_foreignKey;

    private int max_upgrade_level;
    private string product_name = null!;

    public int MaxUpgradeLevel => max_upgrade_level;
    public string ProductName => product_name;

    /// <summary>
    /// Reads product_name, so the field must be filled before this runs.
    /// </summary>
    public void PostProcessData(ITableProvider tables) => productnameref_foreignKey = new(tables, product_name);
}
