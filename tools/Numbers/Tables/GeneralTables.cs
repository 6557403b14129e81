/*
 * Writes the small tables that belong to no other group: credits, languages, client versions, the
 * points bank and the empty ones. It also enters the two currencies and the gift ticket through
 * the wallet writer.
 */
using Rules.Tables;

namespace Numbers.Tables;

/// <summary>Settings of the application, and tables that nothing reads but that must exist.</summary>
public static class GeneralTables
{
    /// <summary>
    /// Six refills of 10 fill an empty bank of 60.
    /// </summary>
    private const int BankSize = 60, BankRefill = 10;

    private static readonly string[] Languages = ["en", "de"];

    /// <summary>Who made the game, and whose work it builds on.</summary>
    private static readonly (string Section, string[] Names)[] Credits =
    [
        ("game", ["Ten Plus One Team"]),
        ("typeface", ["Inter – The Inter Project Authors"]),
        ("window_and_drawing", ["raylib – Ramon Santamaria", "Raylib-cs – Chris Dill"]),
        ("pictures_and_letters", ["SkiaSharp – .NET Foundation", "Svg.Skia – Wiesław Šoltés", "HarfBuzz – Behdad Esfahbod"]),
        ("sound", ["miniaudio – David Reid"]),
        ("server", ["Protocol Buffers – Google", "MessagePack – Yoshifumi Kawai", "SQLite – D. Richard Hipp", "ANTLR – Terence Parr"]),
    ];

    /// <summary>
    /// A table that gets rows from a writer has to leave this list.
    /// </summary>
    private static readonly string[] Unused =
    [
        "GachaBootPackRewards", "GachaPackTypes", "GachaRarityProbability", "PrizeRoadSeasons", "Profile", "TrophyRoadSettings", "TrophyRoadTierInfo",
        "Upgrades", "UserSettings",
    ];

    public static void Write(TableWriter tables, WalletWriter wallet)
    {
        foreach (var name in Unused) tables.AddEmpty(name);
        tables.Add("AccountDeletionSettings", ("gracePeriodDays", 30), ("id", 0));
        // One row for each name, with the section repeated: "server" gives four rows.
        foreach (var (section, names) in Credits)
            foreach (var name in names) tables.Add("Credits", ("name", name), ("section", section));
        foreach (var language in Languages) tables.Add("Languages", ("language_code", language));
        // No version lies below 0.0.0. The platform comes from the rules' own constant, so both
        // sides use the same text.
        tables.Add("MinClientVersions", ("incentivized_version", "0.0.0"), ("platform", MinClientVersions.Platform), ("version", "0.0.0"));
        tables.Add("PointsBankSettings", ("id", 0), ("max_points", BankSize), ("replenish_amount", BankRefill));
        foreach (var name in new[] { "amount", "cards", "level" }) tables.Add("wyx.properties", ("name", name));
        // AllTables calls this method before the other writers that take the wallet, so these
        // three are entered ahead of theirs.
        wallet.Product("coin", "currency", 1, "bag_of_coins");
        wallet.Product("cash", "currency", 20, "bag_of_cash");
        wallet.Product("gift_ticket", "token", 0, "gift");
    }
}
