/*
 * Fills the tables of the prize road and of the player's levels, and has the wallet write the
 * transactions that both refer to. Rows name their rewards by text only: a prize in the list
 * becomes "prize_" plus its name, so a new kind of prize also needs a transaction of that name.
 */
namespace Numbers.Tables;

/// <summary>The prize road and the player's levels.</summary>
public static class RoadTables
{
    private const string PrizeRoadId = "reward_progression";
    private const int FirstLevel = 100, MorePerLevel = 40, PlayerLevels = 80;

    /// <summary>The points from one prize to the next, and the prize. After the last the road begins again.</summary>
    private static readonly (int Points, string Prize)[] PrizeRoad =
    [
        (30, "boot_pack"), (40, "boot_pack"), (50, "boot_pack"), (50, "cash_10"), (50, "boot_pack"), (50, "boot_pack"),
        (50, "boot_pack"), (50, "cash_10"), (50, "boot_pack"), (50, "boot_pack"), (50, "boot_pack"), (60, "golden_boot_pack"),
    ];

    public static void WritePrizeRoad(TableWriter tables, WalletWriter wallet)
    {
        tables.Add("PrizeRoadSettings", ("prize_road_id", PrizeRoadId), ("reset_on_claim", true));
        // A running sum turns the steps into totals: 30, 70, 120 and so on up to 580 for the
        // twelfth prize.
        var points = 0;
        foreach (var (index, prize) in PrizeRoad.Index())
            tables.Add("PrizeRoadTiers", ("needed_points", points += prize.Points), ("prize_road_id", PrizeRoadId),
                ("reward_transaction", $"prize_{prize.Prize}"), ("tier_id", index + 1));
        wallet.Transaction("prize_boot_pack", "pack_boot_tier_01");
        wallet.Transaction("prize_golden_boot_pack", "pack_golden_boot");
        wallet.Bundle("prize_cash_10", "cash.amount=10");
        wallet.Transaction("prize_cash_10", "prize_cash_10");
    }

    /// <summary>
    /// Level 1 asks for 100 XP and level 79 for 100 + 40 * 78 = 3220; level 80 gets 0, having no
    /// next level. Golden packs stand at levels 4, 9, 14 up to 79, so they are paid on reaching 5,
    /// 10, 15 up to 80.
    /// </summary>
    public static void WriteLevels(TableWriter tables, WalletWriter wallet)
    {
        wallet.Transaction("level_pack", "pack_level");
        wallet.Transaction("golden_level_pack", "pack_golden_level");
        // Each level's reward is paid when the next one is reached.
        for (var level = 1; level <= PlayerLevels; level++)
            tables.Add("LevelProgression", ("level", level), ("required_xp", level < PlayerLevels ? FirstLevel + MorePerLevel * (level - 1) : 0),
                ("reward", (level + 1) % 5 == 0 ? "golden_level_pack" : "level_pack"));
    }
}
