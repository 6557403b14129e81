namespace Engine;

/// <summary>The loaded scenes. They load side by side; a load ends after every OnCreated and the Loaded event.</summary>
public sealed class SceneManager
{
    private readonly List<Scene> loaded = [];

    internal SceneManager()
    {
        Persistent = new Scene("Persistent") { IsLoaded = true };
        Active = new Scene("") { IsLoaded = true };
        loaded.Add(Active);
    }

    public event Action<Scene, LoadMode>? Loaded;
    public event Action<Scene>? Unloaded;

    /// <summary>Between building and waking a scene: its context installs and injects here.</summary>
    public event Action<Scene, IReadOnlyList<SceneObject>>? Waking;

    /// <summary>Where new objects go that have no parent.</summary>
    public Scene Active { get; set; }

    /// <summary>Holds what no unload touches.</summary>
    public Scene Persistent { get; }

    public IReadOnlyList<Scene> All => loaded;

    /// <summary>Where scenes come from.</summary>
    public ISceneSource Source { get; set; } = new SceneReader();

    public Scene? Find(string name) => loaded.Find(s => s.Name == name);

    /// <summary>First component of the type in all loaded scenes, the persistent objects included.</summary>
    public T? FindFirst<T>(bool includeInactive = false) where T : class => FindAll<T>(includeInactive).FirstOrDefault();

    public IEnumerable<T> FindAll<T>(bool includeInactive = false) where T : class =>
        loaded.Append(Persistent).ToArray().SelectMany(s => s.Find<T>(includeInactive));

    /// <param name="needs">Ends when the scene's objects may wake. They are read meanwhile.</param>
    public async Task<Scene> LoadAsync(string name, LoadMode mode = LoadMode.Additive, Task? needs = null)
    {
        var roots = await Source.BuildAsync(name);
        if (needs is not null) await needs;
        // Reading a scene and waking it take long enough for a frame each.
        await Wait.NextFrame();

        var (scene, former) = (new Scene(name), Active);
        loaded.Add(scene);
        // What its objects make while they wake must outlive the scenes that go.
        if (mode == LoadMode.Single) Active = scene;
        try
        {
            Waking?.Invoke(scene, roots);
        }
        catch
        {
            // Without its services a scene is none: the others stay.
            loaded.Remove(scene);
            Active = former;
            throw;
        }
        foreach (var root in roots) root.Awaken(scene);
        scene.IsLoaded = true;
        if (mode == LoadMode.Single)
        {
            foreach (var other in loaded.Where(s => s != scene).ToArray()) await UnloadAsync(other);
        }
        Loaded.RaiseGuarded(this, scene, mode);
        return scene;
    }

    /// <summary>Unloading a scene that is gone already is harmless.</summary>
    public Task UnloadAsync(string name) => Find(name) is { } scene ? UnloadAsync(scene) : Task.CompletedTask;

    public async Task UnloadAsync(Scene scene)
    {
        if (!scene.IsLoaded || scene == Persistent) return;
        scene.IsLoaded = false;
        await Wait.NextFrame();
        foreach (var root in scene.Roots.ToArray()) root.DestroyNow();
        loaded.Remove(scene);
        if (Active == scene) Active = loaded.LastOrDefault(s => s.IsLoaded) ?? Persistent;
        Unloaded.RaiseGuarded(this, scene);
        await Wait.NextFrame();
    }

    internal void DestroyAll()
    {
        foreach (var scene in loaded.Append(Persistent).ToArray())
            foreach (var root in scene.Roots.ToArray()) root.DestroyNow();
    }
}
