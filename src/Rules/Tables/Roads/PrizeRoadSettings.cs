using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("PrizeRoadSettings", typeof(PrizeRoadSetting), "table_PrizeRoadSettings", "1.0.2", DataSourceType.Legacy)]
public sealed class PrizeRoadSettings : Table<string, PrizeRoadSetting>
{
    public override string GetPrimaryKey(PrizeRoadSetting row) => row.PrizeRoadId;
}

/// <summary>A road of prizes that points are collected for.</summary>
public sealed class PrizeRoadSetting
{
    private string prize_road_id = null!;
    private bool reset_on_claim;

    public string PrizeRoadId => prize_road_id;

    /// <summary>Whether the road begins again once its last prize is claimed.</summary>
    public bool ResetOnClaim => reset_on_claim;
}
