using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>Starts what the player buys by a press on an offer.</summary>
public sealed class PurchaseHandler(Action<string, bool> onEnded)
{
    private readonly HashSet<string> campaignsWithoutPopup = [];

    /// <summary>A second press pays nothing twice.</summary>
    private readonly PerPlayer<HashSet<string>> underWay = new(static () => []);

    /// <summary>Nothing covers the screen while something of this campaign is bought.</summary>
    public void SkipPendingPopupForCampaign(string campaignId) => campaignsWithoutPopup.Add(campaignId);

    public ActionResult HandlePurchase(Offer offer, string transactionId, string placement)
    {
        if (!WyxHelper.HasEnoughCurrency(transactionId, out var currency, out var missing))
        {
            WyxHelper.SendNotEnoughCurrencyEvent(currency, missing);
            return ActionResult.Fail;
        }
        var hasPopup = !campaignsWithoutPopup.Contains(offer.Config.CampaignId);
        var own = underWay.Value;
        if (!own.Add(transactionId))
        {
            // He may have left the popup, and wonder what has become of his money.
            if (hasPopup) ZelmoraPendingPurchasePopup.ReopenPendingPurchasePopup(transactionId);
        }
        else if (hasPopup) ZelmoraPendingPurchasePopup.OpenPendingPurchasePopup(transactionId, placement, onCompleted: OnCompleted);
        else WyxHelper.PerformTransaction(transactionId, OnCompleted, placement).Forget();
        return ActionResult.Delayed;

        void OnCompleted(TransactionResult result)
        {
            own.Remove(transactionId);
            // Most ends are known already; a refusal before the purchase began is not.
            if (!result.IsPaidButNotGranted) onEnded(transactionId, result.Success);
        }
    }
}
