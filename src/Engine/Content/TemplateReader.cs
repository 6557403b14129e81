/*
 * Builds a template from an XML file: XmlContent parses the text into nodes, and ObjectBuilder
 * makes objects of them. Both report under one ContentProblems, which names the file relative to
 * the assets folder.
 */
using System.Xml;

namespace Engine;

/// <summary>Reads templates: XML files whose root is an object.</summary>
internal sealed class TemplateReader : IAssetReader
{
    public Type Type => typeof(Template);
    public IReadOnlyList<string> Endings { get; } = [".xml"];

    public object Read(string key, string file)
    {
        var root = XmlContent.Read(file, out var problems);
        var builder = new ObjectBuilder(problems);
        var built = builder.Build(root) ?? throw new FormatException($"it holds no template: its root is <{root.Name}>.");
        builder.Finish();
        // An id already serves as the name when there is no Name, so the file's name is used only
        // without both.
        if (root.Find("Name") is null && root.Find("id") is null) built.Name = Path.GetFileNameWithoutExtension(file);
        return new Template(built);
    }
}

internal static class XmlContent
{
    public static ContentNode Read(string file, out ContentProblems problems)
    {
        // Set before parsing, because the handler below needs its file name.
        problems = new ContentProblems(Path.GetRelativePath(GameLoop.Current.Assets.Folder, file));
        try
        {
            return ContentNode.FromXml(File.ReadAllText(file));
        }
        catch (XmlException e)
        {
            throw new FormatException($"{problems.File}({e.LineNumber}): {e.Message}", e);
        }
    }
}
