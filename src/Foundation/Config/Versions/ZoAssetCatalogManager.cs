/*
 * Moves the game from one content version to another and keeps it playable when that fails. The
 * server's push or the catalog's polling sets LatestContentVersion, and
 * DownloadAndApplyConfiguration takes it from there: download, check for missing tables, install,
 * reload. The catalog reports back through the On... methods, and OnContentDownloadFinished must
 * have run before InstallPendingUpdates has anything to install. Failures are counted in
 * InstallAttempts, and a failed reload leads to RestoreLastConfigurationAppliedSuccessfully.
 */
using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Net;
using Rules.Configuration;

namespace Foundation.Config;

/// <summary>
/// Brings the game to the content version that the server names: downloads, checks, installs and reloads it, and goes back to the one
/// that worked last when it doesn't load. A game may bind one of its own.
/// </summary>
public class ZoAssetCatalogManager : IGlobalAssetCatalogListener
{
    /// <summary>
    /// Failure has already been counted by InstallAndReload; PossiblyCorrupt has not, and makes the
    /// caller mark the version at once.
    /// </summary>
    private enum InstallCatalogOperationStatus { Success, Failure, PossiblyCorrupt }

    private readonly ZoAssetCatalogProjectSpecificSettings settings;
    private readonly InstallAttempts attempts;
    private readonly List<string> downloadedAssets = [];
    private ContentDownloadOperationResult? latestDownload;
    /// <summary>
    /// Raised together with latestDownload when a download finishes, and lowered when its
    /// installation starts.
    /// </summary>
    private bool pendingUpdatesReadyToInstall;

    public ZoAssetCatalogManager(ZoAssetCatalogProjectSpecificSettings settings, IProtoNetworkHandler connection)
    {
        this.settings = settings;
        attempts = new InstallAttempts(settings.MaxAttemptsToInstallConfiguration);
        connection.RegisterToNewContentVersion(version =>
        {
            // While the catalog polls, OnFinishedCheckingForUpdates names the version, and pushed
            // ones are ignored.
            if (ZoAssetCatalog.IsPollingLatest) return;
            Write($"New content version detected: {version}");
            LatestContentVersion = version;
        });
    }

    /// <summary>-1 until the server has named one.</summary>
    public int LatestContentVersion { get; set; } = -1;

    public bool UseLocalConfiguration { get; set; }

    public IReadOnlyList<string> DownloadedAssets => downloadedAssets;

    public int MaxAttemptsToInstallConfiguration => settings.MaxAttemptsToInstallConfiguration;

    private static BuildEnvironmentRouter Router => BuildEnvironmentRouter.Instance ?? throw new InvalidOperationException("BuildEnvironment Settings not found.");

    private static EnvironmentContext SelectedEnvironment => Router.Settings.CreateContext();

    public virtual async Task InitializeAsync()
    {
        // The environment is read anew at each change. Each call of this method adds another
        // handler, so call it once.
        Router.OnEnvironmentChangedEvent += _ => ZoAssetCatalog.SetEnvironmentAsync(SelectedEnvironment).Forget();
        try
        {
            await ZoAssetCatalog.InitializeAsync(SelectedEnvironment, new InitializationSettings { EventListener = this });
        }
        catch (Exception e)
        {
            WriteError($"ZoAssetCatalog initialization failed. {e}");
            throw;
        }
    }

