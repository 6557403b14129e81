using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Reads a picture's file. Beside what SVG knows, its root may have "slice" (left top right bottom: edges that keep their size), "bleed"
/// (how far the drawing reaches over its size), "like" (another file beside it, whose drawing it takes with other attributes) and formulas.
/// </summary>
internal static class PictureFile
{
    public static PictureSource Read(string key, string file)
    {
        var (attributes, body) = ReadText(file, depth: 0);
        var box = attributes.TryGetValue("viewBox", out var text) ? Numbers(text, "viewBox", 4) : null;
        var size = new Vector2(Length(attributes, "width", box?[2]), Length(attributes, "height", box?[3]));
        if (box is not null && (box[0] != 0 || box[1] != 0 || box[2] != size.X || box[3] != size.Y))
            body = string.Create(CultureInfo.InvariantCulture, $"<svg width=\"{size.X}\" height=\"{size.Y}\" viewBox=\"{text}\" overflow=\"visible\">{body}</svg>");
        var fixedBody = new PictureFormulas(attributes, size.X, size.Y).Fill(body);
        var followsSize = fixedBody != new PictureFormulas(attributes, size.X + 10, size.Y + 10).Fill(body);
        return new VectorSource(PartLibrary.Current, key, size, followsSize ? body : fixedBody)
        {
            Slice = Edges(attributes, "slice"),
            Bleed = Edges(attributes, "bleed"),
            Attributes = followsSize ? attributes : null,
        };
    }

    private static (Dictionary<string, string> Attributes, string Body) ReadText(string file, int depth)
    {
        // Not Load: it takes a path for an address, and "%20" for a space once another folder's name has an accent.
        var root = XDocument.Parse(File.ReadAllText(file), LoadOptions.SetLineInfo).Root!;
        var own = root.Attributes().Where(a => !a.IsNamespaceDeclaration).ToDictionary(a => a.Name.LocalName, a => a.Value);
        if (!own.Remove("like", out var other)) return (own, TextIn(root));

        if (depth > 8) throw new InvalidDataException($"{file} is like a picture that is like it.");
        var (attributes, body) = ReadText(Path.Combine(Path.GetDirectoryName(file)!, other + ".svg"), depth + 1);
        foreach (var (name, value) in own) attributes[name] = value;
        return (attributes, body);
    }

    private static string TextIn(XElement element)
    {
        using var reader = element.CreateReader();
        reader.MoveToContent();
        return reader.ReadInnerXml();
    }

    private static Border Edges(Dictionary<string, string> attributes, string name) =>
        attributes.TryGetValue(name, out var text) && Numbers(text, name, 4) is var n ? new Border(n[0], n[1], n[2], n[3]) : default;

    private static float[] Numbers(string text, string name, int count)
    {
        var numbers = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number).ToArray();
        return numbers.Length == count ? numbers : throw new FormatException($"{name} needs {count} numbers, not \"{text}\".");
    }

    private static float Length(Dictionary<string, string> attributes, string name, float? otherwise) =>
        attributes.TryGetValue(name, out var text) ? Number(text) : otherwise ?? throw new FormatException($"It needs {name} or a viewBox.");

    private static float Number(string text) =>
        float.TryParse(text.Replace("px", ""), CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is no number.");
}
