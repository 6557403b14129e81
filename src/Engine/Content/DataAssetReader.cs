using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads data assets: JSON objects whose "$type" names the class, and whose members are the class's serialized ones.
/// Whatever type an asset is asked for as, it is always the same one.
/// </summary>
internal sealed class DataAssetReader : IAssetReader
{
    private readonly Dictionary<string, DataAsset> known = [];

    public Type Type => typeof(DataAsset);
    public IReadOnlyList<string> Endings { get; } = [".json"];

    /// <summary>Null for one that was never read.</summary>
    public DataAsset? Find(string key) => GameLoop.Current.Assets.FindFile(key, Endings) is { } file ? known.GetValueOrDefault(file) : null;

    /// <summary>At the end of the run.</summary>
    public void Release()
    {
        foreach (var asset in known.Values)
        {
            try
            {
                asset.OnReleased();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"releasing \"{asset.Name}\"");
            }
        }
        known.Clear();
    }

    public object Read(string key, string file)
    {
        if (known.TryGetValue(file, out var asset)) return asset;
        var problems = new ContentProblems(Path.GetRelativePath(GameLoop.Current.Assets.Folder, file));
        var root = Parse(file, problems);
        var name = root.Find(ContentReader.TypeName)?.Text ?? throw new FormatException($"{problems.File}: \"{ContentReader.TypeName}\" must name its class.");
        asset = (DataAsset)Activator.CreateInstance(ContentTypes.Find(name, typeof(DataAsset)))!;
        asset.Name = Path.GetFileNameWithoutExtension(file);
        // Known before it is filled: assets may name each other.
        known[file] = asset;
        var reader = new ContentReader(problems);
        reader.Fill(asset, root.Children, ContentReader.TypeName);
        reader.ResolveReferences();
        asset.OnCreated();
        return asset;
    }

    private static ContentNode Parse(string file, ContentProblems problems)
    {
        try
        {
            return ContentNode.FromJson(File.ReadAllBytes(file));
        }
        catch (JsonException e)
        {
            throw new FormatException($"{problems.File}({e.LineNumber + 1}): {e.Message}", e);
        }
    }
}
