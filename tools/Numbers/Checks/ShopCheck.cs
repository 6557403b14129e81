/*
 * Compares offers by what they give for their price. Run first derives how many coins one cash
 * buys from the transactions that sell coins for cash; the lowest and highest of these rates are
 * the measure for what follows. Packs are then compared within their loot group, purchases within
 * their price tier. Read turns a table row into a Pack, and AmountIn and PriceOf add up the rows
 * of a bundle or a cost.
 */
using Rules.Configuration;
using Rules.Tables;
using Rules.Wyx;

namespace Numbers.Checks;

/// <summary>Nothing in the shop is worse than what else the same money buys there.</summary>
public sealed class ShopCheck(ITableProvider tables, Problems problems)
{
    private readonly Transactions transactions = tables.Get<Transactions>();
    private readonly ILookup<string, BundleProduct> bundles = tables.Get<BundleProducts>().Values.ToLookup(row => row.BundleName);
    private readonly ILookup<string, ProductsCost> costs = tables.Get<ProductsCosts>().Values.ToLookup(row => row.CostName);
    private readonly ILookup<string, GachaPackItemRule> rules = tables.Get<GachaPackItemRules>().Values.ToLookup(rule => rule.PackId);

    /// <summary>A pack of the shop: what it holds, and its price, which is 0 in the other money.</summary>
    private sealed record Pack(string Id, double Cards, double Coins, double PriceInCoins, double PriceInCash);

    public void Run()
    {
        // An offer of 1000 coins for 50 cash gives a rate of 20. Offers without coins or without a
        // price in cash are left out, which also rules out a division by 0.
        double[] coinsPerCash = [.. transactions.Values
            .Select(offer => (Coins: AmountIn(offer.BundleName, "coin"), Price: PriceOf(offer, "cash")))
            .Where(offer => offer is { Coins: > 0, Price: > 0 })
            .Select(offer => offer.Coins / offer.Price)];
        // Without a rate there is nothing to compare with, and Min and Max would throw on the
        // empty array.
        if (coinsPerCash is []) return;
        // Packs without a transaction are not sold; Read relies on this filter when it looks up
        // the transaction.
        foreach (var stadium in tables.Get<GachaPack>().Values.Where(pack => pack.TransactionId is not null).GroupBy(pack => pack.LootGroup))
            CheckPacks([.. stadium.Select(Read)], coinsPerCash.Min(), coinsPerCash.Max());
        foreach (var price in tables.Get<Inapps>().Values.GroupBy(purchase => purchase.InappPriceTierName))
            CheckPurchases([.. price], coinsPerCash.Max());
    }

    /// <summary>Compares the packs of one stadium with each other, and with coins at their worst and their best rate.</summary>
    private void CheckPacks(Pack[] packs, double fewestCoinsPerCash, double mostCoinsPerCash)
    {
        // The lowest price of a card among the packs sold for coins, after taking off the coins
        // they hold: 500 coins for 20 cards and 100 coins makes 20 per card. Without such a pack
        // the huge default makes cards so dear that the first check below lets any pack with cards
        // pass.
        var coinsPerCard = packs.Where(pack => pack.PriceInCoins > 0).Select(pack => (pack.PriceInCoins - pack.Coins) / pack.Cards).DefaultIfEmpty(double.MaxValue).Min();
        Pack? cheaper = null;
        foreach (var pack in packs.Where(pack => pack.PriceInCash > 0).OrderBy(pack => pack.PriceInCash))
        {
            // At 20 coins per card, a pack of 20 cards and 100 coins is worth 500 coins. If it
            // costs 20 cash and the best rate is 30, the cash would buy 600 coins, so it is
            // reported.
            if (pack.Coins + pack.Cards * coinsPerCard < pack.PriceInCash * mostCoinsPerCash) Report("its cash buys coins for packs with more cards");
            if (pack.Coins >= pack.PriceInCash * fewestCoinsPerCash) Report("it holds as many coins as its cash buys, and cards for nothing");
            // The packs come in order of price, so each is compared with the next cheaper one, and
            // cards per cash must not fall from one to the next.
            if (cheaper is not null && pack.Cards / pack.PriceInCash < cheaper.Cards / cheaper.PriceInCash) Report("a cheaper pack has more cards for the same cash");
            cheaper = pack;

            void Report(string problem) => problems.Add<GachaPack>(pack.Id, null, problem);
        }
    }

    /// <summary>Compares what one price in real money buys.</summary>
    private void CheckPurchases(Inapp[] purchases, double coinsPerCash)
    {
        var mostCash = purchases.Max(purchase => AmountIn(purchase.DefaultBundle, "cash"));
        // Coins are turned into cash at the best rate, which values them lowest. At 30 coins per
        // cash, 80 cash and 300 coins are worth 90 and lose against a purchase of 100 cash for the
        // same price.
        foreach (var purchase in purchases)
            if (AmountIn(purchase.DefaultBundle, "cash") + AmountIn(purchase.DefaultBundle, "coin") / coinsPerCash < mostCash)
                problems.Add<Inapps>(purchase.Name, "default_bundle", "its coins and cash are worth less than the cash that the same price buys");
    }

    private Pack Read(GachaPackEntity pack)
    {
        var sold = transactions[pack.TransactionId!];
        return new(pack.Id, Holds("footballer"), Holds("coin"), PriceOf(sold, "coin"), PriceOf(sold, "cash"));

        // Counts the least amount of each rule, so a pack is judged by its minimum and not by
        // luck.
        double Holds(string category) => rules[pack.Id].Where(rule => rule.ItemCategory == category).Sum(rule => rule.AmountMin);
    }

    /// <summary>
    /// No bundle, or one without the product, adds up to 0.
    /// </summary>
    private double AmountIn(string? bundle, string product) => bundles[bundle ?? ""].Where(value => value.ProductName == product).Sum(value => value.Value);

    private double PriceOf(Transaction offer, string money) => costs[offer.CostName ?? ""].Where(value => value.ProductName == money).Sum(value => value.Value);
}
