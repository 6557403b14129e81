using Engine;

namespace Foundation.Config;

/// <summary>Fetches the files that a version needs and this device lacks.</summary>
public static class CatalogDownloader
{
    /// <param name="keysOrLabels">Which files to fetch ahead of the install; none for everything.</param>
    public static async Task<ContentDownloadOperationResult> Download(
        int version, IReadOnlyList<string> keysOrLabels, IProgress<ContentDownloadProgress>? progress)
    {
        var implementation = ZoAssetCatalog.Instance;
        var settings = implementation.Settings!;
        var catalog = await CatalogLoader.LoadAsync(version, settings);

        // What came with the game is there.
        var wanted = version == settings.BundledContentVersion ? [] : catalog.Files.Where(file => keysOrLabels.Count == 0
            || keysOrLabels.Contains(file.Key) || keysOrLabels.Contains(Path.ChangeExtension(file.Key, null))
            || file.Value.Labels?.Any(keysOrLabels.Contains) == true).ToArray();
        (string Key, ContentFile Value)[] missing;
        try
        {
            var store = StoreOf(version, settings);
            missing = await Task.Run(() => wanted.Where(file => !store.Provide(file.Key, file.Value)).Select(file => (file.Key, file.Value)).ToArray());
            var done = 0;
            using var lineIsDead = new CancellationTokenSource();
            await Task.WhenAll(missing.Select(async file =>
            {
                try
                {
                    await Fetch(store, file.Key, file.Value, version, settings, lineIsDead.Token);
                }
                catch (OperationCanceledException)
                {
                    // Nothing came any more. Each of those that still wait would take as long.
                    lineIsDead.Cancel();
                    throw;
                }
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

    /// <summary>The folder of the version, after what it lacked was fetched.</summary>
    internal static async Task<string> Complete(ContentCatalog catalog, int version, ZoAssetCatalogRuntimeSettings settings)
    {
        var store = StoreOf(version, settings);
        await Task.Run(() => Parallel.ForEachAsync(catalog.Files, async (file, cancellation) =>
        {
            if (!store.Provide(file.Key, file.Value)) await Fetch(store, file.Key, file.Value, version, settings, cancellation);
        }));
        return CatalogCache.GetContentFolder(settings, version);
    }

    /// <summary>Takes what the version has in common with the one in force and the one that came with the game.</summary>
    private static ContentStore StoreOf(int version, ZoAssetCatalogRuntimeSettings settings)
    {
        var assets = GameLoop.Current.Assets;
        return new ContentStore(CatalogCache.GetContentFolder(settings, version), assets.ContentFolder, assets.Folder);
    }

    private static Task Fetch(
        ContentStore store, string path, ContentFile file, int version, ZoAssetCatalogRuntimeSettings settings, CancellationToken cancellation) =>
        store.DownloadAsync(path, file, $"{settings.DynamicLoadPath(settings.Environment, version)}/{Uri.EscapeDataString(path).Replace("%2F", "/")}", cancellation);
}
