using System.Numerics;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>A picture's drawing: read once, then painted at any scale, by any thread.</summary>
internal sealed class PictureSource(PartLibrary parts, string name, Vector2 size, string body) : IDisposable
{
    private readonly Lock gate = new();
    private SKSvg? drawing;

    public string Name { get; } = name;
    public Vector2 Size { get; } = size;
    public Border Slice { get; init; }
    public Border Bleed { get; init; }

    /// <summary>What its formulas know; null for a picture that is only scaled.</summary>
    public Dictionary<string, string>? Attributes { get; init; }

    /// <summary>Paints the picture and its bleed.</summary>
    /// <param name="area">Units that it fills; another size than its own only for pictures with formulas.</param>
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
        if (Attributes is null)
        {
            canvas.DrawPicture(Drawing());
            return bitmap;
        }
        using var once = Read(area, new PictureFormulas(Attributes, area.X, area.Y).Fill(body));
        canvas.DrawPicture(once.Picture);
        return bitmap;
    }

    public void Dispose()
    {
        lock (gate) drawing?.Dispose();
    }

    private SKPicture Drawing()
    {
        lock (gate) return (drawing ??= Read(Size, body)).Picture!;
    }

    private SKSvg Read(Vector2 area, string text)
    {
        var svg = Fonts.NewSvg();
        svg.FromSvg(parts.Page(area.X, area.Y, text));
        return svg.Picture is not null ? svg : throw new InvalidDataException("There is nothing to draw in it.");
    }
}
