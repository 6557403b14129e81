/*
 * Gives the colours, background, icon and name used for a trophy road tier, one row per tier id,
 * so a tier has at most one look. The values are handed out as plain strings, so a caller that
 * needs a colour has to parse it, and the tier id is a plain key with no reference built from it.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("TrophyRoadTierCustomization", typeof(TrophyRoadTierCustomizationEntity), "table_TrophyRoadTierCustomization", "1.0.2", DataSourceType.Legacy)]
public sealed class TrophyRoadTierCustomization : Table<string, TrophyRoadTierCustomizationEntity>
{
    public override string GetPrimaryKey(TrophyRoadTierCustomizationEntity row) => row.TierId;
}

/// <summary>How a stadium looks on the trophy road.</summary>
public sealed class TrophyRoadTierCustomizationEntity
{
    private string reward_additive_hex = null!;
    private string reward_background_hex = null!;
    private string reward_dark_hex = null!;
    private string stadium_background = null!;
    private string stadium_icon_name = null!;
    private string stadium_name = null!;
    private string tier_id = null!;

    public string RewardAdditiveHex => reward_additive_hex;
    public string RewardBackgroundHex => reward_background_hex;
    public string RewardDarkHex => reward_dark_hex;
    public string StadiumBackground => stadium_background;
    public string StadiumIconName => stadium_icon_name;
    public string StadiumName => stadium_name;
    public string TierId => tier_id;
}
