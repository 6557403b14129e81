using Engine;
using Foundation.Core;

namespace Foundation.Config;

/// <summary>Keeps the catalogs of downloaded versions, and remembers which version ran last.</summary>
public static class CatalogCache
{
    public static string CatalogCachePath => Path.Combine(Engine.App.DataFolder, "_vy_assetcatalog_");

    public static string FileName(int version) => $"catalog_{version}.json";

    public static string CatalogVersionPrefsKey(EnvironmentContext environment, string generationVersion) =>
        $"{environment.Name}_{Engine.App.Version}_{generationVersion}___vy_catalog_version__";

    public static int GetLatestUsedCatalogVersion(ZoAssetCatalogRuntimeSettings settings) =>
        StoredSettings.GetInt(CatalogVersionPrefsKey(settings.Environment, settings.GenerationVersion), settings.BundledContentVersion);

    public static void SetLatestUsedCatalogVersion(EnvironmentContext environment, string generationVersion, int version) =>
        StoredSettings.SetInt(CatalogVersionPrefsKey(environment, generationVersion), version);

    public static string GetCachedCatalogPath(EnvironmentContext environment, string generationVersion, int version) =>
        Path.Combine(CatalogCachePath, environment.Name, generationVersion, FileName(version));

    /// <summary>Holds the files of a downloaded version.</summary>
    public static string GetContentFolder(ZoAssetCatalogRuntimeSettings settings, int version) =>
        Path.ChangeExtension(GetCachedCatalogPath(settings.Environment, settings.GenerationVersion, version), null);

    /// <summary>A file that is there already stays as it is.</summary>
    public static void SaveCatalogToDisk(ZoAssetCatalogRuntimeSettings settings, ContentCatalog catalog, int version)
    {
        if (version == settings.BundledContentVersion) return;
        var path = GetCachedCatalogPath(settings.Environment, settings.GenerationVersion, version);
        if (!File.Exists(path)) SafeFile.WriteAllText(path, catalog.ToJson());
    }

    /// <summary>Gives back the room of all other downloaded versions, also of former generations: each takes as much as the whole content. Their catalogs stay.</summary>
    public static void KeepOnly(ZoAssetCatalogRuntimeSettings settings, params int[] versions)
    {
        try
        {
            var kept = versions.Select(version => Path.GetFileName(GetContentFolder(settings, version))).ToArray();
            var downloaded = new DirectoryInfo(Path.Combine(CatalogCachePath, settings.Environment.Name));
            if (!downloaded.Exists) return;
            foreach (var generation in downloaded.GetDirectories())
                foreach (var folder in generation.GetDirectories())
                    if (generation.Name != settings.GenerationVersion || !kept.Contains(folder.Name)) folder.Delete(recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Former versions of the content stay until the next login: {e.Message}");
        }
    }

    /// <summary>The game falls back on the version that it came with.</summary>
    public static void CleanCachedAssetData()
    {
        Log.Warning("[RaVirozurediz] Cleaning all cached downloaded asset data");
        PersistenceUtils.EmptyDirectory(CatalogCachePath);
    }
}
