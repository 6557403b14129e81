/*
 * Shows a prize as a picture with an optional title. Packs take their picture from the pack
 * contents, other products from the product configuration.
 */
using System.Globalization;
using Engine;
using Foundation.Config;
using Foundation.Economy;
using Foundation.Ui;
using Game.Packs;
using Rules.Tables;

namespace Game.App;

/// <summary>The prize that comes next, as a picture, and by its name where there is room.</summary>
[Requires(typeof(SpriteAssetLoader))]
public sealed class NextPrizeView : Component
{
    [Serialized] private Image picture = null!;
    [Serialized] private Label? title;

    public void Show(IProductPropertyValue prize)
    {
        var product = prize.Product;
        var name = LocalizationService.GetLocalizedText(product.Name);
        // A pack shows its name alone, while another product with value 50 reads "name x50".
        // Without a title label the line does nothing.
        title?.Text = product.IsGacha() ? name : string.Create(CultureInfo.InvariantCulture, $"{name} x{prize.Value}");
        var asset = product.IsGacha()
            ? SoccerGachaPack.GetGachaPackContents(product.Name).PackAsset
            : ConfigurationService.Get<ProductsExtension>().GetValueOrDefault(product.Name)?.AssetKey;
        // A product without a configured asset leaves the picture as it was.
        if (asset is not null) GetComponent<SpriteAssetLoader>()!.LoadSpriteAssetKeyAsync(asset, picture, DestroyedToken).Forget();
    }
}
