/*
 * Lists the tiers of prize roads with the points and the reward transaction of each. A tier number
 * is unique only within its road, so the key joins both; road and transaction stay plain strings
 * without references.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("PrizeRoadTiers", typeof(PrizeRoadTier), "table_PrizeRoadTiers", "1.0.2", DataSourceType.Legacy)]
public sealed class PrizeRoadTiers : Table<PrizeRoadTiers.Key, PrizeRoadTier>
{
    public override Key GetPrimaryKey(PrizeRoadTier row) => new(row.PrizeRoadId, row.TierId);

    /// <summary>
    /// The tier_id entry must arrive as a boxed int: unboxing a long or a string throws instead of
    /// converting.
    /// </summary>
    public override Key ParsePrimaryKey(IReadOnlyDictionary<string, object?> keys) =>
        new((string)keys["prize_road_id"]!, (int)keys["tier_id"]!);

    public sealed class Key(string prizeRoadId, int tierId)
        : ComposedPrimaryKey<string, int>(prizeRoadId, tierId)
    {
        public string PrizeRoadId => Key1;
        public int TierId => Key2;
    }
}

/// <summary>A prize on a prize road.</summary>
public sealed class PrizeRoadTier
{
    private int needed_points;
    private string prize_road_id = null!;
    private string reward_transaction = null!;
    private int tier_id;

    /// <summary>Counted from the beginning of the road.</summary>
    public int NeededPoints => needed_points;

    public string PrizeRoadId => prize_road_id;
    public string RewardTransaction => reward_transaction;
    public int TierId => tier_id;
}
