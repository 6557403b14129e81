/*
 * Lists the property names that BundleProducts, ProductsCosts and GachaItemLootGroups pair with a
 * product; a row has no other column.
 */
using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.properties", typeof(Propertie), "table_wyx.properties", "0.6.0", DataSourceType.Legacy)]
public sealed class Properties : Table<string, Propertie>
{
    public override string GetPrimaryKey(Propertie row) => row.Name;
}

/// <summary>A kind of value that products have.</summary>
public sealed class Propertie
{
    private string name = null!;

    public string Name => name;
}
