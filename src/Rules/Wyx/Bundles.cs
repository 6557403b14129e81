/*
 * Holds bundle names alone; BundleProducts lists the values behind a name, and Inapps, Settings
 * and Transactions refer to it.
 */
using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.bundles", typeof(Bundle), "table_wyx.bundles", "0.6.0", DataSourceType.Legacy)]
public sealed class Bundles : Table<string, Bundle>
{
    public override string GetPrimaryKey(Bundle row) => row.Name;
}

/// <summary>Something that is granted together.</summary>
public sealed class Bundle
{
    private string name = null!;

    public string Name => name;
}
