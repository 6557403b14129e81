/*
 * Holds the settings, the listener, the version in force and the watcher, if there is one.
 * InitializeAsync has to load the settings first: GetSettings throws without them. Installs go
 * through CatalogLoader, which calls SetCurrentContentVersion once the version's files are
 * complete.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Config;

/// <summary>Knows the version in force and changes it.</summary>
public sealed class ZoAssetCatalogImpl
{
    private RemoteCatalogWatcher? watcher;

    public ZoAssetCatalogRuntimeSettings? Settings { get; private set; }

    public IGlobalAssetCatalogListener? Listener { get; private set; }

    /// <summary>-1 before the first one is in force.</summary>
    public int CurrentContentVersion { get; private set; } = -1;

    public bool IsPollingLatest => watcher is not null;

    public async Task<int> InitializeAsync(EnvironmentContext environment, InitializationSettings settings)
    {
        Listener = settings.EventListener;
        Settings = await ZoAssetCatalogRuntimeSettings.Load(environment, settings.ProcessRuntimeProperty);
        // Puts a first version into force before any watcher exists, since a look finds nothing
        // new while the current version is -1.
        await SetEnvironmentAsync(environment);
        settings.LatestPolling = MaybeSetLocalServerAsRemotePath();
        if (settings.LatestPolling)
        {
            watcher = new RemoteCatalogWatcher(ZoAssetCatalogRuntimeSettings.DefaultGenerationPath(environment));
            watcher.StartCheckingForUpdates(Listener);
        }
        Listener?.OnInitialized(CurrentContentVersion, fastModeEnabled: false);
        return CurrentContentVersion;
    }

    public async Task SetEnvironmentAsync(EnvironmentContext environment)
    {
        var settings = GetSettings();
        // Must come before the install: the remembered version and the cache paths are looked up
        // by environment.
        settings.Environment = environment;
        watcher?.CancelCheckingUpdateTask();
        // Takes the version that ran last in this environment, or the bundled one if none is
        // remembered. It bypasses InstallContentCatalog, so OnNewContentInstalled is not raised.
        await CatalogLoader.InstallOrShipped(CatalogCache.GetLatestUsedCatalogVersion(settings), settings);
        watcher?.StartCheckingForUpdates(Listener);
    }

    /// <param name="version">-1: the newest that the watched server has.</param>
    public async Task LoadAndInstallCatalogAsync(int version)
    {
        var settings = GetSettings();
        // Without a watcher, or when its server does not answer, the version stays -1 and
        // LoadAsync throws InvalidVersionException.
        if (version == -1 && watcher is not null) version = await watcher.LatestContentVersionAsync();
        await InstallContentCatalog(await CatalogLoader.LoadAsync(version, settings), version);
    }

    public Task<ContentDownloadOperationResult> DownloadCatalogContentAsync(
        int version, IReadOnlyList<string> keysOrLabels, IProgress<ContentDownloadProgress>? progress)
    {
        // Called for its check alone. The method is not async, so the exception comes from the
        // call itself and not from the task.
        GetSettings();
        // Here -1 is not resolved to the newest version; it gives a result without a catalog,
        // whose Success is false.
        return version == -1
            ? Task.FromResult(new ContentDownloadOperationResult(version))
            : CatalogDownloader.Download(version, keysOrLabels, progress);
    }

    public async Task InstallContentCatalog(ContentCatalog? catalog, int version)
    {
        // When the install fails, the former version stays in force and the listener hears
        // nothing.
        if (await CatalogLoader.Install(catalog, version)) Listener?.OnNewContentInstalled(version);
    }

    /// <summary>Only content that is served from this machine while it is being made is worth watching, and no environment has such a server.</summary>
    private static bool MaybeSetLocalServerAsRemotePath() => false;

    internal void SetCurrentContentVersion(int version) => CurrentContentVersion = version;

    private ZoAssetCatalogRuntimeSettings GetSettings() => Settings ?? throw new AssetCatalogNotInitializedException();
}
