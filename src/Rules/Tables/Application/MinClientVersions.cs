using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("MinClientVersions", typeof(MinClientVersion), "table_MinClientVersions", "1.0.2", DataSourceType.Legacy)]
public sealed class MinClientVersions : Table<string, MinClientVersion>
{
    public override string GetPrimaryKey(MinClientVersion row) => row.Platform;
}

/// <summary>The versions of the game that may still play.</summary>
public sealed class MinClientVersion
{
    private string incentivized_version = null!;
    private string platform = null!;
    private string version = null!;

    /// <summary>Below it players are asked to update.</summary>
    public string IncentivizedVersion => incentivized_version;

    public string Platform => platform;

    /// <summary>Below it players must update.</summary>
    public string Version => version;
}
