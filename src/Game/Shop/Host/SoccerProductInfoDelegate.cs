/*
 * Supplies the texts that offers show for prices, descriptions, amounts and missing currency.
 * Prices are looked up with the player's Tier where the plain id is unknown, so Tier must be kept
 * current from outside. The last shortage comes from an event subscription that lasts until
 * Dispose. Where a price, description or amount cannot be found, a bracketed marker such as
 * [NoPrice] stands in its place.
 */
using System.Globalization;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>What offers write about what they sell.</summary>
public sealed class SoccerProductInfoDelegate : ProductInfoDelegate, IDisposable
{
    private const string NoAmount = "[NoAmount]";

    /// <summary>
    /// The order decides: the first property that is not 0 wins, so a product with both cards and a
    /// level shows its cards.
    /// </summary>
    private static readonly string[] PropertiesIds = ["amount", "cards", "level"];

    /// <summary>
    /// Groups digits by a space whatever the device's culture: 12500 is written "12 500".
    /// </summary>
    private static readonly NumberFormatInfo ByThousands = new() { NumberGroupSeparator = " " };

    /// <summary>How much was lacking when the player last could not pay.</summary>
    private long lastMissingAmount;

    public SoccerProductInfoDelegate() =>
        GlobalEventDispatcher.AddSubscriber<WyxHelperEvents.OnNotEnoughCurrencyEvent>(missing => lastMissingAmount = missing.Amount, this);

    /// <summary>The number of the player's stadium: packs grow with it, and offers name them without.</summary>
    public string Tier { get; set; } = "1";

    public void Dispose() => GlobalEventDispatcher.RemoveSubscriber(this);

    public override List<string> GetTransactionProductIds(string transactionId) => WyxHelper.GetTransactionProductIds(transactionId);

    protected override void Register()
    {
        base.Register();
        RegisterMethod(7, GetMissingAmount);
    }

    protected override string GetPrice(string productId, string transactionId) =>
        WyxHelper.GetSinglePriceForTransaction(OfTier(transactionId)) is { Length: > 0 } price ? price : "[NoPrice]";

    protected override string GetTransactionDescription(string productId, string transactionId)
    {
        if (string.IsNullOrEmpty(transactionId)) return "[NoTransactionDescription]";
        // Getting the id back means there is no translation, and the description is then built
        // from the words of the id itself.
        if (PromoManager.LocalizationDelegate.GetLocalizedString(transactionId) is var text && text != transactionId) return text;
        var words = StringUtils.ConvertToHumanReadableText(StringUtils.ConvertToCamelCase(transactionId, '_'));
        return StringUtils.ConvertToSentenceCase(words).Replace("Of", "of", StringComparison.Ordinal);
    }

    protected override string GetAmount(string productId, string transactionId)
    {
        if (string.IsNullOrEmpty(productId) || string.IsNullOrEmpty(transactionId)) return NoAmount;
        foreach (var property in PropertiesIds)
        {
            // Skips a property whose value is 0 and otherwise binds the value: amount 0 and cards
            // 1500 give "1 500".
            if (WyxHelper.GetTransactionBundleProductValueForProperty(productId, transactionId, property) is not (not 0 and var value)) continue;
            // A level is no amount.
            return property == "level" ? "" : value.ToString("N0", ByThousands);
        }
        return NoAmount;
    }

    /// <summary>
    /// An id that already names a transaction stays as it is; otherwise "pack" with Tier "3"
    /// becomes "pack_3".
    /// </summary>
    private string OfTier(string transactionId) => WyxHelper.GetTransaction(transactionId) is null ? $"{transactionId}_{Tier}" : transactionId;

    /// <summary>What the wallet lacks for a transaction, or lacked for the last one that could not be paid.</summary>
    private string GetMissingAmount(string productId, string transactionId)
    {
        // An empty id asks for the remembered shortage, which is "0" before any event. With an id
        // the wallet is checked afresh, and enough currency gives empty text.
        if (transactionId == "") return lastMissingAmount.ToString("N0", ByThousands);
        return WyxHelper.HasEnoughCurrency(transactionId, out _, out var missing) ? "" : missing.ToString("N0", ByThousands);
    }
}
