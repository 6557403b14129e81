using Engine;

namespace Game.App;

/// <summary>Lets a band of light wander across its parent, again and again.</summary>
public sealed class ComingSoonWindowGlowScroll : Component
{
    [Serialized] private Image image = null!;

    /// <summary>Passes in a second.</summary>
    [Serialized] private float scrollSpeed = 0.5f;

    protected override void OnLateFrame()
    {
        var (band, panel) = (image.RectTransform, (RectTransform)image.Owner.Parent!.Transform);
        var part = (float)(Time.Now * scrollSpeed % 1);
        band.AnchoredPosition = band.AnchoredPosition with { X = (part - 0.5f) * (panel.Size.X + band.Size.X) };
    }
}
