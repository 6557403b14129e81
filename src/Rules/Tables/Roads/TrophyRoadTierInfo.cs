/*
 * Lists trophy road tiers by their string id, which is all a row exposes; how a tier looks is kept
 * in TrophyRoadTierCustomization.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("TrophyRoadTierInfo", typeof(TrophyRoadTierInfoEntity), "table_TrophyRoadTierInfo", "1.0.2", DataSourceType.Legacy)]
public sealed class TrophyRoadTierInfo : Table<string, TrophyRoadTierInfoEntity>
{
    public override string GetPrimaryKey(TrophyRoadTierInfoEntity row) => row.TierId;
}

/// <summary>A tier of the trophy road.</summary>
public sealed class TrophyRoadTierInfoEntity
{
    private string tier_id = null!;

    public string TierId => tier_id;
}
