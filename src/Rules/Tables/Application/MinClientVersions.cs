using System.Globalization;
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("MinClientVersions", typeof(MinClientVersion), "table_MinClientVersions", "1.0.2", DataSourceType.Legacy)]
public sealed class MinClientVersions : Table<string, MinClientVersion>
{
    /// <summary>The row that holds on every platform.</summary>
    public const string Platform = "ANDROID";

    public override string GetPrimaryKey(MinClientVersion row) => row.Platform;

    /// <summary>Compares number by number as far as the local version goes; numbers that the target lacks count as 0.</summary>
    public static bool IsVersionLower(string localVersion, string targetVersion)
    {
        var target = targetVersion.Split('.');
        foreach (var (i, part) in localVersion.Split('.').Index())
        {
            var (local, other) = (Number(part), i < target.Length ? Number(target[i]) : 0);
            if (local != other) return local < other;
        }
        return false;
    }

    private static int Number(string part) => int.Parse(part, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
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
