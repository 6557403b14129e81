using Engine;

namespace Foundation.Config;

/// <summary>What came of a download.</summary>
/// <param name="Count">How many files had to be fetched.</param>
/// <param name="Size">Their bytes.</param>
/// <param name="ContentCatalogData">Null when it failed.</param>
public sealed record ContentDownloadOperationResult(int Version, int Count = 0, long Size = 0, ContentCatalog? ContentCatalogData = null)
{
    public bool Success => ContentCatalogData is not null;

    public Task InstallContent() => ZoAssetCatalog.Instance.InstallContentCatalog(ContentCatalogData, Version);

    public IEnumerable<object> GetKeys() => ContentCatalogData?.Files.Keys ?? [];
}

/// <param name="Progress">From 0 to 1.</param>
public readonly record struct ContentDownloadProgress(float Progress, string DownloadedAsset);
