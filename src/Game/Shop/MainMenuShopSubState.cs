using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Promotions;
using Foundation.Ui;
using Game.Progression;
using Game.Tabs;

namespace Game.Shop;

/// <summary>The shop's tab.</summary>
public sealed class MainMenuShopSubState(
    MainMenuStatesManager mainMenuStatesManager, ContentDownloadManager contentDownloadManager, TrophyRoadManager trophyRoadManager, SoccerProductInfoDelegate productInfo)
    : ZoState(mainMenuStatesManager)
{
    /// <summary>Without an answer of store and server the shop opens with the prices that it knows.</summary>
    private const double LongestWaitForPrices = 2;

    /// <summary>Whoever comes back from the opening of a pack goes on where he was.</summary>
    private static DisplayType? sectionLeft;

    [Inject] private readonly HorizontalSwipeInputManager swipeInputManager = null!;

    private int enterAnimationHash = -1;
    private DisplayType? displayType = sectionLeft;

    /// <param name="displayType">The section with which it opens.</param>
    public void Initialize(int enterAnimationHash, DisplayType? displayType)
    {
        contentDownloadManager.TryToApplyDownloadedContent().Forget();
        (this.enterAnimationHash, this.displayType) = (enterAnimationHash, displayType);
    }

    public override async Task OnStateEnter()
    {
        mainMenuStatesManager.HUDWindowsController?.EnterHeaderAndFooterWindowsAsync(typeof(MainMenuShopSubState), false, true).Forget();
        await PreparePrices();
        try
        {
            await ZelmoraShopManager.EnterShopAsync(displayType, 0, null, null, enterAnimationHash);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // A screen that cannot be shown must not stop the menu's tabs.
            Log.Exception(e, "shop");
            mainMenuStatesManager.HUDWindowsController?.GotoMainMenu();
            GenericPopupUtils.EnterGenericErrorPopup().Forget();
            return;
        }
        swipeInputManager.Register();
    }

    public override Task OnStateExit()
    {
        swipeInputManager.Unregister();
        sectionLeft = GameLoop.Current.Scenes.FindFirst<ShopManager>()?.SectionInView;
        return GameUIManager.Instance.ExitAsync<ShopWindow>();
    }

    private async Task PreparePrices()
    {
        try
        {
            await Task.WhenAll(WyxHelper.RegisterInAppPurchases(), FindTier()).WithTimeout(LongestWaitForPrices, TimeKind.Unscaled);
        }
        catch (Exception e)
        {
            Log.Warning($"Some prices may be old: {e.Message}");
        }
    }

    private async Task FindTier()
    {
        if (await trophyRoadManager.GetTrophyRoadStateAsync(new CancellationTokenSource()) is { CurrentStadiumMilestone.TierIdNumber: { } tier }) productInfo.Tier = tier;
    }
}
