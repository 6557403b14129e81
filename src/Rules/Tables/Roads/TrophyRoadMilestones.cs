using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("TrophyRoadMilestones", typeof(TrophyRoadMilestone), "table_TrophyRoadMilestones", "1.0.2", DataSourceType.Legacy)]
public sealed class TrophyRoadMilestones : Table<int, TrophyRoadMilestone>
{
    public override int GetPrimaryKey(TrophyRoadMilestone row) => row.Id;
}

/// <summary>A stadium or a reward on the trophy road.</summary>
public sealed class TrophyRoadMilestone
{
    private int id;
    private int points;
    [OptionalValue] private string? reward_transaction;
    private string tier = null!;
    private string type = null!;

    public int Id => id;
    public int Points => points;
    public string? RewardTransaction => reward_transaction;
    public string Tier => tier;

    /// <summary>"tier" opens a stadium, anything else is a reward.</summary>
    public string Type => type;
}
