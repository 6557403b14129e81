/*
 * Declares the callbacks that report checks, downloads and installs of content, and the settings
 * that bring a listener into initialization. Setting EventListener wraps the listener in a
 * SafeListener, so the catalog code can call it from whatever thread it is on.
 */
using Foundation.Core;

namespace Foundation.Config;

/// <summary>Follows the versions of the content.</summary>
public interface IGlobalAssetCatalogListener
{
    void OnInitialized(int currentContentVersion, bool fastModeEnabled);
    void OnStartedCheckingForUpdates();
    /// <summary>
    /// The version can be -1, when the server gave no number.
    /// </summary>
    void OnFinishedCheckingForUpdates(bool newContentAvailable, int newContentVersion);
    /// <summary>
    /// Progression is the share of files, not of bytes: with four to fetch, the first one done
    /// gives 0.25.
    /// </summary>
    void OnDownloadProgress(int newContentVersion, string downloadedAsset, float progression);
    /// <summary>
    /// Not called for a failed download, but called with a count of 0 when nothing was missing.
    /// </summary>
    void OnContentDownloadFinished(ContentDownloadOperationResult result);
    void OnNewContentInstalled(int installedContentVersion);
}

/// <summary>Brings every call to the main thread.</summary>
public sealed class SafeListener(IGlobalAssetCatalogListener listener) : IGlobalAssetCatalogListener
{
    public void OnInitialized(int currentContentVersion, bool fastModeEnabled) => Tell(() => listener.OnInitialized(currentContentVersion, fastModeEnabled));

    public void OnStartedCheckingForUpdates() => Tell(listener.OnStartedCheckingForUpdates);

    public void OnFinishedCheckingForUpdates(bool newContentAvailable, int newContentVersion) =>
        Tell(() => listener.OnFinishedCheckingForUpdates(newContentAvailable, newContentVersion));

    public void OnDownloadProgress(int newContentVersion, string downloadedAsset, float progression) =>
        Tell(() => listener.OnDownloadProgress(newContentVersion, downloadedAsset, progression));

    public void OnContentDownloadFinished(ContentDownloadOperationResult result) => Tell(() => listener.OnContentDownloadFinished(result));

    public void OnNewContentInstalled(int installedContentVersion) => Tell(() => listener.OnNewContentInstalled(installedContentVersion));

    private static void Tell(Action call) => EngineThreadDispatcher.Invoke(call, runImmediately: true);
}

public sealed class InitializationSettings
{
    private SafeListener? listener;

    public Func<string, string>? ProcessRuntimeProperty { get; set; }

    /// <summary>
    /// An output: InitializeAsync overwrites whatever the caller set.
    /// </summary>
    public bool LatestPolling { get; set; }

    public IGlobalAssetCatalogListener? EventListener
    {
        get => listener;
        // Null stays null, so that callers can skip an absent listener with a null check.
        set => listener = value is null ? null : new SafeListener(value);
    }
}
