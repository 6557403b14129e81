/*
 * Follows each footballer through the tables that make him obtainable and upgradable. Run checks
 * his own row, his product, the packs and his highest level; CheckLevels then walks from level 1
 * to that level, comparing powers and finding the transaction of each step. CheckUpgrade looks at
 * what such a transaction costs and grants. Everything found goes into the shared Problems, and a
 * problem with one footballer doesn't end the walk over the others.
 */
using Numbers.Tables;
using Rules.Configuration;
using Rules.Economy;
using Rules.Footballers;
using Rules.Tables;
using Rules.Wyx;

namespace Numbers.Checks;

/// <summary>Every footballer can be won, unlocked and upgraded to his highest level.</summary>
public sealed class FootballerCheck(ITableProvider tables, Problems problems)
{
    private readonly Transactions transactions = tables.Get<Transactions>();
    private readonly ProductsCosts costs = tables.Get<ProductsCosts>();
    /// <summary>
    /// A lookup answers an unknown bundle name with an empty sequence, so CheckUpgrade reports it
    /// where a dictionary would throw.
    /// </summary>
    private readonly ILookup<string, BundleProduct> bundles = tables.Get<BundleProducts>().Values.ToLookup(row => row.BundleName);

    public void Run()
    {
        var inPacks = tables.Get<GachaItemLootGroups>().Values.Select(row => row.ProductName).ToHashSet();
        foreach (var footballer in tables.Get<FootballerInfo>().Values)
        {
            var key = footballer.ProductId;
            if (footballer.Id < 1) Report(footballer, "id", "ids count from 1: 0 means none");
            if (!key.All(letter => char.IsAsciiLetterLower(letter) || letter == '_')) Report(footballer, "product_id", "expressions know lower-case letters and single underscores only");
            if (tables.Get<Products>()[key].Type != "footballer") Report(footballer, "product_id", "the product's type must be \"footballer\"");
            if (!CardsUtils.AbbreviateCardType.ContainsKey(footballer.Type)) Report(footballer, "type", $"\"{footballer.Type}\" is unknown");
            if (!CardsUtils.StringToCardRarity.ContainsKey(footballer.Rarity)) Report(footballer, "rarity", $"\"{footballer.Rarity}\" is unknown");
            if (!inPacks.Contains(key)) Report(footballer, null, "no pack holds him");
            if (!tables.Get<ProductsExtension>().TryGetValue(key, out var extension) || extension.UnlockedProperty != "level" || extension.Premium)
                Report(footballer, null, "ProductsExtension must say that \"level\" unlocks him, and that he is not premium");
            // Without a highest level there is no range to walk, so only the missing row is
            // reported.
            if (tables.Get<FootballersMaxUpgradeLevels>().TryGetValue(key, out var highest)) CheckLevels(footballer, highest.MaxUpgradeLevel);
            else Report(footballer, null, "FootballersMaxUpgradeLevels has no row for him");
        }
    }

    private void CheckLevels(FootballerInfoEntity footballer, int highest)
    {
        FootballerStat? before = null;
        for (var level = 1; level <= highest; level++)
        {
            if (!tables.Get<FootballerStats>().TryGetValue(new(footballer.Id, level), out var powers)) Report(footballer, null, $"he has no powers at level {level}");
            else if (before is not null && !IsBetter(footballer.Type, powers, before)) Report(footballer, null, $"level {level} makes him no better");
            // After a missing level this is null, so the next level is compared with nothing and
            // one gap gives one problem.
            before = powers;
            // Level 1 is the unlock, with a name of its own; from level 2 on the transactions are
            // upgrades.
            var name = level == 1 ? EconomyData.UnlockOf(footballer.ProductId) : EconomyData.UpgradeOf(footballer.ProductId, level);
            if (transactions.TryGetValue(name, out var transaction)) CheckUpgrade(footballer.ProductId, level, transaction);
            else Report(footballer, null, $"there is no transaction \"{name}\"");
        }
    }

    /// <summary>
    /// One useful power that rises is enough, even if others fall. If only indexes 0 and 2 are
    /// useful, a step from [10, 5, 8, 4] to [10, 9, 8, 9] is no better. A type without an entry
    /// passes, for there is nothing to compare by.
    /// </summary>
    private static bool IsBetter(string type, FootballerStat now, FootballerStat before) =>
        !FootballerTables.UsefulPowers.TryGetValue(type, out var useful) || useful.Any(power => PowersOf(now)[power] > PowersOf(before)[power]);

    /// <summary>
    /// UsefulPowers names powers by their index in this array, so the order must stay.
    /// </summary>
    private static int[] PowersOf(FootballerStat row) => [row.Attack, row.Defense, row.Shoot, row.Block];

    private void CheckUpgrade(string product, int level, Transaction transaction)
    {
        var cost = transaction.CostName ?? "";
        if (!costs.ContainsKey(new(cost, product, "cards"))) problems.Add<Transactions>(transaction.Name, "cost_name", "it must cost cards");
        // The unlock may cost cards alone; coins are demanded from level 2.
        if (level > 1 && !costs.ContainsKey(new(cost, "coin", "amount"))) problems.Add<Transactions>(transaction.Name, "cost_name", "it must cost coins");
        var granted = bundles[transaction.BundleName ?? ""].Select(value => (value.ProductName, value.PropertyName, value.Value));
        // The whole bundle is compared: a second row, another property or a value of 2 is reported
        // as well.
        if (!granted.SequenceEqual([(product, "level", 1)])) problems.Add<Transactions>(transaction.Name, "bundle_name", "it must grant exactly one level");
    }

    private void Report(FootballerInfoEntity footballer, string? column, string problem) => problems.Add<FootballerInfo>(footballer.Id, column, problem);
}
