/*
 * Asks for the rows whose keys are written into the game's code, which no reference between tables
 * would reveal if they vanished. Need tests a list of keys against one table, and the rest checks
 * that products have a type that can be shown and that the tutorial's reward is as expected. A new
 * fixed key in the game's code needs its line here.
 */
using Rules.Configuration;
using Rules.Tables;
using Rules.Wyx;

namespace Numbers.Checks;

/// <summary>Rows that the code asks for by name exist.</summary>
public static class NameCheck
{
    public static void Run(ITableProvider tables, Problems problems)
    {
        Need<AccountDeletionSettings>(0);
        Need<DeckSettings>(0);
        Need<GameSettings>(0);
        Need<PointsBankSettings>(0);
        Need<RoundSettings>(0);
        Need<Languages>("en");
        Need<MinClientVersions>(MinClientVersions.Platform);
        Need<Properties>("amount", "cards", "level");
        Need<Products>("coin", "cash");
        Need<Bundles>("Tier1WinBundle", "alwaysOverridenBundle");
        Need<BundleProducts>(new BundleProducts.Key("Tier1WinBundle", "coin", "amount"));
        Need<Transactions>("ftue_match02_reward");
        Need<BundlesExtension>("alwaysOverridenBundle");
        Need<ProductsExtension>("coin", "cash");
        Need<GachaPack>("pack_boot_tier_01");
        Need<PrizeRoadSettings>("reward_progression");
        Need<PrizeRoadTiers>(new PrizeRoadTiers.Key("reward_progression", 1));

        foreach (var product in tables.Get<Products>().Values)
        {
            if (product.Type is not ("currency" or "token" or "gacha" or "gacha_card" or "footballer")) problems.Add<Products>(product.Name, "type", $"no screen shows \"{product.Type}\"");
            // A coin of type "token" passes the check above, but not this one.
            if (product.Name is "coin" or "cash" && product.Type != "currency") problems.Add<Products>(product.Name, "type", "it must be \"currency\"");
            if (product.Type is "currency" or "token" && !tables.Get<ProductsExtension>().ContainsKey(product.Name))
                problems.Add<Products>(product.Name, null, "ProductsExtension has no picture for it");
        }
        // A missing row was already reported by Need, so only an existing one is compared.
        if (tables.Get<Transactions>().TryGetValue("ftue_match02_reward", out var reward) && (reward.ClaimsLimit, reward.BundleName) != (1, "Tier1WinBundle"))
            problems.Add<Transactions>(reward.Name, null, "it must pay Tier1WinBundle once: the tutorial shows that bundle");

        // Tables have keys of different types, so they are asked through the untyped IDictionary.
        // A key of the wrong type is not found and counts as a missing row.
        void Need<T>(params ReadOnlySpan<object> keys) where T : class, ITable
        {
            foreach (var key in keys)
                if (!((System.Collections.IDictionary)tables.Get<T>()).Contains(key)) problems.Add<T>(key, null, "the game needs this row");
        }
    }
}
