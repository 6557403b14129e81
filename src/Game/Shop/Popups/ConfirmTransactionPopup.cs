using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Game.Packs;

namespace Game.Shop;

/// <summary>Asks before something is paid with coins or cash.</summary>
public class ConfirmTransactionPopup : PromoSetConfigurablePopup
{
    private string transactionId = "", placement = "";
    private bool isPurchasing;
    private double opened;

    public Task SetupAsync(string transactionId, string bundleSpriteAssetKey, string placement, bool showCloseButton)
    {
        (this.transactionId, this.placement) = (transactionId, placement);
        return SetupAsync(transactionId, bundleSpriteAssetKey, showCloseButton);
    }

    public override Task OnUIEnter()
    {
        EventDispatcher.GlobalInstance.AddSubscriber(PendingPurchaseWyxUpdateHandler.SuccessEventId, OnSuccess, this, ThreadPreference.MainThread);
        opened = Time.RealNow;
        return base.OnUIEnter();
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        EventDispatcher.GlobalInstance.RemoveSubscriber(this);
        return base.OnUIExit(fromTopOfStack);
    }

    protected override void SetupButton() => ConfirmButton!.Clicked += () => OnProceedButtonClick().Forget();

    private async Task OnProceedButtonClick()
    {
        // The second click of a double click on the price in the shop would pay unasked.
        if (isPurchasing || Time.RealNow - opened < EventSystem.DoubleClickSeconds) return;
        isPurchasing = true;
        if (!await WyxHelper.CheckIfEnoughCurrencyAndPerformTransaction(transactionId, OnCompleted, placement)) Close();
    }

    /// <summary>Whatever the server refuses is told already, but not what did not even get to it.</summary>
    private void OnCompleted(TransactionResult result)
    {
        // After a purchase the popup closes, but the button can still be pressed until it has gone.
        isPurchasing = result.Success;
        if (result.Error is GeneralTransactionError) GenericPopupUtils.EnterGenericErrorPopup(addToQueue: false).Forget();
    }

    private void OnSuccess(object key, object?[] args)
    {
        if (new EventArgumentsWrapper(args).TransactionId == transactionId) Close();
    }
}

/// <summary>The same for a pack, whose contents it tells.</summary>
public sealed class ConfirmPurchasePackInfoPopup : ConfirmTransactionPopup
{
    [Serialized] private PackInfo packInfo = null!;

    public new Task SetupAsync(string transactionId, string packId, string placement, bool showCloseButton = true)
    {
        var contents = SoccerGachaPack.GetGachaPackContents(packId);
        packInfo.Setup(contents);
        return base.SetupAsync(transactionId, contents.PackAsset, placement, showCloseButton);
    }
}

/// <summary>What is in a pack that is not for sale here.</summary>
public sealed class PackInfoPopup : PromoSetConfigurablePopup
{
    [Serialized] private PackInfo packInfo = null!;

    public Task SetupAsync(string packId)
    {
        var contents = SoccerGachaPack.GetGachaPackContents(packId);
        packInfo.Setup(contents);
        return SetupAsync("", contents.PackAsset, showCloseButton: true);
    }
}