    /// <summary>Null when nothing was downloaded.</summary>
    public virtual async Task<ContentDownloadOperationResult?> DownloadAndApplyConfiguration()
    {
        var start = Engine.Time.Now;
        // Read once, so that a version pushed during the awaits below doesn't change the target
        // halfway.
        var latest = LatestContentVersion;
        if (latest < 0)
        {
            WriteError("Failed to download new configuration. Invalid latest content version!");
            return null;
        }
        // The one in force has loaded, and the next one takes from it what they have in common.
        await Task.Run(() => CatalogCache.KeepOnly(ZoAssetCatalog.Instance.Settings!, ZoAssetCatalog.CurrentContentVersion, latest));
        if (ZoAssetCatalog.CurrentContentVersion == latest)
        {
            Write($"Nothing new to download. The current content version is the same as the latest ({latest})");
            GlobalEventDispatcher.Publish(new ContentDownloadEvent(false, latest));
            return null;
        }
        // Asked before the download, so that nothing is fetched for a version that would not be
        // installed.
        if (attempts.IsCorrupt(latest))
        {
            WriteError($"The content version \"{latest}\" has been marked as corrupt in previous runs with the current application binary version \"{Engine.App.Version}\". Skipping this content version.");
            return null;
        }

        var result = await DownloadCatalog(latest);
        if (result is { Success: true })
        {
            var status = await InstallAndReload(result, start);
            // Only after the tables have loaded, since a later restore relies on this version.
            if (status == InstallCatalogOperationStatus.Success) InstallAttempts.LastApplied = result.Version;
            if (status == InstallCatalogOperationStatus.PossiblyCorrupt) attempts.MarkCorrupt(result.Version);
        }
        // Success speaks of the download alone and is true even when the installation failed;
        // ConfigurationLoadedEvent tells of a finished reload.
        GlobalEventDispatcher.Publish(new ContentDownloadEvent(result is { Success: true }, latest));
        return result;
    }

    public virtual async Task InstallPendingUpdates()
    {
        if (!pendingUpdatesReadyToInstall)
        {
            Log.Warning("[ZoAssetCatalogManager]: InstallPendingUpdates called when there is no pending updates. \nIgnored, but this shouldn't happen. Check PendingUpdatesReadyToInstall first.");
            return;
        }
        // Lowered before the await, so that a second call during the installation doesn't install
        // again.
        pendingUpdatesReadyToInstall = false;
        Write("Installing new content...");
        await latestDownload!.InstallContent();
    }

    /// <summary>Goes back to the content that worked last, or to what came with the game.</summary>
    /// <param name="cause">Why the version in force is of no use.</param>
    public static async Task RestoreLastConfigurationAppliedSuccessfully(Exception cause)
    {
        var faulty = ZoAssetCatalog.CurrentContentVersion;
        var target = InstallAttempts.LastApplied;
        // With version 12 faulty and 11 applied last, the target is 11. When 12 itself was applied
        // last, only the bundled version is left to go back to.
        if (target == faulty) target = ZoAssetCatalog.BundledContentVersion;
        Write($"Initiating configuration restore.. From content version \"{faulty}\" to \"{target}\"");
        var restored = false;
        try
        {
            await CatalogLoader.InstallOrShipped(target, ZoAssetCatalog.Instance.Settings!);
            // Still being on the faulty version means that nothing was installed. When the bundled
            // version is itself the faulty one, target equals faulty and its tables are simply
            // loaded again.
            if (ZoAssetCatalog.CurrentContentVersion == faulty && target != faulty) throw new InvalidOperationException($"Content version {target} could not be installed.");
            ZoAssetCatalog.Instance.Listener?.OnNewContentInstalled(ZoAssetCatalog.CurrentContentVersion);
            ConfigurationService.ClearEntireCache();
            await ConfigurationService.PreloadAllAsync();
            restored = true;
        }
        finally
        {
            // Sent on failure too, with restored false; the exception then goes on to the caller.
            // The table's name is null unless the cause was a TableLoadingException.
            GlobalEventDispatcher.Publish(new ConfigurationRestoreEvent(
                faulty, target, restored, (cause as TableLoadingException)?.TableName, cause.GetType().Name));
        }
        Write($"Configuration restored successfully to version \"{ZoAssetCatalog.CurrentContentVersion}\"");
    }

    public virtual void OnInitialized(int currentContentVersion, bool fastModeEnabled) => Write($"Initialized: Content Version {currentContentVersion}");

    public virtual void OnStartedCheckingForUpdates() { }

    public virtual void OnFinishedCheckingForUpdates(bool newContentAvailable, int newContentVersion)
    {
        if (newContentAvailable)
            Write($"New content version detected: {newContentVersion}\nRequesting keys or labels: {string.Join(", ", settings.KeysOrLabelsToDownloadOnBackground)}");
        // Taken over whether or not the content is new.
        LatestContentVersion = newContentVersion;
    }

    public virtual void OnDownloadProgress(int newContentVersion, string downloadedAsset, float progression) => downloadedAssets.Add(downloadedAsset);

