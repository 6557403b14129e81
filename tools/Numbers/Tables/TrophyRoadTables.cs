/*
 * Builds the trophy road stadium by stadium: a row of colours, a milestone that opens the stadium,
 * then reward milestones spread up to the next one. Each reward milestone names a transaction,
 * which is written to the wallet the first time it is needed. Rewards that hold packs point to
 * bundles that PackTables writes under the same names.
 */
namespace Numbers.Tables;

/// <summary>The stadiums on the trophy road, and the rewards between them.</summary>
public sealed class TrophyRoadTables(TableWriter tables, WalletWriter wallet, IReadOnlyList<Footballer> squad)
{
    /// <summary>
    /// Trophies and prizes after the last stadium opens: one prize every 1200 / 15 = 80 trophies,
    /// from 1380 to 2500.
    /// </summary>
    private const int PastLastStadium = 1200, PrizesPastLastStadium = 15;

    /// <summary>In order: trophies that open it, the footballers who sign there, and the colours of its rewards.</summary>
    private static readonly (int Trophies, string[] Footballers, string Additive, string Background, string Dark)[] Stadiums =
    [
        (0, ["mateus"], "#C3A2E6", "#7B5AA6", "#4A2266"),
        (50, ["kaimana"], "#5CBF2E", "#1F7A3A", "#123F22"),
        (200, ["velloro"], "#2F9BF5", "#1456A3", "#0B2F5C"),
        (400, ["aurelka"], "#F0820A", "#C2560A", "#5E2A05"),
        (650, ["toivo"], "#E8304C", "#9C1440", "#4F0A20"),
        (950, ["zuri"], "#A544EE", "#5A1FA0", "#2F1054"),
        (1300, ["marlo", "tunde"], "#FFC421", "#C2560A", "#6B2F05"),
    ];

    private static readonly string[] FirstPrizes = ["coins", "boots", "signing"];
    private static readonly string[] Prizes = ["coins", "boots", "signing", "cash", "pack"];

    /// <summary>Cards of a footballer who signs, by his rarity.</summary>
    private static readonly Dictionary<string, int> Signings = new() { ["common"] = 20, ["rare"] = 12, ["epic"] = 5, ["legendary"] = 2 };

    /// <summary>
    /// Names of the transactions already written. The last stadium repeats its prizes, so the same
    /// coins come up three times but may be written only once.
    /// </summary>
    private readonly HashSet<string> written = [];
    /// <summary>
    /// Runs on through all stadiums, so that ids stay unique: the first stadium takes 1 to 4, the
    /// second starts at 5.
    /// </summary>
    private int milestoneCount;

    public void Write()
    {
        // The server pays this one in prize road points; the amount is the number at the end of the transaction's name.
        wallet.Bundle("alwaysOverridenBundle", "", "pair_of_boots");
        for (var stadium = 1; stadium <= Stadiums.Length; stadium++) WriteStadium(stadium);
    }

    private void WriteStadium(int stadium)
    {
        var (trophies, footballers, additive, background, dark) = Stadiums[stadium - 1];
        var (tier, name) = (MatchTables.TierOf(stadium), $"stadium_{stadium}");
        tables.Add("TrophyRoadTierCustomization", ("reward_additive_hex", additive), ("reward_background_hex", background), ("reward_dark_hex", dark),
            ("stadium_background", name), ("stadium_icon_name", name), ("stadium_name", name), ("tier_id", tier));
        tables.Add("TrophyRoadMilestones", ("id", ++milestoneCount), ("points", trophies), ("tier", tier), ("type", "tier"));

        var signings = new Queue<Footballer>(footballers.Select(key => Footballer.Find(squad, key)));
        var isLast = stadium == Stadiums.Length;
        // Stadiums count from 1 but the list from 0, so this index is already the next stadium;
        // the last has none and takes the fixed width.
        var width = isLast ? PastLastStadium : Stadiums[stadium].Trophies - trophies;
        var prizes = stadium == 1 ? FirstPrizes : isLast ? [.. Enumerable.Range(0, PrizesPastLastStadium).Select(i => Prizes[i % Prizes.Length])] : Prizes;
        for (var i = 0; i < prizes.Length; i++)
        {
            // Evenly spread, in steps of five.
            var points = trophies + width * (i + 1) / (prizes.Length + (isLast ? 0 : 1)) / 5 * 5;
            tables.Add("TrophyRoadMilestones", ("id", ++milestoneCount), ("points", points), ("reward_transaction", WritePrize(prizes[i], stadium, signings)),
                ("tier", tier), ("type", "reward"));
        }
    }

    /// <returns>The transaction that pays it.</returns>
    private string WritePrize(string kind, int stadium, Queue<Footballer> signings)
    {
        switch (kind)
        {
            case "coins":
                var coins = Amounts.At(100, 3000, stadium);
                return WriteReward($"trophy_coins_{coins}", $"coin.amount={coins}");
            case "cash":
                var cash = Amounts.At(20, 60, stadium);
                return WriteReward($"trophy_cash_{cash}", $"cash.amount={cash}");
            case "boots":
                return WriteTransaction($"trophy_boots_{Amounts.At(20, 60, stadium)}", "alwaysOverridenBundle");
            case "pack":
                return WriteTransaction($"trophy_{PackTables.RoadPack}_{stadium}", $"{PackTables.RoadPack}_{stadium}");
            default:
                // The last stadium has three signings but two footballers, so the third gives a
                // legendary card instead. Earlier stadiums have one signing each: a second
                // footballer listed there would never be paid out.
                if (!signings.TryDequeue(out var signing)) return WriteTransaction($"trophy_{PackTables.LegendCard}", PackTables.LegendCard);
                return WriteReward($"signing_{signing.Key}", $"{signing.Key}.cards={Signings[signing.Rarity]}");
        }
    }

    private string WriteReward(string name, string content)
    {
        // The name is only looked up here, as WriteTransaction is what adds it; adding it here
        // would make that method skip the transaction.
        if (!written.Contains(name)) wallet.Bundle(name, content);
        return WriteTransaction(name, name);
    }

    private string WriteTransaction(string name, string bundle)
    {
        if (written.Add(name)) wallet.Transaction(name, bundle);
        return name;
    }
}
