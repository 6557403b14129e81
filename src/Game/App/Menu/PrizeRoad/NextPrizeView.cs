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

    public void Show(IProduct prize)
    {
        title?.Text = LocalizationService.GetLocalizedText(prize.Name);
        var asset = prize.IsGacha()
            ? SoccerGachaPack.GetGachaPackContents(prize.Name).PackAsset
            : ConfigurationService.Get<ProductsExtension>().GetValueOrDefault(prize.Name)?.AssetKey;
        if (asset is not null) GetComponent<SpriteAssetLoader>()!.LoadSpriteAssetKeyAsync(asset, picture, DestroyedToken).Forget();
    }
}
