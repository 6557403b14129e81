namespace Numbers.Tables;

/// <summary>Writes the wallet's tables. Contents and costs are texts such as "coin.amount=50 ludo.cards=2".</summary>
public sealed class WalletWriter(TableWriter tables)
{
    public const string StorePrefix = "store:";

    /// <param name="name">The product.</param>
    /// <param name="type">"currency", "token", "footballer", "gacha" for packs, or "gacha_card" for those that open without a show.</param>
    /// <param name="worth">In coins, for comparisons only.</param>
    /// <param name="picture">How it is shown, if the game shows it as a thing.</param>
    public void Product(string name, string type, int worth, string? picture = null)
    {
        tables.Add("wyx.products", ("analytics_tag", type), ("name", name), ("type", type), ("value_in_units", worth));
        if (picture is not null) tables.Add("ProductsExtension", ("asset_key", picture), ("premium", false), ("product_name", name));
    }

    public void Bundle(string name, string content, string? picture = null)
    {
        tables.Add("wyx.bundles", ("name", name));
        foreach (var (product, property, value) in Parse(content))
            tables.Add("wyx.bundle_products", ("bundle_name", name), ("product_name", product), ("property_name", property), ("value", value));
        if (picture is not null) tables.Add("BundlesExtension", ("asset_key", picture), ("bundle_name", name));
    }

    /// <param name="name">The transaction; the game shows the names of offers as their titles.</param>
    /// <param name="bundle">What it grants.</param>
    /// <param name="cost">Wallet values, "store:" and a store purchase, or null for a gift: without a limit only the server itself gives it.</param>
    /// <param name="condition">An expression.</param>
    /// <param name="limit">How often a player may do it; 0 for no limit.</param>
    /// <param name="tag">Its name in analytics.</param>
    public void Transaction(string name, string bundle, string? cost = null, string? condition = null, int limit = 0, string? tag = null)
    {
        var isStorePurchase = cost?.StartsWith(StorePrefix, StringComparison.Ordinal) == true;
        if (cost is not null) WriteCost(name, cost, isStorePurchase);
        else if (limit == 0) condition = "wyx::is_server_triggered()";
        tables.Add("wyx.transactions", ("analytics_tag", tag ?? name), ("bundle_name", bundle), ("claims_limit", limit > 0 ? limit : null),
            ("condition_expression", condition), ("cost_name", cost is null ? null : name),
            ("cost_type", isStorePurchase ? "money" : cost is null ? "free" : "wallet"), ("name", name));
    }

    private void WriteCost(string name, string cost, bool isStorePurchase)
    {
        tables.Add("wyx.costs", ("name", name));
        if (isStorePurchase)
        {
            tables.Add("wyx.inapp_costs", ("cost_name", name), ("inapp_name", cost[StorePrefix.Length..]));
            return;
        }
        foreach (var (product, property, value) in Parse(cost))
            tables.Add("wyx.products_costs", ("cost_name", name), ("product_name", product), ("property_name", property), ("value", value));
    }

    private static IEnumerable<(string Product, string Property, int Value)> Parse(string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(part => part.Split('.', '=')).Select(part => (part[0], part[1], int.Parse(part[2])));
}
