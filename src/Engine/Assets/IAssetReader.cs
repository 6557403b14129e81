namespace Engine;

/// <summary>Makes assets of one type out of content files.</summary>
public interface IAssetReader
{
    /// <summary>The type that callers ask for.</summary>
    Type Type { get; }

    /// <summary>File endings in order of preference, such as ".svg".</summary>
    IReadOnlyList<string> Endings { get; }

    /// <summary>Runs while Load is called. What takes long, such as painting, the asset does later by itself.</summary>
    object Read(string key, string file);
}

public sealed class TextReader : IAssetReader
{
    public Type Type => typeof(string);
    public IReadOnlyList<string> Endings { get; } = [".json", ".txt", ".xml"];
    public object Read(string key, string file) => File.ReadAllText(file);
}
