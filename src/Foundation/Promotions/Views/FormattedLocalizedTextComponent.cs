/*
 * Looks up the text for baseTag, puts the text for formattedString into it, and leaves writing it
 * to a label to the subclass. Both fields are keys, not finished texts.
 */
using System.Globalization;
using Engine;

namespace Foundation.Promotions;

/// <summary>A text by its key, with another one in its place {0}.</summary>
public abstract class FormattedLocalizedTextComponent : ReloadableComponent
{
    [Serialized] private string baseTag = "", formattedString = "";

    public override Task<bool> ReloadComponentAsync()
    {
        var text = PromoManager.LocalizationDelegate.GetLocalizedString(baseTag);
        // "{0} left" with an argument found as "Two" gives "Two left". Without an argument nothing
        // is formatted, so braces in the text stay as they are and cannot raise a FormatException.
        if (formattedString != "") text = string.Format(CultureInfo.CurrentCulture, text, PromoManager.LocalizationDelegate.GetLocalizedString(formattedString));
        SetLocalizedComponentText(text);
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
}

[Requires(typeof(RichLabel))]
public sealed class FormattedLocalizedRichTextComponent : FormattedLocalizedTextComponent
{
    protected override void SetLocalizedComponentText(string text) => GetComponent<RichLabel>()!.Text = text;
}
