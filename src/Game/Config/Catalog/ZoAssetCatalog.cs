/*
 * Forwards static calls to two places: versions, environment and downloads go to the current
 * ZoAssetCatalogImpl, while looking up, loading and releasing single assets go to the game loop's
 * AssetCatalog. InitializeAsync comes first, since BundledContentVersion throws as long as the
 * instance has no settings.
 */
using Game.Core;
using Engine;

namespace Game.Config;

/// <summary>The one way to the content in force.</summary>
public static class ZoAssetCatalog
{
    private static AssetCatalog Assets => GameLoop.Current.Assets;

    /// <summary>
    /// Reset replaces this object, so read it anew each time: a kept reference would still point to
    /// the old catalog.
    /// </summary>
    public static ZoAssetCatalogImpl Instance { get; private set; } = new();

    public static int CurrentContentVersion => Instance.CurrentContentVersion;

    /// <summary>The version that came with the game.</summary>
    public static int BundledContentVersion => Instance.Settings?.BundledContentVersion ?? throw new AssetCatalogNotInitializedException();

    public static bool IsPollingLatest => Instance.IsPollingLatest;

    /// <summary>
    /// Without settings, a default InitializationSettings is passed on.
    /// </summary>
    public static Task<int> InitializeAsync(EnvironmentContext environment, InitializationSettings? settings = null) =>
        Instance.InitializeAsync(environment, settings ?? new InitializationSettings());

    public static Task SetEnvironmentAsync(EnvironmentContext environment) => Instance.SetEnvironmentAsync(environment);

    public static Task LoadAndInstallCatalogAsync(int version) => Instance.LoadAndInstallCatalogAsync(version);

    public static Task<ContentDownloadOperationResult> DownloadCatalogContentAsync(
        int version, IReadOnlyList<string> keysOrLabels, IProgress<ContentDownloadProgress>? progress = null) =>
        Instance.DownloadCatalogContentAsync(version, keysOrLabels, progress);

    /// <summary>
    /// Loads nothing; it only looks for a file with one of these five extensions, so a key whose
    /// asset has another type counts as missing.
    /// </summary>
    public static bool KeyExists(string key) => Assets.FindFile(key, ".json", ".txt", ".xml", ".svg", ".png") is not null;

    public static AssetHandle<T> LoadAssetAsync<T>(string key) where T : class => Assets.Load<T>(key);

    public static void Release<T>(AssetHandle<T> handle) where T : class => Assets.Release(handle);

    /// <summary>As after a start of the program.</summary>
    public static void Reset() => Instance = new ZoAssetCatalogImpl();
}
