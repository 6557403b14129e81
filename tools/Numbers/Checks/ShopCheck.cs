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

    public void Run()
    {
        double[] coinsPerCash = [.. transactions.Values
            .Where(sold => AmountIn(sold.BundleName, "coin") > 0 && PriceOf(sold.Name, "cash") > 0)
            .Select(sold => AmountIn(sold.BundleName, "coin") / PriceOf(sold.Name, "cash"))];
        if (coinsPerCash is []) return;
        foreach (var packs in tables.Get<GachaPack>().Values.Where(pack => pack.TransactionId is not null).GroupBy(pack => pack.LootGroup))
            CheckPacks([.. packs], coinsPerCash.Min(), coinsPerCash.Max());
        foreach (var purchases in tables.Get<Inapps>().Values.GroupBy(purchase => purchase.InappPriceTierName))
        {
            var plain = purchases.Max(purchase => AmountIn(purchase.DefaultBundle, "cash"));
            foreach (var purchase in purchases.Where(purchase => AmountIn(purchase.DefaultBundle, "cash") + AmountIn(purchase.DefaultBundle, "coin") / coinsPerCash.Max() < plain))
                problems.Add<Inapps>(purchase.Name, "default_bundle", "its coins and cash are worth less than the cash that the same price buys");
        }
    }

    /// <summary>The packs of one stadium.</summary>
    private void CheckPacks(GachaPackEntity[] packs, double leastCoins, double mostCoins)
    {
        var coinsPerCard = packs.Where(pack => PriceOf(pack.TransactionId, "coin") > 0)
            .Select(pack => (PriceOf(pack.TransactionId, "coin") - In(pack, "coin")) / In(pack, "footballer")).DefaultIfEmpty(double.MaxValue).Min();
        var cardsPerCash = 0.0;
        foreach (var pack in packs.Where(pack => PriceOf(pack.TransactionId, "cash") > 0).OrderBy(pack => PriceOf(pack.TransactionId, "cash")))
        {
            var price = PriceOf(pack.TransactionId, "cash");
            if (In(pack, "coin") + In(pack, "footballer") * coinsPerCard < price * mostCoins) Report("its cash buys coins for packs with more cards");
            if (In(pack, "coin") >= price * leastCoins) Report("it holds as many coins as its cash buys, and cards for nothing");
            if (In(pack, "footballer") < price * cardsPerCash) Report("a cheaper pack has more cards for the same cash");
            cardsPerCash = In(pack, "footballer") / price;

            void Report(string problem) => problems.Add<GachaPack>(pack.Id, null, problem);
        }
    }

    private double In(GachaPackEntity pack, string category) => rules[pack.Id].Where(rule => rule.ItemCategory == category).Sum(rule => rule.AmountMin);

    private double AmountIn(string? bundle, string product) => bundles[bundle ?? ""].Where(value => value.ProductName == product).Sum(value => value.Value);

    private double PriceOf(string? transaction, string product) =>
        costs[transactions[transaction!].CostName ?? ""].Where(value => value.ProductName == product).Sum(value => value.Value);
}
