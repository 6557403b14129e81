using Engine;
using Foundation.Economy;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>Shows an amount only where a single product is bought: in a bundle nobody knows what it counts.</summary>
public sealed class AmountOfOneProduct : ReloadableComponent
{
    [Serialized] private SceneObject amount = null!;

    private string transactionId = "";

    public override Task<bool> ReloadComponentAsync()
    {
        amount.SetActive(WyxHelper.GetTransactionProductIds(transactionId).Count == 1);
        return Ready();
    }

    public override bool Set(string member, object value)
    {
        if (member != "TransactionId") return base.Set(member, value);
        transactionId = RuleValues.To<string>(value);
        return true;
    }
}
