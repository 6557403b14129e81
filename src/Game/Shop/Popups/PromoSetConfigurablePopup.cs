/*
 * Fills and wires popups that are about one transaction. A derived class calls SetupAsync, which
 * describes the transaction as named values for the template and connects the buttons. SetupButton
 * decides what confirming does: it closes the popup unless a derived class overrides it.
 */
using Engine;
using Foundation.Economy;
using Foundation.Promotions;
using Foundation.Ui;

namespace Game.Shop;

/// <summary>Tells of one purchase. Its template says what goes where, as those of offers do.</summary>
public abstract class PromoSetConfigurablePopup : UIFoundationComponent
{
    [Serialized] private Button? closeButton;
    [Serialized] private PromoSetComponent promoSetComponent = null!;

    [Serialized] protected Button? ConfirmButton { get; private set; }

    protected override BlurExtent BlurBehind => BlurExtent.Everything;

    public override Task OnUIExit(bool fromTopOfStack)
    {
        // SetupAsync adds Close at each call, so an instance that is set up again would otherwise
        // collect handlers.
        closeButton?.RemoveAllListeners();
        return base.OnUIExit(fromTopOfStack);
    }

    protected Task SetupAsync(string transactionId, string bundleSpriteAssetKey, bool showCloseButton)
    {
        // Not awaited, so setup ends without waiting for the template to be filled.
        promoSetComponent.ProcessPromoSet(Describe(transactionId, bundleSpriteAssetKey)).Forget();
        SetupButton();
        closeButton?.Owner.SetActive(showCloseButton);
        if (closeButton is not null) closeButton.Clicked += Close;
        return Task.CompletedTask;
    }

    protected virtual void SetupButton()
    {
        if (ConfirmButton is not null) ConfirmButton.Clicked += Close;
    }

    protected void Close() => GameUIManager.Instance.ExitAsync(this).Forget();

    /// <summary>
    /// Only the first product and the first cost are described, so a bundle of three goes by its
    /// first product. Where there is none, an empty string keeps the key present.
    /// </summary>
    private static Dictionary<string, object> Describe(string transactionId, string bundleSpriteAssetKey) => new()
    {
        ["TransactionId"] = transactionId,
        ["ProductId"] = WyxHelper.GetTransactionProductIds(transactionId).FirstOrDefault("") ?? "",
        ["BundleSprite"] = bundleSpriteAssetKey,
        ["PriceSprite"] = WyxHelper.GetTransactionCostProductAmounts(transactionId)?.FirstOrDefault()?.Product.Name ?? "",
    };
}

/// <summary>What has just been bought.</summary>
public sealed class CustomPurchaseCompletePopup : PromoSetConfigurablePopup
{
    /// <summary>
    /// Opens the protected setup to callers; the confirm button keeps its default and just closes.
    /// </summary>
    public new Task SetupAsync(string transactionId, string bundleSpriteAssetKey, bool showCloseButton) => base.SetupAsync(transactionId, bundleSpriteAssetKey, showCloseButton);
}
