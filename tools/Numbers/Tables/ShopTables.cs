/*
 * Writes the offers that turn cash into coins, the price tiers, and the store purchases that grant
 * cash or bundles. The three lists are joined by name only: a store entry names its price tier,
 * and its own name is used again for the bundle, the purchase and the transaction. Nothing here
 * checks that such a name exists.
 */
namespace Numbers.Tables;

/// <summary>What is sold for cash and for real money.</summary>
public static class ShopTables
{
    private static readonly (string Name, int Coins, int Cash)[] CoinOffers =
        [("handful_of_coins", 1000, 60), ("bag_of_coins", 5500, 300), ("chest_of_coins", 12000, 600)];

    /// <summary>
    /// The order matters: each tier lists its prices in this order, so a currency added here needs
    /// a price at the same place in every tier.
    /// </summary>
    private static readonly string[] Currencies = ["USD", "EUR", "GBP", "CHF", "SEK", "JPY", "BRL", "INR"];

    /// <summary>Price tiers in US cents, and in each currency.</summary>
    private static readonly (string Tier, int Cents, double[] Prices)[] Prices =
    [
        ("price_one", 99, [0.99, 0.99, 0.99, 1, 12, 160, 5.9, 89]),
        ("price_five", 499, [4.99, 4.99, 4.99, 5, 59, 800, 27.9, 449]),
        ("price_ten", 999, [9.99, 9.99, 9.99, 10, 119, 1600, 54.9, 899]),
        ("price_twenty", 1999, [19.99, 19.99, 19.99, 20, 239, 3200, 109.9, 1799]),
    ];

    /// <summary>Limit 0: as often as one likes.</summary>
    private static readonly (string Name, string Price, int Limit, string Content)[] Store =
    [
        ("handful_of_cash", "price_one", 0, "cash.amount=150"),
        ("bag_of_cash", "price_five", 0, "cash.amount=900"),
        ("chest_of_cash", "price_ten", 0, "cash.amount=2000"),
        ("vault_of_cash", "price_twenty", 0, "cash.amount=4500"),
        ("kickoff_bundle", "price_five", 1, "zuri.cards=2 coin.amount=2500 cash.amount=800"),
        ("captains_bundle", "price_ten", 1, "marlo.cards=4 coin.amount=12000 cash.amount=1400"),
    ];

    public static void Write(TableWriter tables, WalletWriter wallet)
    {
        foreach (var (name, coins, cash) in CoinOffers)
        {
            wallet.Bundle(name, $"coin.amount={coins}", name);
            wallet.Transaction(name, name, $"cash.amount={cash}");
        }
        foreach (var (tier, cents, prices) in Prices)
        {
            tables.Add("wyx.inapp_price_tiers", ("name", tier), ("value_in_units", cents));
            // Zip stops at the shorter list, so a missing price drops the last currencies of that
            // tier without an error.
            foreach (var (currency, price) in Currencies.Zip(prices))
                tables.Add("wyx.inapp_price_tier_locales", ("amount", price), ("currency_code", currency), ("inapp_price_tier_name", tier));
        }
        foreach (var (name, price, limit, content) in Store)
        {
            wallet.Bundle(name, content, name);
            tables.Add("wyx.inapps", ("default_bundle", name), ("inapp_price_tier_name", price), ("name", name), ("type", "consumable"));
            // The prefix makes the wallet writer record a money cost that points to the purchase
            // of this name, instead of reading the text as wallet values. A limit of 0 leaves the
            // limit's column out.
            wallet.Transaction(name, name, WalletWriter.StorePrefix + name, limit: limit);
        }
    }
}
