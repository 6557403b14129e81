namespace Numbers.Tables;

/// <summary>Settings of the application, and tables that nothing reads but that must exist.</summary>
public static class GeneralTables
{
    private const int BankSize = 60, BankRefill = 10;

    private static readonly string[] Languages = ["en", "de"];

    private static readonly string[] Unused =
    [
        "GachaBootPackRewards", "GachaPackTypes", "GachaRarityProbability", "PrizeRoadSeasons", "Profile", "TrophyRoadSettings", "TrophyRoadTierInfo",
        "Upgrades", "UserSettings",
    ];

    public static void Write(TableWriter tables, WalletWriter wallet)
    {
        foreach (var name in Unused) tables.AddEmpty(name);
        tables.Add("AccountDeletionSettings", ("gracePeriodDays", 30), ("id", 0));
        tables.Add("Credits", ("name", "The Ten Plus One team"), ("section", "Game"));
        tables.Add("Credits", ("name", "Inter, by The Inter Project Authors"), ("section", "Typeface"));
        foreach (var language in Languages) tables.Add("Languages", ("language_code", language));
        tables.Add("MinClientVersions", ("incentivized_version", "0.0.0"), ("platform", "ANDROID"), ("version", "0.0.0"));
        tables.Add("PointsBankSettings", ("id", 0), ("max_points", BankSize), ("replenish_amount", BankRefill));
        foreach (var name in new[] { "amount", "cards", "level" }) tables.Add("wyx.properties", ("name", name));
        wallet.Product("coin", "currency", 1, "coin");
        wallet.Product("cash", "currency", 20, "cash");
        wallet.Product("gift_ticket", "token", 0, "gift");
    }
}
