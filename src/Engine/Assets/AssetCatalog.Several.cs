namespace Engine;

public sealed partial class AssetCatalog
{
    /// <summary>The files that answer: one, or all of the folder that the key names, by their paths below the content folder.</summary>
    /// <param name="type">Only files that make such assets.</param>
    public IReadOnlyList<string> Locate(string key, Type? type = null)
    {
        IReadOnlyList<string> endings = type is null ? [.. readers.Values.SelectMany(reader => reader.Endings)] : ReaderOf(type)?.Endings ?? [];
        if (NameOf(key, endings) is { } name) return [name];
        return [.. FilesIn(Names.GetValueOrDefault(key, key)).Where(file => endings.Contains(Path.GetExtension(file))).Order(StringComparer.Ordinal)];
    }

    /// <summary>Loads all that <see cref="Locate"/> finds.</summary>
    /// <param name="onLoaded">Gets the assets one by one.</param>
    public AssetHandle<IReadOnlyList<T>> LoadAll<T>(string key, Action<T>? onLoaded = null) where T : class
    {
        var parts = Locate(key, typeof(T)).Select(Load<T>).ToArray();
        var all = new AssetHandle<IReadOnlyList<T>>(key) { GiveBack = () => Array.ForEach(parts, Release) };
        Complete<IReadOnlyList<T>>(all, () =>
        {
            if (parts.Length == 0) throw new FileNotFoundException($"No content answers to \"{key}\".");
            var assets = new List<T>();
            foreach (var part in parts)
            {
                assets.Add(part.Get());
                onLoaded?.Invoke(assets[^1]);
            }
            return assets;
        });
        return all;
    }

    /// <summary>Puts a copy of a template into the scene; releasing the handle takes it away again.</summary>
    /// <param name="inWorldSpace">The template's place is one of the world, not one beside the parent.</param>
    public AssetHandle<SceneObject> Instantiate(string key, SceneObject? parent = null, bool inWorldSpace = false)
    {
        var template = Load<Template>(key);
        var instance = new AssetHandle<SceneObject>(key);
        instance.GiveBack = () =>
        {
            instance.Result?.Destroy();
            Release(template);
        };
        Complete(instance, () =>
        {
            var original = template.Get();
            var place = original.Root.Transform;
            return inWorldSpace ? original.Copy(place.LocalPosition, place.LocalRotation, parent) : original.Copy(parent);
        });
        return instance;
    }

    private static void Complete<T>(AssetHandle<T> handle, Func<T> load) where T : class
    {
        try
        {
            handle.Succeed(load());
        }
        catch (Exception e)
        {
            handle.Fail(e);
        }
    }

    private IEnumerable<string> FilesIn(string folder)
    {
        if (SafeFile.Below(Folder, folder) is not { } path || !Directory.Exists(path)) return [];
        return Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(Folder, file).Replace('\\', '/'));
    }
}
