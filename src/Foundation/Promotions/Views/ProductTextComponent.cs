/*
 * Asks the product delegate a numbered question about a product or transaction, and writes the
 * answer to a label, inside a pattern if one is set. The answer comes back directly from the call,
 * so the component is ready when ReloadComponentAsync returns, even if the answer is empty.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>What the host knows of a product or a transaction: its price, its amount and the like.</summary>
public abstract class ProductTextComponent : ReloadableComponent
{
    /// <summary>Takes the answer in its place {0}; empty for the bare answer.</summary>
    [Serialized] private string originalString = "";

    [Serialized] private bool localizeString;
    [Serialized] private string productId = "", transactionId = "";

    /// <summary>The question, by its number at the host.</summary>
    [Serialized] private int operation;

    public override Task<bool> ReloadComponentAsync()
    {
        var words = PromoManager.LocalizationDelegate;
        // With localizeString on, originalString is a key to look up; otherwise it is the pattern
        // itself.
        var template = localizeString ? words.GetLocalizedString(originalString) : originalString;
        var answer = PromoManager.ProductInfoDelegate.Execute(operation, productId, transactionId);
        // The pattern "Only {0}" and the answer "4.99" give "Only 4.99". An empty answer is shown
        // as it is, so that the pattern does not appear with a gap in it.
        SetComponentText(answer == "" || template == "" ? answer : words.ReplaceString(template, answer));
        return Ready();
    }

    public override bool Set(string member, object value)
    {
        switch (member)
        {
            case "ProductId": productId = RuleValues.To<string>(value); return true;
            case "TransactionId": transactionId = RuleValues.To<string>(value); return true;
            case "OriginalString": originalString = RuleValues.To<string>(value); return true;
            case "LocalizeString": localizeString = RuleValues.To<bool>(value); return true;
            case "Operation": operation = RuleValues.To<int>(value); return true;
            default: return base.Set(member, value);
        }
    }

    protected abstract void SetComponentText(string text);
}

[Requires(typeof(Label))]
public sealed class ProductEngineTextComponent : ProductTextComponent
{
    protected override void SetComponentText(string text) => GetComponent<Label>()!.Text = text;
}

[Requires(typeof(RichLabel))]
public sealed class ProductRichTextComponent : ProductTextComponent
{
    protected override void SetComponentText(string text) => GetComponent<RichLabel>()!.Text = text;
}
