namespace Engine;

/// <summary>The engine's own shader texts, which lie beside this file.</summary>
internal static class BuiltInShaders
{
    public static readonly string MeshVertex = Read("mesh.vs");

    private static readonly string CanvasVertex = Read("canvas.vs"), BlitVertex = Read("blit.vs");
    private static readonly string CanvasHead = Read("canvas.glsl"), BlitHead = Read("blit.glsl");

    public static Shader Canvas { get; } = new("canvas", CanvasVertex, CanvasHead + Read("canvas.fs"));
    public static Shader Copy { get; } = new("copy", BlitVertex, BlitHead + Read("copy.fs"));

    /// <summary>The texts that fragment shaders may include, each with the vertex shader that belongs to it.</summary>
    public static (string Head, string Vertex)? Included(string name) => name switch
    {
        "canvas.glsl" => (CanvasHead, CanvasVertex),
        "blit.glsl" => (BlitHead, BlitVertex),
        _ => null,
    };

    private static string Read(string name)
    {
        using var stream = typeof(BuiltInShaders).Assembly.GetManifestResourceStream("Shaders." + name)!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
