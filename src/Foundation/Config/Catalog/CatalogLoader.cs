using Engine;
using Foundation.Core;

namespace Foundation.Config;

/// <summary>Gets the catalog of a version and puts it into force.</summary>
public static class CatalogLoader
{
    private static readonly HttpClient Http = new() { Timeout = TimeSpan.FromSeconds(30) };

    private static AssetCatalog Assets => GameLoop.Current.Assets;

    /// <summary>From the game itself, from the cache, or from the server.</summary>
    public static async Task<ContentCatalog> LoadAsync(int version, ZoAssetCatalogRuntimeSettings settings)
    {
        if (version == -1) throw new InvalidVersionException();
        if (version == ZoAssetCatalog.CurrentContentVersion)
            Core.Debug.LogWarning($"Trying to load an already loaded content! [content version: {version}]");
        if (version == settings.BundledContentVersion)
        {
            var folder = Assets.ContentFolder;
            return await Task.Run(() => ContentCatalog.Of(folder, withHashes: false));
        }
        return ReadCached(CatalogCache.GetCachedCatalogPath(settings.Environment, settings.GenerationVersion, version))
            ?? ContentCatalog.Parse(await Http.GetStringAsync(new Uri(settings.GetRemoteCatalogPath(settings.Environment, version))));
    }

    /// <summary>False, and the version of before stays in force, when a file cannot be had.</summary>
    public static async Task<bool> Install(ContentCatalog? catalog, int version)
    {
        var implementation = ZoAssetCatalog.Instance;
        var settings = implementation.Settings!;
        if (catalog is null) return false;
        if (version < implementation.CurrentContentVersion)
            Core.Debug.Log($"Reverting latest content version from {implementation.CurrentContentVersion} to {version}");
        try
        {
            var folder = version == settings.BundledContentVersion ? null : await CatalogDownloader.Complete(catalog, version, settings);
            // First: what cannot be kept must not come into force.
            CatalogCache.SaveCatalogToDisk(settings, catalog, version);
            EngineThreadDispatcher.InvokeAndWait(() =>
            {
                Assets.InstalledFolder = folder;
                implementation.SetCurrentContentVersion(version);
            });
            CatalogCache.SetLatestUsedCatalogVersion(settings.Environment, settings.GenerationVersion, version);
            return true;
        }
        catch (Exception e)
        {
            Log.Error($"Content version {version} could not be installed, {implementation.CurrentContentVersion} stays: {e.Message}");
            return false;
        }
    }

    /// <summary>Without any version the game could not start: when this one can't be had any more, the one that came with the game takes its place.</summary>
    public static async Task InstallOrShipped(int version, ZoAssetCatalogRuntimeSettings settings)
    {
        var shipped = settings.BundledContentVersion;
        try
        {
            if (await Install(await LoadAsync(version, settings), version)) return;
        }
        catch (Exception e) when (version != shipped)
        {
            Log.Warning($"Content version {version} can't be had any more, {shipped} takes its place: {e.Message}");
        }
        if (version != shipped) await Install(await LoadAsync(shipped, settings), shipped);
    }

    private static ContentCatalog? ReadCached(string path)
    {
        if (!File.Exists(path)) return null;
        try
        {
            return ContentCatalog.Parse(File.ReadAllText(path));
        }
        catch (Exception e)
        {
            // Kept, it would fail every start from now on.
            Log.Warning($"\"{Path.GetFileName(path)}\" in the cache is damaged and fetched anew: {e.Message}");
            File.Delete(path);
            return null;
        }
    }
}
