namespace Engine;

public sealed class Scene(string name)
{
    public string Name { get; } = name;

    /// <summary>True from the end of its load until its unload begins.</summary>
    public bool IsLoaded { get; internal set; }

    /// <summary>The objects without a parent.</summary>
    public List<SceneObject> Roots { get; } = [];

    public IEnumerable<T> Find<T>(bool includeInactive = false) where T : class =>
        Roots.ToArray().SelectMany(root => root.GetComponentsInChildren<T>(includeInactive));

    public override string ToString() => Name;
}

public enum LoadMode
{
    /// <summary>Unloads all other scenes once the new one stands.</summary>
    Single,
    Additive,
}

/// <summary>Builds the inert object trees of a scene out of its content.</summary>
public interface ISceneSource
{
    Task<IReadOnlyList<SceneObject>> BuildAsync(string sceneName);
}
