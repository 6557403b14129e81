/*
 * Checks that ContentDownloadManager takes its downloaders through fetching and applying even when
 * one of them fails, and that the installer finds downloader types. The downloaders write their
 * steps to a shared log, whose order shows the order of the calls.
 */
using Engine;
using Foundation.Config;

namespace Foundation.Tests.Config;

public class ContentDownloadTests : IDisposable
{
    private sealed class Download(List<string> log, string name, bool fails) : ContentDownloadBase
    {
        public override Task TriggerContentDownloadAsync() => Note("fetch");
        public override async Task<bool> ApplyDownloadedContentAsync()
        {
            await Note("apply");
            return true;
        }

        public override Task CleanAsync() => Note("clean");

        /// <summary>
        /// Logs before it fails, so the log also holds failed steps. The failure comes as a faulted
        /// task, not as an exception from the call itself.
        /// </summary>
        private Task Note(string step)
        {
            log.Add($"{step} {name}");
            return fails ? Task.FromException(new IOException(name)) : Task.CompletedTask;
        }
    }

    private readonly GameLoop loop = new();

    public void Dispose() => loop.Dispose();

    [Fact]
    public void DownloadersOfEveryProjectAreFound() => Assert.Contains(typeof(Download), ContentDownloadManagerInstaller.FindDownloaders());

    [Fact]
    public void OneThatFailsHoldsUpNobody()
    {
        var log = new List<string>();
        var manager = new ContentDownloadManager([new Download(log, "broken", true), new Download(log, "sound", false)]);
        // Nothing has been fetched yet, so there is nothing to apply, and the log stays empty.
        Assert.False(loop.Run(manager.TryToApplyDownloadedContent()));

        // Who comes first waits for the download; who comes meanwhile does not.
        var first = manager.ApplyDownloadedContentAsync();
        Assert.True(manager.ApplyDownloadedContentAsync().IsCompleted);
        loop.Run(manager.TriggerContentDownload());
        loop.Run(first);
        Assert.Equal(["fetch broken", "fetch sound", "apply broken", "apply sound"], log);
        // What was applied once is not applied again until the next fetch.
        Assert.False(loop.Run(manager.TryToApplyDownloadedContent()));

        loop.Run(manager.TriggerContentDownload());
        Assert.True(loop.Run(manager.TryToApplyDownloadedContent()));
        // Two full rounds of four steps, the failing ones included.
        Assert.Equal(8, log.Count);
    }
}
