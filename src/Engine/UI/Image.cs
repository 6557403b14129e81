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
    private bool keepsShape;
    private float fillAmount = 1;

    [Serialized]
    public Picture? Picture
    {
        get => picture;
        set
        {
            if (picture == value) return;
            picture = value;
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

    internal SoftMask? Hole { get; set; }

    /// <summary>In units; that of the rectangle without a picture.</summary>
    public Vector2 PictureSize => picture?.Size ?? RectTransform.Size;

    public void SetNativeSize() => RectTransform.SetSize(PictureSize);

    public Vector2 Measure(float width) => PictureSize;

    protected internal override void Draw(Batcher batcher, in Matrix4x4 place, Color color)
    {
        if (Hole is not null)
        {
            Hole.DrawAround(batcher, RectTransform, place, color);
            return;
        }
        var area = keepsShape ? Fitted(RectTransform.Rect, PictureSize) : RectTransform.Rect;
        if (Fill == FillMode.Radial && fillAmount < 1)
        {
            var (texture, part) = Pixels(batcher, area);
            RadialFill.Draw(batcher, texture, part, picture?.WithBleed(area) ?? area, place, fillAmount, FillsBackwards, color);
            return;
        }
        var cut = Fill != FillMode.None && fillAmount < 1;
        if (cut)
        {
            if (fillAmount <= 0) return;
            batcher.PushClip(Filled(area), place);
        }
        if (picture is not null) batcher.Draw(picture, area, place, color);
        else batcher.Fill(area, place, color);
        if (cut) batcher.PopClip();
    }

    private (Texture Texture, Rect Part) Pixels(Batcher batcher, Rect place)
    {
        var shown = picture?.At(place.Size, batcher.PixelsPerUnit);
        return shown is null ? (Texture.White, default) : (shown.Texture, shown.Part);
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
