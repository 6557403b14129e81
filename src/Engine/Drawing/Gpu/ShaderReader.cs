using System.Text;

namespace Engine;

/// <summary>
/// "shaders/turf" reads turf.fs and, when there is one, turf.vs. A line #include "light.glsl" puts in a text that lies beside them;
/// "canvas.glsl" and "blit.glsl" are the engine's own: the shader is then for pictures on canvases, or for passes over whole targets.
/// </summary>
public sealed class ShaderReader : IAssetReader
{
    private const string Include = "#include \"";

    public Type Type => typeof(Shader);
    public IReadOnlyList<string> Endings { get; } = [".fs"];

    public object Read(string key, string file)
    {
        string? vertex = null;
        var fragment = ReadText(file, ref vertex);
        var own = Path.ChangeExtension(file, ".vs");
        if (File.Exists(own)) vertex = ReadText(own, ref vertex);
        return new Shader(key, vertex, fragment);
    }

    private static string ReadText(string file, ref string? vertex)
    {
        var text = new StringBuilder();
        foreach (var line in File.ReadLines(file))
        {
            if (line.StartsWith(Include, StringComparison.Ordinal)) text.AppendLine(ReadIncluded(file, line[Include.Length..].TrimEnd().TrimEnd('"'), ref vertex));
            else text.AppendLine(line);
        }
        return text.ToString();
    }

    private static string ReadIncluded(string file, string name, ref string? vertex)
    {
        if (BuiltInShaders.Included(name) is { } own)
        {
            vertex = own.Vertex;
            return own.Head;
        }
        var beside = Path.Combine(Path.GetDirectoryName(file)!, name);
        return File.Exists(beside) ? ReadText(beside, ref vertex) : throw new FileNotFoundException($"{file} includes \"{name}\", which does not lie beside it.");
    }
}
