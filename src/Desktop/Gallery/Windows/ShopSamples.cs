/*
 * Shows the shop's popups for goods that are named by their ids. Each opening goes through SetUp,
 * which has ShopGoods put a new wallet and three delegates in place before ShowGoods fills the
 * window. The wallet and the delegates are static, so the samples share them and the latest
 * opening replaces what the one before has set.
 */
using Foundation.Config;
using Foundation.Economy;
using Foundation.Promotions;
using Foundation.Ui;
using Game.Shop;

namespace Desktop;

/// <summary>A popup of the shop with what the game sells. Whoever buys has an empty wallet.</summary>
public abstract class ShopSample<T>(string name) : WindowSample<T>(name) where T : UIComponent
{
    /// <summary>
    /// Runs after Prepare. A new sample overrides this and not SetUp, or else it would skip the
    /// preparation.
    /// </summary>
    protected abstract Task ShowGoods(T window);

    protected override Task SetUp(T window)
    {
        ShopGoods.Prepare();
        return ShowGoods(window);
    }
}

public sealed class PackForSaleSample() : ShopSample<ConfirmPurchasePackInfoPopup>("A pack for sale")
{
    protected override Task ShowGoods(ConfirmPurchasePackInfoPopup window) => window.SetupAsync("star_pack_3", "star_pack_3", "gallery");
}

public sealed class CoinsForSaleSample() : ShopSample<ConfirmTransactionPopup>("Coins for sale")
{
    protected override Task ShowGoods(ConfirmTransactionPopup window) => window.SetupAsync("bag_of_coins", "bag_of_coins", "gallery", showCloseButton: true);
}

public sealed class PackSample() : ShopSample<PackInfoPopup>("What is in a pack")
{
    protected override Task ShowGoods(PackInfoPopup window) => window.SetupAsync("pack_golden_boot");
}

public sealed class BoughtSample() : ShopSample<CustomPurchaseCompletePopup>("Bought")
{
    protected override Task ShowGoods(CustomPurchaseCompletePopup window) => window.SetupAsync("captains_bundle", "captains_bundle", showCloseButton: false);
}

public sealed class BoughtWithoutPictureSample() : ShopSample<PurchaseCompletePopup>("Bought, no picture")
{
    /// <summary>
    /// This popup takes a finished text beside the id, looked up anew at each opening.
    /// </summary>
    protected override Task ShowGoods(PurchaseCompletePopup window) =>
        window.SetupAsync("captains_bundle", LocalizationService.GetLocalizedText("purchase_complete"), shouldShowTransactionName: true);
}

/// <summary>What the shop's popups ask for, from the tables alone.</summary>
internal static class ShopGoods
{
    /// <summary>
    /// One instance serves every opening, while the wallet and the other two delegates are made
    /// anew.
    /// </summary>
    private static readonly SoccerProductInfoDelegate ProductInfo = new();
    /// <summary>
    /// Null until a shop popup is first opened, then the wallet of the latest opening.
    /// </summary>
    private static GalleryWallet? wallet;

    public static void Prepare()
    {
        // The former wallet is disposed before the next is made, so two are never in use at once.
        wallet?.Dispose();
        wallet = new GalleryWallet();
        (PromoManager.DeliveryDelegate, PromoManager.ProductInfoDelegate, PromoManager.LocalizationDelegate) =
            (new AssetCatalogDeliveryDelegate(), ProductInfo, new LocalizationServiceDelegate());
    }
}
