using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Game.Packs;
using Game.Session;
using Game.Tabs;

namespace Game.Shop;

/// <summary>A purchase has ended: packs open, anything else is shown.</summary>
public sealed class SoccerWalletUpdateActionDelegate(SoccerGachaService gachaService, ZoStatesManager statesManager, GameNetworkManager networkManager) : DefaultWalletUpdateActionsDelegate
{
    private const string Gacha = "gacha";

    public override void ProcessRewards(WyxUpdate update)
    {
        var transaction = update.TransactionResult!.Transaction!;
        if (WyxHelper.IsTransactionOfSingleTypeOnly(transaction, Gacha))
        {
            var packs = WyxHelper.GetProductIdsForTypeFromProductPropertyValues(update.Changes?.GetValues() ?? [], Gacha);
            gachaService.OpenMultipleProductGachaPacks(packs).Forget();
        }
        else ShowAsync(transaction.Name).Forget();
    }

    /// <summary>A lost connection has a popup of its own.</summary>
    public override void ProcessFailedTransaction(WyxUpdate update)
    {
        if (networkManager.IsConnected) GenericPopupUtils.EnterGenericErrorPopup(addToQueue: false).Forget();
    }

    /// <summary>A store hands over late purchases while the game starts: the player hears of them when he is there.</summary>
    private async Task ShowAsync(string transactionId)
    {
        var buyer = UserService.UserData?.UserId;
        if (statesManager.GetActiveState() is not IMainMenu) await Wait.Until(() => statesManager.GetActiveState() is IMainMenu);
        // Somebody else may play by now.
        if (UserService.UserData?.UserId != buyer) return;
        if (SoccerActionDelegate.PictureOf(transactionId) is { Length: > 0 } picture)
            await GameUIManager.Instance.EnterAsyncWithParameters<CustomPurchaseCompletePopup>(popup => popup.SetupAsync(transactionId, picture, showCloseButton: false), addToQueue: true);
        else await SoccerPurchaseCompleteManager.EnterPurchaseCompleteAsync(transactionId);
    }
}
