using System.Numerics;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>SVG, read when it is first painted.</summary>
internal sealed class VectorSource(PartLibrary parts, string name, Vector2 size, string body) : PictureSource(name, size)
{
    private readonly Lock gate = new();
    private SKPicture? drawing;

    /// <summary>What its formulas know; null for a picture that is only scaled.</summary>
    public Dictionary<string, string>? Attributes { get; init; }

    public override bool IsRedrawn => Attributes is not null;

    protected override void Draw(SKCanvas canvas, Vector2 area)
    {
        if (Attributes is null)
        {
            canvas.DrawPicture(Drawing());
            return;
        }
        using var once = Read(area, new PictureFormulas(Attributes, area.X, area.Y).Fill(body));
        canvas.DrawPicture(once.Picture);
    }

    private SKPicture Drawing()
    {
        // Only this part of the SVG stays: the rest would take 25 MB after a look at all tabs and a match.
        lock (gate) return drawing ??= Read(Size, body).Picture!;
    }

    private SKSvg Read(Vector2 area, string text)
    {
        var svg = Fonts.NewSvg();
        svg.FromSvg(parts.Page(area.X, area.Y, text));
        return svg.Picture is not null ? svg : throw new InvalidDataException("There is nothing to draw in it.");
    }
}
