namespace Numbers.Tables;

/// <summary>Packs, what they hold, and who may be in them.</summary>
public sealed class PackTables(TableWriter tables, WalletWriter wallet, IReadOnlyList<Footballer> squad)
{
    /// <summary>The pack that the trophy road gives, in the size of the stadium.</summary>
    public const string RoadPack = "city_pack";

    /// <summary>One card of a legendary footballer: shown at once, like any reward.</summary>
    public const string LegendCard = "legend_card";

    /// <summary>Cards and coins in the first and in the last stadium.</summary>
    private readonly record struct Size(int Cards, int LastCards, int Coins, int LastCoins);

    /// <summary>Cards of the rarer kinds that are always there.</summary>
    private readonly record struct Certain(int Rare, int Epic = 0, int Legendary = 0);

    private static readonly (string Id, string Look, Size Size, Certain Certain)[] Gifts =
    [
        ("pack_boot_tier_01", "pack_boot", new(10, 40, 40, 600), new(1)),
        ("pack_golden_boot", "pack_golden_boot", new(30, 150, 150, 2500), new(4, 1)),
        ("pack_fan", "pack_fan", new(16, 140, 80, 2500), new(2)),
        ("pack_level", "pack_level", new(10, 40, 40, 600), new(1)),
        ("pack_golden_level", "pack_golden_level", new(30, 150, 150, 2500), new(4, 1)),
    ];

    /// <summary>Sold in one size for each stadium; the price, too, is that of the first and of the last.</summary>
    private static readonly (string Name, string Money, int Price, int LastPrice, Size Size, Certain Certain)[] Sold =
    [
        ("street_pack", "coin", 150, 2400, new(12, 60, 10, 100), new(1)),
        (RoadPack, "cash", 65, 250, new(80, 400, 300, 3000), new(12, 2)),
        ("star_pack", "cash", 160, 500, new(220, 1100, 900, 7000), new(40, 8, 1)),
    ];

    /// <summary>The first pack of a new player: an upgrade for two of the first deck, and one newcomer.</summary>
    private static readonly string[] FirstPack = ["pelle", "nimba", "yumi"];

    private int ruleCount;

    public void Write()
    {
        for (var stadium = 1; stadium <= MatchTables.Stadiums; stadium++)
        {
            tables.Add("GachaLootGroups", ("id", MatchTables.TierOf(stadium)));
            foreach (var footballer in squad.Where(footballer => footballer.Stadium == stadium))
                tables.Add("GachaItemLootGroups", ("id", MatchTables.TierOf(stadium)), ("product_name", footballer.Key), ("property_name", "cards"));
        }
        // Packs of this group follow the player's best stadium.
        tables.Add("GachaLootGroups", ("id", "best_stadium"));

        foreach (var (id, look, size, certain) in Gifts)
            WritePack(id, look, "best_stadium", null, (size.Cards, size.LastCards), (size.Coins, size.LastCoins), certain);
        foreach (var pack in Sold)
            for (var stadium = 1; stadium <= MatchTables.Stadiums; stadium++) WriteSold(pack, stadium);
        WritePack(LegendCard, LegendCard, "best_stadium", null, (1, 1), (0, 0), new(0, Legendary: 1), "gacha_card");
        wallet.Transaction("daily_gift", "pack_fan", "gift_ticket.amount=1");
        foreach (var key in FirstPack) tables.Add("GachaFTUE", ("id", key));
    }

    private void WriteSold((string Name, string Money, int Price, int LastPrice, Size Size, Certain Certain) pack, int stadium)
    {
        var name = $"{pack.Name}_{stadium}";
        var (cards, coins) = (Amounts.At(pack.Size.Cards, pack.Size.LastCards, stadium), Amounts.At(pack.Size.Coins, pack.Size.LastCoins, stadium));
        var certain = pack.Certain with
        {
            Epic = Holds("epic", stadium) ? pack.Certain.Epic : 0,
            Legendary = Holds("legendary", stadium) ? pack.Certain.Legendary : 0,
        };
        var look = "pack_" + pack.Name[..pack.Name.IndexOf('_')];
        WritePack(name, look, MatchTables.TierOf(stadium), name, (cards, cards), (coins, coins), certain);
        wallet.Transaction(name, name, $"{pack.Money}.amount={Amounts.At(pack.Price, pack.LastPrice, stadium)}");
    }

    /// <summary>Whether packs of a stadium hold footballers of a rarity.</summary>
    private bool Holds(string rarity, int stadium) => squad.Any(footballer => footballer.Rarity == rarity && footballer.Stadium <= stadium);

    private void WritePack(string id, string look, string group, string? transaction, (int, int) cards, (int, int) coins, Certain certain, string type = "gacha")
    {
        wallet.Product(id, type, 0);
        wallet.Bundle(id, $"{id}.amount=1", look);
        tables.Add("GachaPack", ("bundle_name", id), ("id", id), ("loot_group", group), ("title", "@" + id), ("transaction_id", transaction));
        WriteRule(id, "coin", coins, default);
        WriteRule(id, "footballer", cards, certain);
    }

    private void WriteRule(string pack, string category, (int Min, int Max) amount, Certain certain) =>
        tables.Add("GachaPackItemRules", ("amount_max", amount.Max), ("amount_min", amount.Min), ("guaranteed_epic_amount", certain.Epic),
            ("guaranteed_legendary_amount", certain.Legendary), ("guaranteed_rare_amount", certain.Rare), ("id", ++ruleCount),
            ("item_category", category), ("pack_id", pack));
}
