/*
 * Gives a price tier its amount in a currency. The key joins tier name and currency code, so a
 * tier has one row per currency, and PostProcessData links the row to InappPriceTiers by the tier
 * name.
 */
using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.inapp_price_tier_locales", typeof(InappPriceTierLocale), "table_wyx.inapp_price_tier_locales", "0.6.0", DataSourceType.Legacy)]
public sealed class InappPriceTierLocales : ReferencingTable<InappPriceTierLocales.Key, InappPriceTierLocale>
{
    public override Key GetPrimaryKey(InappPriceTierLocale row) => new(row.InappPriceTierName, row.CurrencyCode);

    /// <summary>
    /// Both entries are cast, not converted, so a value of another type throws; the tier name comes
    /// first, as in GetPrimaryKey.
    /// </summary>
    public override Key ParsePrimaryKey(IReadOnlyDictionary<string, object?> keys) =>
        new((string)keys["inapp_price_tier_name"]!, (string)keys["currency_code"]!);

    public sealed class Key(string inappPriceTierName, string currencyCode)
        : ComposedPrimaryKey<string, string>(inappPriceTierName, currencyCode)
    {
        public string InappPriceTierName => Key1;
        public string CurrencyCode => Key2;
    }
}

/// <summary>The price of a tier in one currency.</summary>
public sealed class InappPriceTierLocale : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<InappPriceTier, InappPriceTiers, string>? inapppricetiernameref_foreignKey;

    /// <summary>
    /// A binary float, so 4.99 is held only approximately; compare or add amounts with rounding in
    /// mind.
    /// </summary>
    private float amount;
    private string currency_code = null!;
    private string inapp_price_tier_name = null!;

    public float Amount => amount;
    public string CurrencyCode => currency_code;
    public string InappPriceTierName => inapp_price_tier_name;

    public InappPriceTier InappPriceTierNameRef => inapppricetiernameref_foreignKey!.Val;

    public void PostProcessData(ITableProvider tables) => inapppricetiernameref_foreignKey = new(tables, inapp_price_tier_name);
}
