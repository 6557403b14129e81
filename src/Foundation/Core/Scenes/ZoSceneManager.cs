/*
 * Matches engine scenes by name to the configured SceneInfo assets and keeps each asset's
 * SceneInstance in step through the engine's load and unload events. Loading makes the new scene
 * active whatever its priority; priorities count only when a scene goes. Scenes without a
 * SceneInfo can be loaded, but cause no change of active scene here and no event.
 */
using Engine;

namespace Foundation.Core;

/// <summary>Loads and unloads the game's scenes by name and decides which one is active.</summary>
public sealed class ZoSceneManager : SingletonBehaviour<ZoSceneManager>
{
    [Serialized] private List<SceneInfo> sceneInfo = [];

    public Action<SceneInfo>? OnSceneLoaded { get; set; }
    public Action<SceneInfo>? OnSceneUnloaded { get; set; }

    private static SceneManager Loaded => GameLoop.Current.Scenes;

    public Task LoadScene(string sceneName) => Loaded.LoadAsync(sceneName, GetSceneInfoBySceneName(sceneName)?.LoadMode ?? LoadMode.Additive);

    /// <summary>Ends at once when the scene is not loaded.</summary>
    public Task UnloadScene(string sceneName) =>
        GetSceneInfoBySceneName(sceneName)?.SceneInstance is { } scene ? Loaded.UnloadAsync(scene) : Loaded.UnloadAsync(sceneName);

    public SceneInfo? GetActiveSceneInfo() => GetSceneInfoBySceneName(Loaded.Active.Name);

    protected override void OnCreated()
    {
        base.OnCreated();
        // The scene that is active already gets recorded directly, as the handlers attached below
        // hear only of later loads.
        GetActiveSceneInfo()?.SetSceneInstance(Loaded.Active);
        Loaded.Loaded += SceneLoaded;
        Loaded.Unloaded += SceneUnloaded;
    }

    protected override void OnDestroyed()
    {
        Loaded.Loaded -= SceneLoaded;
        Loaded.Unloaded -= SceneUnloaded;
    }

    private SceneInfo? GetSceneInfoBySceneName(string name) => sceneInfo.Find(info => info.Name == name);

    private void SceneLoaded(Scene scene, LoadMode mode)
    {
        if (GetSceneInfoBySceneName(scene.Name) is not { } info) return;
        info.SetSceneInstance(scene);
        Loaded.Active = scene;
        OnSceneLoaded?.Invoke(info);
    }

    private void SceneUnloaded(Scene scene)
    {
        if (GetSceneInfoBySceneName(scene.Name) is not { } info) return;
        // Must precede the choice below, and leaves a newer instance of the same name recorded.
        if (info.SceneInstance == scene) info.SetSceneInstance(null);
        // With priorities 1, 5 and 3 loaded, 5 wins; on a tie, the first in the list.
        if (sceneInfo.Where(i => i.SceneInstance is { IsLoaded: true }).MaxBy(i => i.ActiveScenePriority)?.SceneInstance is { } next) Loaded.Active = next;
        OnSceneUnloaded?.Invoke(info);
    }
}
