/*
 * Turns a product into text for the player: footballers combine a configured display name with the
 * text of their type, everything else gets the text of its name.
 */
using Foundation.Config;
using Foundation.Economy;
using Rules.Tables;

namespace Game.Progression;

public static class WyxUtils
{
    /// <summary>The product's name for the player.</summary>
    public static string GetLocalizedProductName(string productName) => WyxHelper.GetProduct(productName) is { } product
        ? GetLocalizedProductName(product)
        : TextOf(productName);

    public static string GetLocalizedProductName(IProduct product)
    {
        if (!product.IsFootballer()) return TextOf(product.Name);
        // First throws when no row has this ProductId, so each footballer product needs its row.
        var row = ConfigurationService.Get<FootballerInfo>().Values.First(footballer => footballer.ProductId == product.Name);
        return $"{row.DisplayName} - {TextOf(row.Type)}";
    }

    /// <summary>
    /// Getting the key back counts as untranslated: "coin" then becomes "Coin".
    /// </summary>
    private static string TextOf(string name) =>
        LocalizationService.GetLocalizedText(name) is var text && text != name ? text : name.Length == 0 ? "" : char.ToUpperInvariant(name[0]) + name[1..];
}
