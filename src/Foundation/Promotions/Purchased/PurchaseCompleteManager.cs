/*
 * Fills and closes the popup that follows a purchase. InitializePurchaseComplete asks the host for
 * the transaction's product ids, narrows the popup if that is switched on, has the scroll adapter
 * build the cards and then raises OnPurchaseCompleteInitialized. The adapter calls back into
 * LoadLayoutsEvaluation to choose a layout, so a subclass can change the matching there.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>Whether products like this one look as the key's configuration says.</summary>
public delegate bool LoadLayoutsEvaluation(string configurationKey, string productId);

/// <summary>Shows what was bought: a card for each product of the transaction.</summary>
public class PurchaseCompleteManager : Component
{
    [Serialized] private PurchaseCompleteScrollAdapter purchaseCompleteScrollAdapter = null!;

    /// <summary>The popup around it narrows when few cards need less room.</summary>
    [Serialized] private bool shouldToggleSizeWithNumberOfCards;
    [Serialized] private RectTransform? backgroundTransform;
    [Serialized] private float narrowVersionWidth = 800;

    public event Action? OnPurchaseCompleteInitialized;

    public void InitializePurchaseComplete(string transactionId)
    {
        var productIds = PromoManager.ProductInfoDelegate.GetTransactionProductIds(transactionId) ?? [];
        // Comes before LoadLayouts, which centres the row by the view's length at that moment.
        if (shouldToggleSizeWithNumberOfCards) AdjustPopupSize(productIds.Count);
        purchaseCompleteScrollAdapter.LoadLayouts(transactionId, productIds, LoadLayoutsEvaluation);
        OnPurchaseCompleteInitialized?.Invoke();
    }

    /// <summary>The player has seen enough.</summary>
    public virtual void ExitPurchaseComplete() => purchaseCompleteScrollAdapter.Owner.SetActive(false);

    /// <summary>
    /// Case counts: the key "gems" fits "gems_500" but not "Gems_500".
    /// </summary>
    protected virtual bool LoadLayoutsEvaluation(string configurationKey, string productId) => productId.Contains(configurationKey, StringComparison.Ordinal);

    protected override void OnCreated()
    {
        if (!shouldToggleSizeWithNumberOfCards || backgroundTransform is null || narrowVersionWidth < backgroundTransform.SizeDelta.X) return;
        Log.Error($"\"{Owner.Path}\": narrowVersionWidth should be lower than the popup's width.");
        // With a popup of 700 and a narrow width of 800, narrowing would widen it, so the width
        // becomes 699.
        narrowVersionWidth = backgroundTransform.SizeDelta.X - 1;
    }

    private void AdjustPopupSize(int cardCount)
    {
        if (backgroundTransform is null) return;
        var list = purchaseCompleteScrollAdapter;
        // Reckons with the default card width and no spacing. With cards of 300, a narrow width of
        // 800 and a list SizeDelta.X of -100, two cards narrow the popup (600 < 700) and three do
        // not (900).
        if (list.Parameters.DefaultConfigurationData.CardWidth * cardCount < narrowVersionWidth + list.RectTransform.SizeDelta.X)
            backgroundTransform.SizeDelta = backgroundTransform.SizeDelta with { X = narrowVersionWidth };
    }
}
