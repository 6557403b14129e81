/*
 * Confirms a purchase with a title, an optional transaction name and cards for what was bought.
 * SetupAsync fills all three from the transaction id, and the button leaves through the cards
 * rather than closing the popup itself.
 */
using Engine;
using Foundation.Promotions;
using Foundation.Ui;

namespace Game.Shop;

/// <summary>Something has been bought that has no picture of its own.</summary>
public sealed class PurchaseCompletePopup : UIFoundationComponent
{
    [Serialized] private Label titleText = null!;
    [Serialized] private ProductEngineTextComponent transactionComponent = null!;
    [Serialized] private Button button = null!;
    [Serialized] private PurchaseCompleteManager cards = null!;

    protected override BlurExtent BlurBehind => BlurExtent.Everything;

    public Task SetupAsync(string transactionId, string title, bool shouldShowTransactionName)
    {
        titleText.Text = title;
        transactionComponent.Owner.SetActive(shouldShowTransactionName);
        // Has to come before the reload, which would otherwise work without this transaction's id.
        transactionComponent.Set("TransactionId", transactionId);
        transactionComponent.ReloadComponentAsync().Forget();
        cards.InitializePurchaseComplete(transactionId);
        // In SoccerPurchaseCompleteManager this looks up the popup around the cards and exits it.
        button.Clicked += cards.ExitPurchaseComplete;
        return Task.CompletedTask;
    }
}
