/*
 * Presents an in-app purchase row with its type, default bundle and price. The row holds no price,
 * only the name of a price tier, which together with a currency code is the key into the price
 * table.
 */
using Foundation.Config;
using Rules.Wyx;

namespace Foundation.Economy;

public sealed class ConfigurationInAppPurchase(Inapp row) : ConfigurationBaseEntity, IInAppPurchase
{
    private IBundle? defaultBundle;

    public override string Name => row.Name;

    /// <summary>
    /// Matched exactly, including case: "Consumable" would end as Unknown.
    /// </summary>
    public InAppPurchaseType Type { get; } = row.Type switch
    {
        "consumable" => InAppPurchaseType.Consumable,
        "non-consumable" => InAppPurchaseType.NonConsumable,
        "subscription" => InAppPurchaseType.Subscription,
        _ => InAppPurchaseType.Unknown,
    };

    public IBundle DefaultBundle => defaultBundle ??= new ConfigurationBundle(row.DefaultBundleRef);

    public double GetAmount() => GetAmountForCurrency("USD");

    public double GetAmountForCurrency(string currencyCode) =>
        ConfigurationService.Get<InappPriceTierLocales>()
            .TryGetValue(new InappPriceTierLocales.Key(row.InappPriceTierName, currencyCode), out var price) ? price.Amount : 0;
}
