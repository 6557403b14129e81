using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.costs", typeof(Cost), "table_wyx.costs", "0.6.0", DataSourceType.Legacy)]
public sealed class Costs : Table<string, Cost>
{
    public override string GetPrimaryKey(Cost row) => row.Name;
}

/// <summary>A price: an InappCost or ProductsCosts say which.</summary>
public sealed class Cost
{
    private string name = null!;

    public string Name => name;
}
