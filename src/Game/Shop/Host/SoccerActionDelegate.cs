/*
 * Carries out what a press on an offer asks for. Purchase goes to a PurchaseHandler, while
 * RedirectToTarget reads its parameter as parts divided by '!' and opens a confirmation popup,
 * leads to the shop, or leaves the case to the base class. The redirects handled here start their
 * async work without awaiting it, so Success means begun, not finished. Ends of purchases arrive
 * both from the handler and from the wyx service's updates, and both lead to OnPurchaseComplete.
 * Dispose ends the subscription made in the constructor.
 */
using System.Globalization;
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Promotions;
using Foundation.Ui;
using Game.Progression;
using Game.Tabs;
using Rules.Tables;

namespace Game.Shop;

/// <summary>What the buttons of offers do in this game.</summary>
public sealed class SoccerActionDelegate : ActionDelegate, IDisposable
{
    private const string Shop = "Shop", ShopMenu = "shop_menu", StartPagePopup = "StartPagePopup";
    private const int BundlesSection = 120;

    private readonly IWyxService wyxService;
    private readonly TrophyRoadManager trophyRoadManager;
    private readonly ZoStatesManager statesManager;
    private readonly PurchaseHandler purchaseHandler;

    public SoccerActionDelegate(IWyxService wyxService, TrophyRoadManager trophyRoadManager, ZoStatesManager statesManager)
    {
        (this.wyxService, this.trophyRoadManager, this.statesManager) = (wyxService, trophyRoadManager, statesManager);
        purchaseHandler = new PurchaseHandler(OnPurchaseComplete);
        // For these two campaigns the handler performs the transaction directly instead of opening
        // its pending purchase popup.
        purchaseHandler.SkipPendingPopupForCampaign("shopcoinscards");
        purchaseHandler.SkipPendingPopupForCampaign("shoppremiumpackcards");
        wyxService.OnUpdateEvent += OnPurchaseCompleteCallback;
    }

    public void Dispose() => wyxService.OnUpdateEvent -= OnPurchaseCompleteCallback;

    /// <summary>What can be bought once only is no button any more.</summary>
    public override bool IsActionValid(ActionConfig action) =>
        action.MethodName != nameof(Purchase) || !wyxService.HasTransactionReachedLimit(WyxHelper.GetTransaction(action.Parameter), out _);

    /// <summary>The number of the player's stadium: packs grow with it, and so do their prices. 1 while nobody knows it.</summary>
    public async Task<int> GetCurrentTier()
    {
        var road = await trophyRoadManager.GetTrophyRoadStateAsync(new CancellationTokenSource());
        // A missing road or milestone gives null, which fails to parse just like text that is no
        // number, and the tier is then 1; "3" gives 3.
        return int.TryParse(road?.CurrentStadiumMilestone?.TierIdNumber, CultureInfo.InvariantCulture, out var tier) ? tier : 1;
    }

    protected override ActionResult Purchase(ActionParameters parameters) => purchaseHandler.HandlePurchase(parameters.Offer, parameters.ActionConfigParameter, Shop);

    protected override ActionResult RedirectToTarget(ActionParameters parameters)
    {
        // The number of parts counts: "Coin!x" matches with transaction "x", but "Coin" or
        // "Coin!x!y" falls through to the base class. BundleBadge matches with any number of parts
        // behind it.
        switch (parameters.ActionConfigParameter.Split('!'))
        {
            case ["Coin", var transaction]:
                GameUIManager.Instance.EnterAsyncWithParameters<ConfirmTransactionPopup>(popup => popup.SetupAsync(transaction, PictureOf(transaction), Shop, showCloseButton: true)).Forget();
                return ActionResult.Success;
            case ["GachaPack", var pack]:
                GameUIManager.Instance.EnterAsyncWithParameters<ConfirmPurchasePackInfoPopup>(popup => SetUpPackAsync(popup, pack)).Forget();
                return ActionResult.Success;
            case ["BundleBadge", ..]:
                ShowInShopAsync(parameters).Forget();
                return ActionResult.Success;
            default:
                return base.RedirectToTarget(parameters);
        }
    }

    /// <summary>
    /// A missing transaction, bundle, row or asset key each ends in an empty string, so callers
    /// never get null.
    /// </summary>
    internal static string PictureOf(string transaction) =>
        ConfigurationService.Get<BundlesExtension>().GetValueOrDefault(WyxHelper.GetTransaction(transaction)?.Bundle?.Name ?? "")?.AssetKey ?? "";

    private void OnPurchaseCompleteCallback(WyxUpdate update)
    {
        // Updates without a transaction result, or whose result has no transaction, are passed
        // over.
        if (update.TransactionResult is { Transaction.Name: var name } result) OnPurchaseComplete(name, result.Success);
    }

    private async Task ShowInShopAsync(ActionParameters parameters)
    {
        if (statesManager.GetActiveState() is not IMainMenu menu) return;
        var section = new DisplayType(BundlesSection);
        menu.GotoShop(section);
        // The menu may refuse. The offer must not come up when the player visits the shop later.
        if (!menu.MainMenuStatesManager.HasState<MainMenuShopSubState>()) return;
        // The display component is looked up only after this wait, because the section and offer
        // are shown inside the opened shop window.
        await GameUIManagerExtensions.WaitForWindowOpenAsync(typeof(ShopWindow));
        GameLoop.Current.Scenes.FindFirst<ShopDisplayComponent>()?.RedirectToShopSection(section, 0, parameters.Offer, skipAnimation: true, duration: 0);
        // The copy keeps the offer but replaces the BundleBadge text, so the base class receives
        // StartPagePopup as its target.
        base.RedirectToTarget(parameters with { ActionConfigParameter = StartPagePopup });
    }

    private async Task SetUpPackAsync(ConfirmPurchasePackInfoPopup popup, string pack)
    {
        var tier = await GetCurrentTier();
        // Offers name a pack without its tier: "gold" at tier 3 becomes "gold_3", which has to
        // equal the TransactionId of a GachaPack row.
        var transaction = string.Create(CultureInfo.InvariantCulture, $"{pack}_{tier}");
        var packId = ConfigurationService.Get<GachaPack>().Values.FirstOrDefault(row => row.TransactionId == transaction)?.Id
            ?? throw new InvalidOperationException($"GachaPack has no row that \"{transaction}\" sells.");
        await popup.SetupAsync(transaction, packId, ShopMenu);
    }
}
