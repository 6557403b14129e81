using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>A picture's drawing: read once, then painted at any scale, by any thread.</summary>
internal sealed class PictureSource(PartLibrary parts, string name, Vector2 size, string body, Border slice = default) : IDisposable
{
    private readonly Lock gate = new();
    private Svg.Skia.SKSvg? drawing;

    public string Name { get; } = name;
    public Vector2 Size { get; } = size;
    public Border Slice { get; } = slice;

    /// <summary>Reads size and edges; the drawing itself is read when it is first painted.</summary>
    public static PictureSource FromFile(string name, string text)
    {
        var root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        var box = ((string?)root.Attribute("viewBox"))?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number).ToArray();
        if (box is not null && box.Length != 4) throw new FormatException("viewBox needs four numbers.");
        var size = new Vector2(Length(root, "width", box?[2]), Length(root, "height", box?[3]));
        var edges = ((string?)root.Attribute("slice"))?.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number).ToArray() ?? [];
        if (edges.Length is not (0 or 4)) throw new FormatException("slice needs four numbers: left, top, right, bottom.");

        var body = string.Concat(root.Nodes().Select(node => node.ToString(SaveOptions.DisableFormatting)));
        if (box is not null && (box[0], box[1], box[2], box[3]) != (0, 0, size.X, size.Y))
            body = string.Create(CultureInfo.InvariantCulture, $"<svg width=\"{size.X}\" height=\"{size.Y}\" viewBox=\"{string.Join(' ', box)}\">{body}</svg>");
        return new PictureSource(PartLibrary.Current, name, size, body, edges.Length == 0 ? default : new Border(edges[0], edges[1], edges[2], edges[3]));
    }

    /// <summary>Null when the drawing is broken; that is logged once.</summary>
    public SKBitmap? Paint(float scale)
    {
        var (width, height) = ((int)MathF.Ceiling(Size.X * scale - 0.01f), (int)MathF.Ceiling(Size.Y * scale - 0.01f));
        var bitmap = new SKBitmap(new SKImageInfo(Math.Max(1, width), Math.Max(1, height), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        // Fills the last, broken pixel too, so that edges meet.
        canvas.Scale(bitmap.Width / Size.X, bitmap.Height / Size.Y);
        canvas.DrawPicture(Drawing());
        return bitmap;
    }

    public void Dispose()
    {
        lock (gate) drawing?.Dispose();
    }

    private SKPicture Drawing()
    {
        lock (gate)
        {
            if (drawing is null)
            {
                var svg = Fonts.NewSvg();
                svg.FromSvg(parts.Page(Size.X, Size.Y, body));
                drawing = svg;
            }
            return drawing.Picture ?? throw new InvalidDataException("nothing to draw in it");
        }
    }

    private static float Length(XElement root, string attribute, float? otherwise) =>
        root.Attribute(attribute) is { } length ? Number(length.Value.Replace("px", "")) : otherwise ?? throw new FormatException($"It needs {attribute} or a viewBox.");

    private static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is no number.");
}
