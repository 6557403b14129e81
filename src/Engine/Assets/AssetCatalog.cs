using System.Text.Json;

namespace Engine;

/// <summary>
/// Finds content by key: the file's path below the content folder without its ending ("windows/login"), or a name that "names.json" gives it.
/// "file#part" asks for a part of a file. Equal keys share one asset; it goes when its last handle is released.
/// </summary>
public sealed partial class AssetCatalog : IDisposable
{
    private const string NamesFile = "names.json";

    private readonly Dictionary<Type, IAssetReader> readers = [];
    private readonly HashSet<AssetHandle> loaded = [];

    /// <summary>Those that whoever asks next gets, too.</summary>
    private readonly Dictionary<(Type, string), AssetHandle> shared = [];

    /// <summary>What the game knows by its identity: the data assets that its start has read. Null until some version is in force.</summary>
    private HashSet<AssetHandle>? lasting;

    private Dictionary<string, string>? names;
    private string contentFolder = FindContentFolder();
    private string? installedFolder;

    internal AssetCatalog()
    {
        Add(new TextReader());
        Add(new PictureReader());
        Add(new ShaderReader());
        Add(new MaterialReader());
        Add(new TemplateReader());
        Add(new AnimationClipReader());
        Add(DataAssets);
    }

    /// <summary>
    /// The folder with the content that came with the game. It stands beside the program or, while developing, in a folder above:
    /// a saved file shows at the next start without a build.
    /// </summary>
    public string ContentFolder
    {
        get => contentFolder;
        set => (contentFolder, names) = (value, null);
    }

    /// <summary>The folder of an installed version of the content. Null: the content that came with the game is in force.</summary>
    public string? InstalledFolder
    {
        get => installedFolder;
        set
        {
            lasting ??= [.. shared.Values.Where(static handle => handle.Asset is DataAsset)];
            if (value != installedFolder) StopSharing();
            (installedFolder, names) = (value, null);
        }
    }

    /// <summary>The content in force.</summary>
    public string Folder => InstalledFolder ?? ContentFolder;

    /// <summary>The types that some reader makes.</summary>
    internal IEnumerable<Type> ReadTypes => readers.Keys;

    internal DataAssetReader DataAssets { get; } = new();

    public void Add(IAssetReader reader) => readers[reader.Type] = reader;

    /// <summary>Short names, as tables use them, and the keys they stand for.</summary>
    private Dictionary<string, string> Names => names ??= FileAt(NamesFile) is { } file ? ReadNames(file) : [];

    private string MissingNames => FileAt(NamesFile) is null ? $" {Path.Combine(Folder, NamesFile)} is missing, too." : "";

    /// <summary>Null when no file answers to the key.</summary>
    public string? FindFile(string key, params IReadOnlyList<string> endings) => NameOf(key, endings) is { } name ? FileAt(name) : null;

    private static Dictionary<string, string> ReadNames(string file)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) ?? [];
        }
        catch (JsonException e)
        {
            Log.Error($"{file}({e.LineNumber + 1}): {e.Message}");
            return [];
        }
    }

    /// <summary>The path below the content folder, with its ending.</summary>
    private string? NameOf(string key, IReadOnlyList<string> endings)
    {
        var name = Names.GetValueOrDefault(key, key).Split('#')[0];
        return FileAt(name) is not null ? name : endings.Select(ending => name + ending).FirstOrDefault(file => FileAt(file) is not null);
    }

    /// <summary>Where a file of the content in force lies.</summary>
    private string? FileAt(string name) => SafeFile.Below(Folder, name) is { } path && File.Exists(path) ? path : null;

    /// <summary>Is there a file for the key that makes an asset of the type?</summary>
    public bool Exists(string key, Type type) => ReaderOf(type) is { } reader && FindFile(key, reader.Endings) is not null;

    /// <summary>The asset is there when this returns; an unknown key gives a failed handle.</summary>
    public AssetHandle<T> Load<T>(string key) where T : class
    {
        key = Names.GetValueOrDefault(key, key);
        if (shared.GetValueOrDefault((typeof(T), key)) is not AssetHandle<T> handle)
        {
            shared[(typeof(T), key)] = handle = new AssetHandle<T>(key);
            loaded.Add(handle);
            Read(handle);
        }
        handle.Users++;
        return handle;
    }

    /// <summary>Give back each handle as often as it was loaded.</summary>
    public void Release(AssetHandle handle)
    {
        if (handle.IsReleased) return;
        if (handle.GiveBack is { } giveBack)
        {
            handle.IsReleased = true;
            giveBack();
            return;
        }
        if (!loaded.Contains(handle) || --handle.Users > 0) return;
        loaded.Remove(handle);
        if (shared.GetValueOrDefault((handle.Type, handle.Key)) == handle) shared.Remove((handle.Type, handle.Key));
        handle.IsReleased = true;
        handle.DisposeResult();
    }

    public void Dispose()
    {
        DataAssets.Release();
        foreach (var handle in loaded) handle.DisposeResult();
        loaded.Clear();
        shared.Clear();
    }

    /// <summary>What is asked for from now on is that of the content in force; the rest goes with its last users.</summary>
    private void StopSharing()
    {
        foreach (var (key, handle) in shared.ToArray())
            if (!lasting!.Contains(handle)) shared.Remove(key);
    }

    private void Read<T>(AssetHandle<T> handle) where T : class
    {
        try
        {
            var reader = ReaderOf(typeof(T)) ?? throw new InvalidOperationException($"Nothing reads assets of type {typeof(T).Name}.");
            var file = FindFile(handle.Key, reader.Endings)
                ?? throw new FileNotFoundException($"No content answers to \"{handle.Key}\" ({string.Join(" ", reader.Endings)}).{MissingNames}");
            handle.Succeed((T)reader.Read(handle.Key, file));
        }
        catch (Exception e)
        {
            Log.Error($"Asset \"{handle.Key}\" ({typeof(T).Name}): {e.Message}");
            handle.Fail(e);
        }
    }

    private IAssetReader? ReaderOf(Type? type)
    {
        for (; type is not null; type = type.BaseType)
            if (readers.TryGetValue(type, out var reader)) return reader;
        return null;
    }

    public static string FindContentFolder()
    {
        var beside = Path.Combine(AppContext.BaseDirectory, "content");
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            // By a file in it: on Windows "tools/Content" has the same name.
            if (Path.Combine(folder.FullName, "content") is var found && File.Exists(Path.Combine(found, "names.json"))) return found;
        return beside;
    }
}
