namespace Rules.Economy;

/// <param name="Coins">Coins of the pack itself.</param>
/// <param name="Cards">Each footballer once.</param>
public sealed record PackContent(int Coins, IReadOnlyList<PackCards> Cards);

/// <param name="Footballer">His wallet product.</param>
/// <param name="Count">Cards that the pack held.</param>
/// <param name="Exchanged">How many of them no upgrade needs.</param>
/// <param name="Coins">What was paid for those.</param>
public readonly record struct PackCards(string Footballer, int Count, int Exchanged, int Coins);

public sealed partial class Account
{
    private static readonly string[] Rarities = ["legendary", "epic", "rare", "common"];

    /// <summary>Opens one of the packs that the wallet holds; null when it holds none.</summary>
    public PackContent? OpenPack(string id)
    {
        if (data.Packs.Find(id) is not { } pack || this[id, EconomyData.Amount] < 1) return null;
        Change(id, EconomyData.Amount, -1);
        var best = data.StadiumAt(state.BestTrophies);
        var coinRule = data.Packs.RuleOf(id, "coin");
        var coins = AmountAt(best, coinRule.AmountMin, coinRule.AmountMax);
        Change(EconomyData.Coin, EconomyData.Amount, coins);
        var cards = state.PacksOpened++ == 0 ? FirstPack() : Draw(id, StadiumOf(pack.LootGroup) ?? best, best);
        return new PackContent(coins, [.. cards.Select(Receive)]);
    }

    /// <summary>A pack of a stadium that the player has yet to reach: he would meet footballers who have not joined.</summary>
    private bool IsAhead(string product) => data.Packs.Find(product) is { } pack && StadiumOf(pack.LootGroup) > data.StadiumAt(state.BestTrophies);

    /// <summary>Null for groups that follow the player.</summary>
    private int? StadiumOf(string lootGroup)
    {
        for (var i = 0; i < data.Stadiums.Count; i++)
            if (data.Stadiums[i].Id == lootGroup) return i;
        return null;
    }

    /// <summary>Packs grow evenly from the first stadium to the last.</summary>
    private int AmountAt(int stadium, int first, int last) => first + (int)Math.Round((last - first) * stadium / (data.Stadiums.Count - 1.0));

    /// <summary>For footballers of the first deck the cards of an upgrade, of the others one card.</summary>
    private List<(string Footballer, int Count)> FirstPack() =>
        [.. data.Packs.FirstPack.Select(key => (key, this[key, EconomyData.Level] > 0 ? CardsFor(key, 2) : 1))];

    private List<(string Footballer, int Count)> Draw(string id, int stadium, int best)
    {
        var numbers = data.Numbers.Packs;
        var rule = data.Packs.RuleOf(id, "footballer");
        var pool = data.Packs.Footballers.Values.Where(footballer => footballer.JoinsAt <= stadium).ToLookup(footballer => footballer.Rarity);
        var counts = Rarities.ToDictionary(rarity => rarity, _ => 0);
        var amount = AmountAt(best, rule.AmountMin, rule.AmountMax);
        var isAllCertain = amount == rule.GuaranteedLegendaryAmount + rule.GuaranteedEpicAmount + rule.GuaranteedRareAmount;
        for (var left = isAllCertain ? 0 : amount; left > 0; left--) counts[DrawRarity(pool)]++;
        Guarantee("legendary", rule.GuaranteedLegendaryAmount);
        Guarantee("epic", rule.GuaranteedEpicAmount);
        Guarantee("rare", rule.GuaranteedRareAmount);

        var cards = new List<(string, int)>();
        foreach (var (rarity, count) in counts.Where(rarity => rarity.Value > 0))
        {
            var together = numbers.CardsTogether[rarity];
            var footballers = pool[rarity].OrderBy(_ => dice.Next()).Take(Math.Min(numbers.MostFootballers[rarity], (count + together - 1) / together)).ToArray();
            for (var i = 0; i < footballers.Length; i++)
                cards.Add((footballers[i].Key, count / footballers.Length + (i < count % footballers.Length ? 1 : 0)));
        }
        return cards;

        // What is certain replaces common cards.
        void Guarantee(string rarity, int least)
        {
            if (!pool[rarity].Any() || counts[rarity] >= least) return;
            counts["common"] -= least - counts[rarity];
            counts[rarity] = least;
        }
    }

    private string DrawRarity(ILookup<string, PackFootballer> pool)
    {
        var draw = dice.Below(1000);
        foreach (var (rarity, odds) in data.Numbers.Packs.PerThousandCards)
            if ((draw -= odds) < 0) return pool[rarity].Any() ? rarity : "common";
        return "common";
    }

    /// <summary>Cards beyond those for the highest level become coins.</summary>
    private PackCards Receive((string Footballer, int Count) cards)
    {
        var footballer = data.Packs.Footballers[cards.Footballer];
        var level = (int)this[footballer.Key, EconomyData.Level];
        var needed = level == 0 ? 1 : 0;
        for (var next = Math.Max(1, level) + 1; next <= footballer.HighestLevel; next++) needed += CardsFor(footballer.Key, next);
        var kept = Math.Clamp(needed - (int)this[footballer.Key, EconomyData.Cards], 0, cards.Count);
        var coins = (cards.Count - kept) * data.Numbers.DuplicateCoins[footballer.Rarity];
        Change(footballer.Key, EconomyData.Cards, kept);
        Change(EconomyData.Coin, EconomyData.Amount, coins);
        return new PackCards(footballer.Key, cards.Count, cards.Count - kept, coins);
    }

    private int CardsFor(string footballer, int level) =>
        (int)data.FindTrade(EconomyData.UpgradeOf(footballer, level))!.Cost.First(value => value.Property == EconomyData.Cards).Value;
}
