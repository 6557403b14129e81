using System.Collections.Concurrent;
using Engine;

namespace Foundation.Config;

/// <summary>Fetches the files that a version needs and this device lacks.</summary>
public static class CatalogDownloader
{
    private static ContentStore Store => new(GameLoop.Current.Assets.ContentFolder, Path.Combine(CatalogCache.CatalogCachePath, "files"));

    /// <param name="keysOrLabels">Which files to fetch ahead of the install.</param>
    public static async Task<ContentDownloadOperationResult> Download(
        int version, IReadOnlyList<string> keysOrLabels, IProgress<ContentDownloadProgress>? progress)
    {
        var implementation = ZoAssetCatalog.Instance;
        var settings = implementation.Settings!;
        var catalog = await CatalogLoader.LoadAsync(version, settings);

        var wanted = catalog.Files.Where(file => keysOrLabels.Contains(file.Key) || file.Value.Labels?.Any(keysOrLabels.Contains) == true).ToArray();
        var store = Store;
        var missing = await Task.Run(() => wanted.Where(file => store.Find(file.Key, file.Value) is null).ToArray());
        try
        {
            var done = 0;
            await Task.WhenAll(missing.Select(async file =>
            {
                await Fetch(store, file.Key, file.Value, version, settings);
                var report = new ContentDownloadProgress((float)++done / missing.Length, file.Key);
                progress?.Report(report);
                implementation.Listener?.OnDownloadProgress(version, report.DownloadedAsset, report.Progress);
            }));
        }
        catch (Exception e)
        {
            Log.Error($"Content version {version} could not be downloaded: {e.Message}");
            return new ContentDownloadOperationResult(version);
        }

        if (missing.Length > 0) CatalogCache.SaveCatalogToDisk(settings, catalog, version);
        var result = new ContentDownloadOperationResult(version, missing.Length, missing.Sum(file => file.Value.Size), catalog);
        implementation.Listener?.OnContentDownloadFinished(result);
        return result;
    }

    /// <summary>Where each file of the version lies on this device, after the missing ones were fetched.</summary>
    internal static async Task<IReadOnlyDictionary<string, string>> FetchAll(ContentCatalog catalog, int version, ZoAssetCatalogRuntimeSettings settings)
    {
        var store = Store;
        return await Task.Run(async () =>
        {
            var places = new ConcurrentDictionary<string, string>();
            await Parallel.ForEachAsync(catalog.Files, async (file, _) =>
                places[file.Key] = store.Find(file.Key, file.Value) ?? await Fetch(store, file.Key, file.Value, version, settings));
            return places;
        });
    }

    private static Task<string> Fetch(ContentStore store, string path, ContentFile file, int version, ZoAssetCatalogRuntimeSettings settings) =>
        store.DownloadAsync(path, file, $"{settings.DynamicLoadPath(settings.Environment, version)}/{Uri.EscapeDataString(path).Replace("%2F", "/")}");
}
