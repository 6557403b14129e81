using Engine;
using Foundation.Config;
using Foundation.Economy;
using Foundation.Promotions;
using Foundation.Ui;

namespace Game.Shop;

/// <summary>Currencies have cards of their own, anything else has that of its kind.</summary>
public sealed class SoccerPurchaseCompleteManager : PurchaseCompleteManager
{
    /// <summary>For purchases that have no picture of their own.</summary>
    public static Task EnterPurchaseCompleteAsync(string transactionId, bool addToQueue = true) => GameUIManager.Instance.EnterAsyncWithParameters<PurchaseCompletePopup>(
        popup => popup.SetupAsync(transactionId, LocalizationService.GetLocalizedText("purchase_complete"), shouldShowTransactionName: true), addToQueue);

    /// <summary>The cards leave with their popup.</summary>
    public override void ExitPurchaseComplete()
    {
        if (Owner.GetComponentInParent<UIFoundationComponent>() is { } popup) GameUIManager.Instance.ExitAsync(popup).Forget();
    }

    protected override bool LoadLayoutsEvaluation(string configurationKey, string productId) => WyxHelper.GetProduct(productId)?.Type switch
    {
        "currency" => base.LoadLayoutsEvaluation(configurationKey, productId),
        var type => type == configurationKey,
    };
}

/// <summary>The face of a footballer, by the name of his product.</summary>
public sealed class PortraitAssetComponent : AssetComponent<Picture>
{
    protected override string AssetKey => $"pictures/portraits/{base.AssetKey}";

    protected override void OnAssetSuccessfullyLoaded(Picture asset) => GetComponent<Image>()!.Picture = asset;
}
