using Engine;
using Foundation.Promotions;
using Foundation.Ui;
using Game.Tabs;

namespace Game.Shop;

public sealed class ZelmoraShopManager : ShopManager
{
    /// <param name="redirectDisplayType">The section with which it opens; null: at the top.</param>
    /// <param name="onShopOpenCallback">Called when the list stands.</param>
    /// <param name="enterAnimationHash">The side from which it slides in; -1: it is simply there.</param>
    public static Task EnterShopAsync(DisplayType? redirectDisplayType, int segmentId, Offer? targetOffer, Action? onShopOpenCallback, int enterAnimationHash)
    {
        PromoManager.EventsDelegate.SendMenuStateEnterEvent("SHOP");
        return GameUIManager.Instance.EnterAsyncWithParameters<ShopWindow>(window =>
        {
            window.EnterWithAnimation(enterAnimationHash);
            return window.SetupAsync(new ShopRedirectOptions(redirectDisplayType, segmentId, targetOffer), onShopOpenCallback);
        });
    }

    public static void GoHome() => GameLoop.Current.Scenes.FindFirst<MainMenuStatesManager>()?.HUDWindowsController?.GotoMainMenu();
}
