using SkiaSharp;

namespace Engine;

/// <summary>A letter's picture in the atlas; Left and Top lead from its origin on the baseline to its upper left corner, in pixels.</summary>
internal sealed record GlyphPicture(TexturePart? Texture, int Left, int Top);

/// <summary>Letters as white pictures at the sizes that the window shows. The stroke widens them: for outlines and fat words.</summary>
internal sealed class GlyphCache
{
    /// <summary>Places within a pixel that small letters are painted for, so that their stems stay sharp.</summary>
    public const int Shifts = 4;

    private const float SharpUpTo = 40;

    /// <summary>Letters of sizes that were shown once pile up: beyond this many pixels all begin anew.</summary>
    private const int LargestArea = 8_000_000;

    private readonly Dictionary<(Face, ushort, float Size, float Stroke, int Shift), GlyphPicture> pictures = [];
    private int width, height, area;

    public static GlyphCache Current { get; internal set; } = new();

    /// <summary>Changes when all letters were dropped: texts then ask for theirs again.</summary>
    public int Generation { get; private set; } = Gpu.Session << 16;

    /// <summary>Called at the start of each drawn frame.</summary>
    public void Refresh()
    {
        if ((width, height) == (Screen.Width, Screen.Height) && area < LargestArea) return;
        (width, height, area) = (Screen.Width, Screen.Height, 0);
        Generation++;
        foreach (var picture in pictures.Values) picture.Texture?.Dispose();
        pictures.Clear();
    }

    /// <param name="size">Pixels.</param>
    /// <param name="x">The letter's place in pixels; becomes the whole pixel that the picture belongs to.</param>
    public GlyphPicture Get(Face face, ushort glyph, float size, float stroke, ref float x)
    {
        var whole = MathF.Floor(x);
        var shift = size <= SharpUpTo ? (int)((x - whole) * Shifts + 0.5f) : 0;
        if (size <= SharpUpTo) x = whole;
        if (shift == Shifts) (shift, x) = (0, whole + 1);
        var key = (face, glyph, size, stroke, shift);
        return pictures.TryGetValue(key, out var picture) ? picture : pictures[key] = Paint(face, glyph, size, stroke, (float)shift / Shifts);
    }

    private unsafe GlyphPicture Paint(Face face, ushort glyph, float size, float stroke, float shift)
    {
        using var font = new SKFont(face.Typeface, size) { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
        using var outline = font.GetGlyphPath(glyph);
        if (outline is null || outline.IsEmpty) return new GlyphPicture(null, 0, 0);
        outline.Transform(SKMatrix.CreateTranslation(shift, 0));
        var box = outline.TightBounds;
        box.Inflate(stroke / 2 + 1, stroke / 2 + 1);
        var (left, top) = ((int)MathF.Floor(box.Left), (int)MathF.Floor(box.Top));

        using var bitmap = new SKBitmap(new SKImageInfo((int)MathF.Ceiling(box.Right) - left, (int)MathF.Ceiling(box.Bottom) - top, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(-left, -top);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeWidth = stroke, StrokeJoin = SKStrokeJoin.Round };
        // Letters overlap inside: the stroke goes under the fill.
        if (stroke > 0)
        {
            paint.Style = SKPaintStyle.Stroke;
            canvas.DrawPath(outline, paint);
            paint.Style = SKPaintStyle.Fill;
        }
        canvas.DrawPath(outline, paint);
        area += bitmap.Width * bitmap.Height;
        var pixels = new ReadOnlySpan<byte>((void*)bitmap.GetPixels(), bitmap.ByteCount);
        return new GlyphPicture(PictureBaker.Current.Atlas.Add(bitmap.Width, bitmap.Height, pixels), left, top);
    }
}
