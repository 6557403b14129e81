/*
 * Names the bundles that wallets are set up with, one row per setting name. Both bundle columns
 * refer to Bundles, and PostProcessData builds a separate reference for each.
 */
using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.settings", typeof(Setting), "table_wyx.settings", "0.6.0", DataSourceType.Legacy)]
public sealed class Settings : ReferencingTable<string, Setting>
{
    public override string GetPrimaryKey(Setting row) => row.Name;
}

/// <summary>What wallets begin with.</summary>
public sealed class Setting : IReferencingEntity
{
    /// <summary>
    /// The two references have the same type, so the compiler won't notice if ensure_wallet and
    /// starting_wallet are mixed up.
    /// </summary>
    [ForeignKey] private ForeignKeyValue<Bundle, Bundles, string>? ensurewalletref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Bundle, Bundles, string>? startingwalletref_foreignKey;

    private string ensure_wallet = null!;
    private string name = null!;
    private string starting_wallet = null!;

    /// <summary>Values that are added with 0 wherever they are missing.</summary>
    public string EnsureWallet => ensure_wallet;

    public string Name => name;
    public string StartingWallet => starting_wallet;

    /// <summary>
    /// Throws until PostProcessData has set the reference, like the property below.
    /// </summary>
    public Bundle EnsureWalletRef => ensurewalletref_foreignKey!.Val;
    public Bundle StartingWalletRef => startingwalletref_foreignKey!.Val;

    public void PostProcessData(ITableProvider tables)
    {
        ensurewalletref_foreignKey = new(tables, ensure_wallet);
        startingwalletref_foreignKey = new(tables, starting_wallet);
    }
}
