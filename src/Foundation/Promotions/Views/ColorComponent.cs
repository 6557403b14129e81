/*
 * Tints an image with a colour that can be set as "ColorValues" and is applied at the next reload.
 */
using Engine;

namespace Foundation.Promotions;

public abstract class ColorComponent : ReloadableComponent
{
    [Serialized] protected Color Color { get; private set; } = Color.White;

    public override bool Set(string member, object value)
    {
        if (member != "ColorValues") return base.Set(member, value);
        Color = RuleValues.To<Color>(value);
        return true;
    }
}

[Requires(typeof(Image))]
public sealed class ImageColorComponent : ColorComponent
{
    [Serialized] private bool keepOriginalAlpha;

    private float originalAlpha;

    public override Task<bool> ReloadComponentAsync()
    {
        GetComponent<Image>()!.Color = keepOriginalAlpha ? Color.WithAlpha(originalAlpha) : Color;
        return Ready();
    }

    /// <summary>
    /// Read once, before a reload can overwrite it: an image that starts at 0.5 stays at 0.5,
    /// whatever alpha the new colour has.
    /// </summary>
    protected override void OnCreated() => originalAlpha = GetComponent<Image>()!.Alpha;
}
