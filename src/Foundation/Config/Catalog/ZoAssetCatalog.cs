using Engine;
using Foundation.Core;

namespace Foundation.Config;

/// <summary>The one way to the content in force.</summary>
public static class ZoAssetCatalog
{
    private static AssetCatalog Assets => GameLoop.Current.Assets;

    public static ZoAssetCatalogImpl Instance { get; private set; } = new();

    public static int CurrentContentVersion => Instance.CurrentContentVersion;

    /// <summary>The version that came with the game.</summary>
    public static int BundledContentVersion => Instance.Settings?.BundledContentVersion ?? throw new AssetCatalogNotInitializedException();

    public static bool IsPollingLatest => Instance.IsPollingLatest;

    public static Task<int> InitializeAsync(EnvironmentContext environment, InitializationSettings? settings = null) =>
        Instance.InitializeAsync(environment, settings ?? new InitializationSettings());

    public static Task SetEnvironmentAsync(EnvironmentContext environment) => Instance.SetEnvironmentAsync(environment);

    public static Task LoadAndInstallCatalogAsync(int version) => Instance.LoadAndInstallCatalogAsync(version);

    public static Task<ContentDownloadOperationResult> DownloadCatalogContentAsync(
        int version, IReadOnlyList<string> keysOrLabels, IProgress<ContentDownloadProgress>? progress = null) =>
        Instance.DownloadCatalogContentAsync(version, keysOrLabels, progress);

    /// <summary>Is there anything behind the key or label, of whatever kind?</summary>
    public static bool KeyExists(string key) => GetResourceLocations(key) is not null;

    /// <summary>The files behind a key, or behind a label: the name of the folder that holds them. Null when there are none.</summary>
    /// <param name="assetType">Only files that make such assets.</param>
    public static IReadOnlyList<string>? GetResourceLocations(string key, Type? assetType = null) =>
        Assets.Locate(key, assetType) is { Count: > 0 } locations ? locations : null;

    /// <param name="key">A key, or one of its locations.</param>
    public static AssetHandle<T> LoadAssetAsync<T>(string key) where T : class => Assets.Load<T>(key);

    /// <param name="callback">Gets the assets one by one.</param>
    public static AssetHandle<IReadOnlyList<T>> LoadAssetsAsync<T>(string keyOrLabel, Action<T>? callback = null) where T : class =>
        Assets.LoadAll(keyOrLabel, callback);

    /// <summary>A copy of a template, which goes when the handle is released.</summary>
    public static AssetHandle<SceneObject> InstantiateAsync(string key, SceneObject? parent = null, bool instantiateInWorldSpace = false) =>
        Assets.Instantiate(key, parent, instantiateInWorldSpace);

    public static void Release(AssetHandle handle) => Assets.Release(handle);

    /// <summary>As after a start of the program.</summary>
    public static void Reset() => Instance = new ZoAssetCatalogImpl();
}
