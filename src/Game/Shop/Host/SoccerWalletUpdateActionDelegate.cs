using Engine;
using Foundation.Economy;
using Foundation.Ui;
using Game.Packs;

namespace Game.Shop;

/// <summary>A purchase has ended: packs open, anything else is shown.</summary>
public sealed class SoccerWalletUpdateActionDelegate(SoccerGachaService gachaService) : DefaultWalletUpdateActionsDelegate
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
        else if (SoccerActionDelegate.PictureOf(transaction.Name) is { Length: > 0 } picture)
            GameUIManager.Instance.EnterAsyncWithParameters<CustomPurchaseCompletePopup>(popup => popup.SetupAsync(transaction.Name, picture, showCloseButton: false)).Forget();
        else
            GameUIManager.Instance.EnterAsyncWithParameters<PurchaseCompletePopup>(popup => popup.SetupAsync(transaction.Name)).Forget();
    }

    public override void ProcessFailedTransaction(WyxUpdate update) => GenericPopupUtils.EnterGenericErrorPopup().Forget();
}
