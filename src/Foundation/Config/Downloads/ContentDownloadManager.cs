/*
 * Takes the content downloaders one after another through the same step and remembers how far the
 * whole set has come. Applying waits for TriggerContentDownload to finish, and a new trigger
 * resets both flags so that content can be applied again. ForEach logs an exception and goes on,
 * so the flags mean that each downloader had its turn, not that it succeeded.
 */
using Engine;

namespace Foundation.Config;

/// <summary>Leads all background content through download, use and clean-up. One that fails doesn't hold up the others.</summary>
public sealed class ContentDownloadManager(IReadOnlyList<ContentDownloadBase> contentDownloaders)
{
    private bool finishedDownload;
    private bool alreadyApplied;

    public bool TryingToApplyContent { get; set; }

    public async Task TriggerContentDownload()
    {
        finishedDownload = alreadyApplied = false;
        await ForEach(downloader => downloader.TriggerContentDownloadAsync());
        finishedDownload = true;
    }

    /// <summary>Waits for the download; once for each.</summary>
    public async Task ApplyDownloadedContentAsync()
    {
        if (alreadyApplied || TryingToApplyContent) return;
        // Set before the first await, so a second call during the wait returns at once instead of
        // applying twice.
        TryingToApplyContent = true;
        try
        {
            await Wait.Until(() => finishedDownload);
            await ForEach(downloader => downloader.ApplyDownloadedContentAsync());
            alreadyApplied = true;
        }
        finally
        {
            // Must also happen after a failure, or later calls would return at the check above.
            TryingToApplyContent = false;
        }
    }

    /// <summary>False when there is nothing to apply.</summary>
    public async Task<bool> TryToApplyDownloadedContent()
    {
        if (!finishedDownload || alreadyApplied) return false;
        await ApplyDownloadedContentAsync();
        return true;
    }

    public Task CleanAsync() => ForEach(downloader => downloader.CleanAsync());

    private async Task ForEach(Func<ContentDownloadBase, Task> step)
    {
        foreach (var downloader in contentDownloaders)
        {
            try
            {
                await step(downloader);
            }
            catch (Exception e)
            {
                Log.Error($"Content of {downloader.GetType().Name}: {e}");
            }
        }
    }
}
