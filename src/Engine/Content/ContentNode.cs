using System.Text.Json;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>A named piece of a content file, whether XML or JSON: either a text or further pieces.</summary>
internal sealed class ContentNode(string name, int line)
{
    public string Name { get; } = name;
    public int Line { get; } = line;

    /// <summary>Null for a node with children.</summary>
    public string? Text { get; init; }

    /// <summary>In JSON: an array. XML does not tell one child from a list of one.</summary>
    public bool IsList { get; init; }

    public List<ContentNode> Children { get; } = [];

    public ContentNode? Find(string name) => Children.Find(c => c.Name == name);

    /// <summary>Attributes come first, then the elements inside.</summary>
    public static ContentNode FromXml(string text)
    {
        var root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        return Read(root);

        static ContentNode Read(XElement element)
        {
            var node = new ContentNode(element.Name.LocalName, LineOf(element));
            foreach (var attribute in element.Attributes())
            {
                // Namespaces and the place of the schema are the editor's.
                if (attribute.IsNamespaceDeclaration || attribute.Name.Namespace != XNamespace.None) continue;
                node.Children.Add(new ContentNode(attribute.Name.LocalName, LineOf(attribute)) { Text = attribute.Value });
            }
            foreach (var child in element.Elements()) node.Children.Add(Read(child));
            return node;
        }

        static int LineOf(IXmlLineInfo info) => info.LineNumber;
    }

    /// <summary>Comments and a last comma are allowed.</summary>
    public static ContentNode FromJson(byte[] text)
    {
        var reader = new Utf8JsonReader(text, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        var (line, counted) = (1, 0);
        reader.Read();
        return Read(ref reader, "");

        ContentNode Read(ref Utf8JsonReader reader, string name)
        {
            for (; counted < reader.TokenStartIndex; counted++)
                if (text[counted] == '\n') line++;
            switch (reader.TokenType)
            {
                case JsonTokenType.StartObject:
                    var record = new ContentNode(name, line);
                    while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                    {
                        var member = reader.GetString()!;
                        reader.Read();
                        record.Children.Add(Read(ref reader, member));
                    }
                    return record;
                case JsonTokenType.StartArray:
                    var list = new ContentNode(name, line) { IsList = true };
                    while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) list.Children.Add(Read(ref reader, ""));
                    return list;
                case JsonTokenType.String:
                    return new ContentNode(name, line) { Text = reader.GetString() };
                case JsonTokenType.Null:
                    return new ContentNode(name, line) { Text = "" };
                default:
                    return new ContentNode(name, line) { Text = System.Text.Encoding.UTF8.GetString(reader.ValueSpan) };
            }
        }
    }
}