    public virtual void OnContentDownloadFinished(ContentDownloadOperationResult result)
    {
        Write($"Downloaded assets:{string.Concat(downloadedAssets.Select(name => $"\n- {name}"))}");
        Write("New content downloaded finished. Waiting for install command.");
        latestDownload = result;
        pendingUpdatesReadyToInstall = true;
    }

    public virtual void OnNewContentInstalled(int installedContentVersion) => Write($"New content installed. Current version is now: {installedContentVersion}");

    /// <summary>
    /// A failed download doesn't throw: an exception is logged, sent as an event and turned into
    /// null, so callers must check both null and Success.
    /// </summary>
    private async Task<ContentDownloadOperationResult?> DownloadCatalog(int version)
    {
        downloadedAssets.Clear();
        ContentDownloadOperationResult? result = null;
        // Stays when the download ends without success but throws nothing; otherwise the
        // exception's type name replaces it.
        var reason = "operation_failed";
        try
        {
            result = await ZoAssetCatalog.DownloadCatalogContentAsync(version, settings.KeysOrLabelsToDownloadOnBackground);
        }
        catch (Exception e)
        {
            WriteError(e.ToString());
            reason = e.GetType().Name;
        }
        if (result is not { Success: true })
            GlobalEventDispatcher.Publish(new ConfigurationDownloadFailureEvent(ZoAssetCatalog.CurrentContentVersion, version, reason));
        return result;
    }

    private async Task<InstallCatalogOperationStatus> InstallAndReload(ContentDownloadOperationResult result, double start)
    {
        // Taken before the installation changes it, for the update event at the end.
        var previous = ZoAssetCatalog.CurrentContentVersion;
        // Checked before installing, so that an incomplete catalog leaves the version in force
        // untouched.
        if (!HasAllTables(result)) return InstallCatalogOperationStatus.PossiblyCorrupt;
        await InstallPendingUpdates();
        // The installation ended without an exception but the version didn't change. The loaded
        // tables still fit, so the failure is counted and nothing is restored.
        if (ZoAssetCatalog.CurrentContentVersion != result.Version)
        {
            attempts.Register(result.Version);
            return InstallCatalogOperationStatus.Failure;
        }
        try
        {
            // The preload skips tables that are already there, so without the clear the old ones
            // would stay in force.
            ConfigurationService.ClearEntireCache();
            await ConfigurationService.PreloadAllAsync();
        }
        catch (Exception e)
        {
            WriteError(e.ToString());
            WriteError($"Failed to preload configuration files from content version \"{result.Version}\"");
            // First: when going back fails, too, the next start must know.
            attempts.Register(result.Version);
            await RestoreLastConfigurationAppliedSuccessfully(e);
            return InstallCatalogOperationStatus.Failure;
        }
        GlobalEventDispatcher.Publish(new ConfigurationLoadedEvent());
        // The time runs from the start of DownloadAndApplyConfiguration, so it includes the
        // download.
        GlobalEventDispatcher.Publish(new ConfigurationUpdateEvent((float)(Engine.Time.Now - start), previous, result.Version, result.Count, result.Size));
        return InstallCatalogOperationStatus.Success;
    }

    /// <summary>
    /// Compares the tables the program declares with the string keys of the download; keys of other
    /// types are ignored.
    /// </summary>
    private static bool HasAllTables(ContentDownloadOperationResult result)
    {
        var keys = result.GetKeys().OfType<string>().ToHashSet();
        // Null from FirstOrDefault means that nothing is missing. Only the first gap is reported:
        // if a, b and c are needed and the catalog has just a, the event names b.
        if (TableRuntimeInfo.GetTableFilenames().Select(AssetCatalogReader.KeyOf).FirstOrDefault(key => !keys.Contains(key)) is not { } missing) return true;
        WriteError($"Missing Configuration key \"{missing}\" in new downloaded catalog version {result.Version}");
        GlobalEventDispatcher.Publish(new DownloadedConfigurationKeyMismatchEvent(missing, ZoAssetCatalog.CurrentContentVersion, result.Version));
        return false;
    }

    private static void Write(string message) => Log.Info($"[ZoAssetCatalogManager]: {message}");

    private static void WriteError(string message) => Log.Error($"[ZoAssetCatalogManager]: {message}");
}
