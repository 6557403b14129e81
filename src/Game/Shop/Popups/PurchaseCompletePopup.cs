using Engine;
using Foundation.Promotions;
using Foundation.Ui;

namespace Game.Shop;

/// <summary>Something has been bought that has no picture of its own.</summary>
public sealed class PurchaseCompletePopup : UIFoundationComponent
{
    [Serialized] private ProductEngineTextComponent transactionComponent = null!;
    [Serialized] private Button button = null!;
    [Serialized] private PurchaseCompleteManager cards = null!;

    protected override BlurExtent BlurBehind => BlurExtent.Everything;

    public Task SetupAsync(string transactionId)
    {
        transactionComponent.Set("TransactionId", transactionId);
        transactionComponent.ReloadComponentAsync().Forget();
        cards.InitializePurchaseComplete(transactionId);
        button.Clicked += cards.ExitPurchaseComplete;
        return Task.CompletedTask;
    }
}
