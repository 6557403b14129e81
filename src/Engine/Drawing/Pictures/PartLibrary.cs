using System.Numerics;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// The symbols, gradients and clip paths that all pictures share: what the files directly in "pictures" define. A picture names them by id;
/// <see cref="Page"/> copies those it uses into the picture, since reading another file for every use would take long.
/// </summary>
public sealed class PartLibrary(string folder)
{
    private static readonly XNamespace Svg = "http://www.w3.org/2000/svg";
    private static PartLibrary? current;

    private readonly Lazy<Content> content = new(() => new Content(folder));

    /// <summary>The parts of the running game's content.</summary>
    public static PartLibrary Current
    {
        get
        {
            var folder = Path.Combine(GameLoop.Current.Assets.Folder, "pictures");
            return current?.Folder == folder ? current : current = new PartLibrary(folder);
        }
    }

    public IEnumerable<string> Ids => content.Value.Parts.Keys;

    private string Folder { get; } = folder;

    /// <summary>A complete SVG text: the body and every part that it uses, directly or not.</summary>
    public string Page(float width, float height, string body)
    {
        var root = XElement.Parse(FormattableString.Invariant($"<svg xmlns=\"{Svg}\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" width=\"{width}\" height=\"{height}\" viewBox=\"0 0 {width} {height}\">{body}</svg>"));
        var own = new HashSet<string>();
        foreach (var id in root.Descendants().Select(e => (string?)e.Attribute("id")).OfType<string>())
            if (content.Value.Parts.ContainsKey(id) || content.Value.Inner.Contains(id) || !own.Add(id)) throw new InvalidDataException($"the id \"{id}\" is taken");
        var needed = new SortedDictionary<string, XElement>(StringComparer.Ordinal);
        Collect(root, own, needed);
        if (needed.Count > 0) root.AddFirst(new XElement(Svg + "defs", needed.Values.Select(e => new XElement(e))));
        return root.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>A symbol as a picture of its own, in the size of its viewBox.</summary>
    internal PictureSource Part(string id)
    {
        if (!content.Value.Parts.TryGetValue(id, out var part)) throw new InvalidDataException($"No part is called \"{id}\".");
        var box = ((string?)part.Attribute("viewBox") ?? throw new InvalidDataException($"Part \"{id}\" has no viewBox, so it cannot stand alone.")).Split(' ');
        var size = new Vector2(float.Parse(box[2]), float.Parse(box[3]));
        return new VectorSource(this, id, size, FormattableString.Invariant($"<use href=\"#{id}\" width=\"{size.X}\" height=\"{size.Y}\"/>"));
    }

    private void Collect(XElement element, HashSet<string> own, SortedDictionary<string, XElement> needed)
    {
        foreach (var id in element.DescendantsAndSelf().Attributes().Select(ReferenceIn).OfType<string>())
        {
            if (own.Contains(id) || needed.ContainsKey(id) || content.Value.Inner.Contains(id)) continue;
            if (!content.Value.Parts.TryGetValue(id, out var part)) throw new InvalidDataException($"no part is called \"{id}\"");
            needed[id] = part;
            Collect(part, own, needed);
        }
    }

    private static string? ReferenceIn(XAttribute attribute)
    {
        if (attribute.Name.LocalName == "href") return attribute.Value.TrimStart('#');
        return attribute.Value.StartsWith("url(#", StringComparison.Ordinal) ? attribute.Value[5..^1] : null;
    }

    /// <summary>Read by whichever thread needs it first.</summary>
    private sealed class Content
    {
        public readonly Dictionary<string, XElement> Parts = [];

        /// <summary>Ids within a part, which are copied along with it.</summary>
        public readonly HashSet<string> Inner = [];

        public Content(string folder)
        {
            if (!Directory.Exists(folder)) return;
            foreach (var file in Directory.GetFiles(folder, "*.svg").Order(StringComparer.Ordinal))
            {
                try
                {
                    foreach (var part in XDocument.Parse(File.ReadAllText(file)).Root?.Element(Svg + "defs")?.Elements() ?? []) Add(part);
                }
                catch (Exception e) when (e is System.Xml.XmlException or InvalidDataException)
                {
                    // The other files' parts stay in use.
                    Log.Error($"{file}: {e.Message}");
                }
            }
        }

        private void Add(XElement part)
        {
            if ((string?)part.Attribute("id") is not { } id) throw new InvalidDataException("A part has no id.");
            if (!Parts.TryAdd(id, part)) throw new InvalidDataException($"The id \"{id}\" is taken by another part.");
            Inner.UnionWith(part.Descendants().Select(e => (string?)e.Attribute("id")).OfType<string>());
        }
    }
}
