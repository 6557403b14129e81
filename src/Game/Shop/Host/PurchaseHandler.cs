using Engine;
using Foundation.Economy;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>Starts what the player buys by a press on an offer.</summary>
public sealed class PurchaseHandler(Action<string, bool> onEnded)
{
    private readonly HashSet<string> campaignsWithoutPopup = [];

    /// <summary>A second press pays nothing twice.</summary>
    private readonly HashSet<string> underWay = [];

    /// <summary>Nothing covers the screen while something of this campaign is bought.</summary>
    public void SkipPendingPopupForCampaign(string campaignId) => campaignsWithoutPopup.Add(campaignId);

    public ActionResult HandlePurchase(Offer offer, string transactionId, string placement)
    {
        if (!WyxHelper.HasEnoughCurrency(transactionId, out var currency, out var missing))
        {
            WyxHelper.SendNotEnoughCurrencyEvent(currency, missing);
            return ActionResult.Fail;
        }
        if (!underWay.Add(transactionId)) return ActionResult.Delayed;
        if (campaignsWithoutPopup.Contains(offer.Config.CampaignId)) WyxHelper.PerformTransaction(transactionId, OnCompleted, placement).Forget();
        else ZelmoraPendingPurchasePopup.OpenPendingPurchasePopup(transactionId, placement, OnCompleted);
        return ActionResult.Delayed;

        void OnCompleted(TransactionResult result)
        {
            underWay.Remove(transactionId);
            // Most ends are known already; a refusal before the purchase began is not.
            if (!result.IsPaidButNotGranted) onEnded(transactionId, result.Success);
        }
    }
}
