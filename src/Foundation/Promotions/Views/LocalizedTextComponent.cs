/*
 * Builds a text in up to three steps and writes it to a label. Localized turns baseTag into a
 * text, or returns it unchanged if LocalizeString is off. ReloadComponentAsync then places it
 * inside formattedString, if there is one, and hands it to SetLocalizedComponentText. The
 * composite kind uses that last step to wrap the result once more.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>A text by its key, perhaps inside another one.</summary>
public abstract class LocalizedTextComponent : ReloadableComponent
{
    [Serialized] private string baseTag = "";

    /// <summary>Takes the text in its place {0}.</summary>
    [Serialized] private string formattedString = "";

    /// <summary>False: the key is the text.</summary>
    [Serialized] protected bool LocalizeString { get; private set; } = true;

    public override Task<bool> ReloadComponentAsync()
    {
        var text = Localized(baseTag);
        // formattedString is itself the pattern and is not looked up, unlike baseTag.
        SetLocalizedComponentText(formattedString == "" ? text : PromoManager.LocalizationDelegate.ReplaceString(formattedString, text));
        return Ready();
    }

    public override bool Set(string member, object value)
    {
        switch (member)
        {
            case "BaseTag": baseTag = RuleValues.To<string>(value); return true;
            case "FormattedString": formattedString = RuleValues.To<string>(value); return true;
            default: return base.Set(member, value);
        }
    }

    protected abstract void SetLocalizedComponentText(string text);

    /// <summary>
    /// One switch for all keys of the component: with it off, the composite kind takes its
    /// compositeTag literally too.
    /// </summary>
    protected string Localized(string tag) => LocalizeString ? PromoManager.LocalizationDelegate.GetLocalizedString(tag) : tag;
}

[Requires(typeof(Label))]
public sealed class LocalizedEngineTextComponent : LocalizedTextComponent
{
    protected override void SetLocalizedComponentText(string text) => GetComponent<Label>()!.Text = text;
}

[Requires(typeof(RichLabel))]
public sealed class LocalizedRichTextComponent : LocalizedTextComponent
{
    protected override void SetLocalizedComponentText(string text) => GetComponent<RichLabel>()!.Text = text;
}

/// <summary>The text inside a pattern that has a key of its own.</summary>
[Requires(typeof(RichLabel))]
public sealed class CompositeRichTextComponent : LocalizedTextComponent
{
    [Serialized] private string compositeTag = "";

    public override bool Set(string member, object value)
    {
        // Other names go on to the base, so that "BaseTag" and "FormattedString" keep working
        // here.
        if (member != "CompositeTag") return base.Set(member, value);
        compositeTag = RuleValues.To<string>(value);
        return true;
    }

    /// <summary>
    /// The outer pattern comes last: the text "5" in the formattedString "x{0}" gives "x5", and a
    /// composite pattern "Only {0}" makes it "Only x5".
    /// </summary>
    protected override void SetLocalizedComponentText(string text) =>
        GetComponent<RichLabel>()!.Text = PromoManager.LocalizationDelegate.ReplaceString(Localized(compositeTag), text);
}
