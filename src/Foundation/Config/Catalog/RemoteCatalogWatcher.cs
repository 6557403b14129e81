/*
 * Polls the file with the newest version number and reports every look to a listener.
 * StartCheckingForUpdates runs Watch on the thread pool until the token is cancelled. Each look
 * compares the server's number with the version in force and with the number seen last.
 */
using System.Globalization;
using Engine;
using Foundation.Core;

namespace Foundation.Config;

/// <summary>Asks the content server every few seconds whether there is a newer version. For servers that change while the game runs.</summary>
public sealed class RemoteCatalogWatcher(string baseUrl)
{
    private static readonly TimeSpan Period = TimeSpan.FromSeconds(5);
    private static readonly HttpClient Http = new() { Timeout = TimeSpan.FromSeconds(2) };

    private readonly string latestUrl = ZoAssetCatalogRuntimeSettings.Join(baseUrl, ContentPublisher.LatestFile);
    private CancellationTokenSource? source;
    private int latestContentVersion = -1;

    /// <summary>What the last look found.</summary>
    public bool HasNewCatalog { get; private set; }

    public void StartCheckingForUpdates(IGlobalAssetCatalogListener? listener)
    {
        // The source is never set back to null, so the Quitting handler is added only on the first
        // start. A later start cancels the running loop and forgets what it saw.
        if (source is not null)
        {
            CancelCheckingUpdateTask();
            latestContentVersion = -1;
            HasNewCatalog = false;
        }
        else ApplicationEvents.Instance.Quitting += CancelCheckingUpdateTask;
        source = new CancellationTokenSource();
        // Each loop keeps its own token, because a restart replaces the source.
        var cancellation = source.Token;
        Task.Run(() => Watch(listener, cancellation)).Forget();
    }

    public void CancelCheckingUpdateTask() => source?.Cancel();

    public async Task<bool> HasNewCatalogAsync()
    {
        try
        {
            var current = -1;
            EngineThreadDispatcher.InvokeAndWait(() => current = ZoAssetCatalog.CurrentContentVersion);
            var latest = await GetLatestVersionAsync();
            var previous = latestContentVersion;
            latestContentVersion = latest;
            // With 7 in force and 8 on the server, the first look gives true and the next false,
            // since 8 was seen already. A failed look stores -1, after which 8 counts as new
            // again.
            return latest != previous && latest != current && latest != -1 && current != -1;
        }
        catch (Exception e)
        {
            Core.Debug.LogWarning($"[AssetCatalog] Error on HasNewCatalogAsync: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// Prefers the number of the last look and asks the server only when there is none.
    /// </summary>
    public async Task<int> LatestContentVersionAsync() => latestContentVersion != -1 ? latestContentVersion : await GetLatestVersionAsync();

    /// <summary>-1 when the server does not tell.</summary>
    public async Task<int> GetLatestVersionAsync()
    {
        try
        {
            return int.Parse(await Http.GetStringAsync(new Uri(latestUrl)), NumberStyles.Integer, CultureInfo.InvariantCulture);
        }
        catch (Exception e)
        {
            Core.Debug.LogWarning($"[AssetCatalog] Error when trying to get latest content version from [{latestUrl}]: {e.Message}");
            return -1;
        }
    }

    private async Task Watch(IGlobalAssetCatalogListener? listener, CancellationToken cancellation)
    {
        while (!cancellation.IsCancellationRequested)
        {
            listener?.OnStartedCheckingForUpdates();
            HasNewCatalog = await HasNewCatalogAsync();
            // A cancel during the request must not be followed by a report.
            if (cancellation.IsCancellationRequested) return;
            listener?.OnFinishedCheckingForUpdates(HasNewCatalog, latestContentVersion);
            // After a find the next look follows at once. A cancelled wait ends without an
            // exception, and the loop condition then stops the loop.
            if (!HasNewCatalog) await Task.Delay(Period, TimeProvider.System, cancellation).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }
}
