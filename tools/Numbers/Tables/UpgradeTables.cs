namespace Numbers.Tables;

/// <summary>What unlocks footballers and raises their levels.</summary>
public static class UpgradeTables
{
    /// <summary>Cards that a common footballer needs for levels 2, 3 and so on.</summary>
    private static readonly int[] Cards = [4, 8, 16, 30, 52, 85, 135, 200, 290, 430, 650];

    /// <summary>The same of coins, before prices are rounded.</summary>
    private static readonly int[] Coins = [20, 50, 110, 220, 400, 700, 1150, 1800, 2900, 4800, 15000];

    /// <summary>The rarer need fewer cards and more coins, in percent.</summary>
    private static readonly Dictionary<string, (int Cards, int Coins)> Rarities = new()
    {
        ["common"] = (100, 100), ["rare"] = (38, 130), ["epic"] = (13, 170), ["legendary"] = (3, 220),
    };

    public static void Write(TableWriter tables, WalletWriter wallet, IReadOnlyList<Footballer> squad)
    {
        foreach (var footballer in squad)
        {
            var key = footballer.Key;
            var (cards, coins) = footballer.Choose(Rarities, footballer.Rarity);
            wallet.Product(key, "footballer", 100 * coins / Math.Max(1, cards));
            tables.Add("ProductsExtension", ("premium", false), ("product_name", key), ("unlocked_property", "level"));
            tables.Add("footballersMaxUpgradeLevels", ("max_upgrade_level", Cards.Length + 1), ("product_name", key));
            wallet.Bundle($"{key}_level", $"{key}.level=1");
            wallet.Transaction($"{key}_unlock", $"{key}_level", $"{key}.cards=1", $"_current[{key},level] == 0", tag: "unlock");
            for (var i = 0; i < Cards.Length; i++)
            {
                var cost = $"coin.amount={Amounts.Round(Coins[i] * coins / 100)} {key}.cards={Math.Max(1, (Cards[i] * cards + 50) / 100)}";
                wallet.Transaction($"{key}_upgrade_level_{i + 2}", $"{key}_level", cost, $"_current[{key},level] == {i + 1}", tag: "upgrade");
            }
        }
    }
}
