using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a picture is painted from, at any scale, by any thread. It ends with its last user: a thread may still paint from it then.</summary>
internal abstract class PictureSource(string name, Vector2 size)
{
    public string Name { get; } = name;
    public Vector2 Size { get; } = size;
    public Border Slice { get; init; }
    public Border Bleed { get; init; }

    /// <summary>Another drawing for each size, not only the same one larger.</summary>
    public virtual bool IsRedrawn => false;

    /// <summary>Paints the picture and its bleed.</summary>
    /// <param name="area">Units that it fills; another size than its own only for pictures that are drawn anew.</param>
    public SKBitmap Paint(Vector2 area, float scale)
    {
        var whole = area + new Vector2(Bleed.Left + Bleed.Right, Bleed.Top + Bleed.Bottom);
        var (width, height) = ((int)MathF.Ceiling(whole.X * scale - 0.01f), (int)MathF.Ceiling(whole.Y * scale - 0.01f));
        var bitmap = new SKBitmap(new SKImageInfo(Math.Max(1, width), Math.Max(1, height), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        // Fills the last, broken pixel too, so that edges meet.
        canvas.Scale(bitmap.Width / whole.X, bitmap.Height / whole.Y);
        canvas.Translate(Bleed.Left, Bleed.Top);
        Draw(canvas, area);
        return bitmap;
    }

    protected abstract void Draw(SKCanvas canvas, Vector2 area);
}
