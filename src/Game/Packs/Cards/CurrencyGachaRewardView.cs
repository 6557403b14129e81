/*
 * Fills a reward view with the amount, the localized product name and the picture of a currency
 * card, and leaves it untouched for other card data.
 */
using System.Globalization;
using Engine;
using Foundation.Config;
using Foundation.Ui;

namespace Game.Packs;

/// <summary>Coins, cash or points.</summary>
[Requires(typeof(SpriteAssetLoader))]
public sealed class CurrencyGachaRewardView : GachaCardRewardView
{
    [Serialized] private Label amountText = null!, productNameText = null!;
    [Serialized] private Image productSprite = null!;

    public override void SetViewData(IGachaCardData cardData)
    {
        if (cardData is not CurrencyGachaCardData card) return;
        amountText.Text = card.Amount.ToString(CultureInfo.CurrentCulture);
        productNameText.Text = LocalizationService.GetLocalizedText(card.ProductId);
        // Not waited for: the texts are there at once, the picture follows when it is loaded,
        // under a token tied to this component's destruction.
        GetComponent<SpriteAssetLoader>()!.LoadSpriteAssetKeyAsync(card.SpriteAssetKey, productSprite, DestroyedToken).Forget();
    }
}
