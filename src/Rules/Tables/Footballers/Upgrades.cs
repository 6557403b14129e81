/*
 * Finds the transaction for an upgrade by product and level together, so one product has a row for
 * each level. GetPrimaryKey and ParsePrimaryKey must build the same pair in the same order. A row
 * names its product and transaction as text, and PostProcessData turns both names into references.
 */
using Rules.Configuration;
using Rules.Wyx;

namespace Rules.Tables;

[TableSchema("Upgrades", typeof(Upgrade), "table_Upgrades", "1.0.2", DataSourceType.Legacy)]
public sealed class Upgrades : ReferencingTable<Upgrades.Key, Upgrade>
{
    public override Key GetPrimaryKey(Upgrade row) => new(row.ProductName, row.UpgradeLevel);

    /// <summary>
    /// Both columns must be there under these names, the level as a boxed int, or the cast fails.
    /// </summary>
    public override Key ParsePrimaryKey(IReadOnlyDictionary<string, object?> keys) =>
        new((string)keys["product_name"]!, (int)keys["upgrade_level"]!);

    public sealed class Key(string productName, int upgradeLevel)
        : ComposedPrimaryKey<string, int>(productName, upgradeLevel)
    {
        public string ProductName => Key1;
        public int UpgradeLevel => Key2;
    }
}

/// <summary>A transaction that upgrades a footballer.</summary>
public sealed class Upgrade : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Product, Products, string>? productnameref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Transaction, Transactions, string>? transactionref_foreignKey;

    private string product_name = null!;
    private string transaction = null!;
    private int upgrade_level;

    public string ProductName => product_name;
    public string Transaction => transaction;
    public int UpgradeLevel => upgrade_level;

    /// <summary>
    /// Needs both names filled in first, since each reference is made from the name as it is now.
    /// </summary>
    public void PostProcessData(ITableProvider tables)
    {
        productnameref_foreignKey = new(tables, product_name);
        transactionref_foreignKey = new(tables, transaction);
    }
}
