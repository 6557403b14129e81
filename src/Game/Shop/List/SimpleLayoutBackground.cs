using Engine;

namespace Game.Shop;

/// <summary>Lies behind the offers of a segment and scrolls with them.</summary>
public sealed class SimpleLayoutBackground : Component
{
    [Serialized] private Padding padding;

    /// <summary>From its edges to the first and the last offer.</summary>
    public Padding Padding => padding;

    /// <param name="inset">From the start of the view.</param>
    public void UpdatePosition(float inset, float length, float viewLength, bool isHorizontal)
    {
        var isVisible = inset + length > 0 && inset < viewLength;
        Owner.SetActive(isVisible);
        if (isVisible) RectTransform.SetInsetAndSize(isHorizontal ? RectEdge.Left : RectEdge.Top, inset, length);
    }
}
