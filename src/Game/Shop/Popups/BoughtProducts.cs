/*
 * Switches between one amount and a set of cards, by how many products the transaction has. Set
 * has to deliver the TransactionId before ReloadComponentAsync looks the products up.
 */
using Engine;
using Foundation.Economy;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>A single product that was bought tells its amount; of several, each has a card.</summary>
public sealed class BoughtProducts : ReloadableComponent
{
    [Serialized] private SceneObject amount = null!;
    [Serialized] private PurchaseCompleteManager cards = null!;

    private string transactionId = "";

    public override Task<bool> ReloadComponentAsync()
    {
        // No products at all also count as not single: the amount is hidden and the cards are set
        // up.
        var isSingle = WyxHelper.GetTransactionProductIds(transactionId).Count == 1;
        amount.SetActive(isSingle);
        cards.Owner.SetActive(!isSingle);
        if (!isSingle) cards.InitializePurchaseComplete(transactionId);
        return Ready();
    }

    public override bool Set(string member, object value)
    {
        if (member != "TransactionId") return base.Set(member, value);
        transactionId = RuleValues.To<string>(value);
        return true;
    }
}
