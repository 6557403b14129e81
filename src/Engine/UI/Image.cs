using System.Numerics;

namespace Engine;

public enum FillMode
{
    /// <summary>The whole picture.</summary>
    None,
    Horizontal,
    Vertical,

    /// <summary>Clockwise from the top.</summary>
    Radial,
}

/// <summary>Shows a picture, or a plain rectangle without one. A picture with a slice keeps the size of its edges.</summary>
public class Image : Graphic, IMeasured
{
    private Picture? picture;

    /// <summary>Stands in for a picture that is still being painted.</summary>
    private Picture? before;

    private bool keepsShape, isAwaited;
    private float fillAmount = 1;

    [Serialized]
    public Picture? Picture
    {
        get => picture;
        set
        {
            if (picture == value) return;
            (picture, before) = (value, null);
            LayoutGroup.MarkAbove(this);
        }
    }

    /// <summary>The picture keeps its proportions and stands in the middle of the rectangle.</summary>
    [Serialized] public bool KeepsShape { get => keepsShape; set => keepsShape = value; }

    [Serialized] public FillMode Fill { get; set; }

    /// <summary>From the right or the top instead.</summary>
    [Serialized] public bool FillsBackwards { get; set; }

    /// <summary>How much of the picture shows, 0 to 1; what is no number is ignored.</summary>
    [Serialized]
    public float FillAmount
    {
        get => fillAmount;
        set { if (!float.IsNaN(value)) fillAmount = Math.Clamp(value, 0, 1); }
    }

    /// <summary>Null for nearly all images.</summary>
    internal List<SoftMask>? Holes { get; set; }

    /// <summary>The picture, or that of an image below, is still being painted. What lies on this image waits for it.</summary>
    internal bool IsAwaited { get => isAwaited && Color.A > 0; private set => isAwaited = value; }

    /// <summary>In units; that of the rectangle without a picture.</summary>
    public Vector2 PictureSize => picture?.Size ?? RectTransform.Size;

    /// <summary>Another look of the same thing: the present picture stays until the next one can be shown.</summary>
    public void Exchange(Picture? next)
    {
        var present = before ?? picture;
        Picture = next;
        if (next is not null && next != present) before = present;
    }

    public Vector2 Measure(float width) => PictureSize;

    /// <summary>Ends when the picture can be shown in the image's present size.</summary>
    internal Task PictureReady() => picture?.ReadyAsync(Area.Size) ?? Task.CompletedTask;

    /// <summary>Asks for the picture without showing it.</summary>
    internal void Await(Batcher batcher)
    {
        picture?.For(Area.Size, batcher.PixelsPerUnit);
        IsAwaited = true;
    }

    protected internal override void Draw(Batcher batcher, in Matrix4x4 place, Color color)
    {
        if (Holes is { Count: > 0 })
        {
            SoftMask.DrawAround(Holes, batcher, RectTransform, place, color);
            return;
        }
        var area = Area;
        var shown = Shown(batcher, area);
        IsAwaited = false;
        if (Fill == FillMode.Radial && fillAmount < 1)
        {
            var pixels = shown?.At(area.Size, batcher.PixelsPerUnit);
            if (shown is not null && pixels is null) return;
            RadialFill.Draw(batcher, pixels?.Texture ?? Texture.White, pixels?.Part ?? default, shown?.WithBleed(area) ?? area, place, fillAmount, FillsBackwards, color);
            return;
        }
        var cut = Fill != FillMode.None && fillAmount < 1;
        if (cut)
        {
            if (fillAmount <= 0) return;
            batcher.PushClip(Filled(area), place);
        }
        if (shown is not null) IsAwaited = !batcher.Draw(shown, area, place, color) && shown.IsBeingPainted;
        else batcher.Fill(area, place, color);
        if (cut) batcher.PopClip();
    }

    private Rect Area => keepsShape ? Fitted(RectTransform.Rect, PictureSize) : RectTransform.Rect;

    private Picture? Shown(Batcher batcher, Rect area)
    {
        if (before is not null && picture!.For(area.Size, batcher.PixelsPerUnit) is not null) before = null;
        return before ?? picture;
    }

    private Rect Filled(Rect place)
    {
        if (Fill == FillMode.Horizontal)
        {
            var width = place.Width * fillAmount;
            return place with { X = FillsBackwards ? place.Right - width : place.X, Width = width };
        }
        var height = place.Height * fillAmount;
        return place with { Y = FillsBackwards ? place.Top - height : place.Y, Height = height };
    }

    private static Rect Fitted(Rect room, Vector2 size)
    {
        var scale = Math.Min(room.Width / Math.Max(1, size.X), room.Height / Math.Max(1, size.Y));
        return Rect.Between(room.Center - size * scale / 2, room.Center + size * scale / 2);
    }
}
