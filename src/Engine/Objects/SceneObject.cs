namespace Engine;

/// <summary>A node of a scene's tree, with components. What it can do comes from them.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private bool activeSelf;

    /// <param name="scene">Null: the active scene.</param>
    /// <param name="inert">An inert tree runs no callbacks and is not drawn: templates, and scenes that are still being built.</param>
    public SceneObject(string name = "Object", Scene? scene = null, bool active = true, bool inert = false)
    {
        Name = name;
        activeSelf = active;
        IsInert = inert;
        Transform = new Transform { Owner = this };
        components.Add(Transform);
        if (inert) return;
        Scene = scene ?? GameLoop.Current.Scenes.Active;
        Scene.Roots.Add(this);
        ActiveInHierarchy = active;
        Lifecycle.Refresh(Transform);
    }

    public Transform Transform { get; private set; }

    /// <summary>Null only for inert trees.</summary>
    public Scene? Scene { get; private set; }

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>PERF: walking the read-only lists allocates; code that runs every frame walks these by index.</summary>
    internal List<SceneObject> ChildList => children;

    internal List<Component> ComponentList => components;

    /// <summary>Told of every change in the tree below this object.</summary>
    internal ITreeWatcher? Watcher { get; set; }

    /// <summary>0 to 31; cameras, rays and pointer events choose by it.</summary>
    [Serialized] public int Layer { get; set; }

    [Serialized] public string Tag { get; set; } = "";

    public bool IsInert { get; private set; }

    public bool ActiveSelf => activeSelf;

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Names from the root down, joined by "/".</summary>
    public string Path => Parent is null ? Name : Parent.Path + "/" + Name;

    public SceneObject Root => Parent?.Root ?? this;

    /// <summary>Place among the siblings; later ones are drawn in front.</summary>
    public int SiblingIndex
    {
        get => (Parent?.children ?? Scene?.Roots)?.IndexOf(this) ?? 0;
        set
        {
            if ((Parent?.children ?? Scene?.Roots) is not { } siblings) return;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.NotifyChildrenChanged();
        }
    }

    /// <summary>Raised when children were added, removed, reordered, shown or hidden: layouts listen.</summary>
    public event Action? ChildrenChanged;

    public void SetActive(bool active)
    {
        if (activeSelf == active) return;
        activeSelf = active;
        RefreshActive();
        Parent?.NotifyChildrenChanged();
    }

    /// <summary>A parent below this object, or this object itself, is ignored.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlacement = true)
    {
        if (parent == Parent || parent == this || (parent is not null && parent.IsBelow(this))) return;
        var (position, rotation, scale) = (Transform.Position, Transform.Rotation, Transform.WorldScale);

        (Parent?.children ?? Scene?.Roots)?.Remove(this);
        var former = Parent;
        Parent = parent;
        if (parent is not null) parent.children.Add(this);
        else Scene?.Roots.Add(this);
        if (parent is not null) MoveToScene(parent.Scene);

        Transform.OnParentChanged();
        if (keepWorldPlacement) (Transform.Position, Transform.Rotation, Transform.WorldScale) = (position, rotation, scale);
        if (parent is { IsInert: false } && IsInert) Awaken();
        else RefreshActive();
        former?.NotifyChildrenChanged();
        parent?.NotifyChildrenChanged();
    }

    public T AddComponent<T>() where T : Component => (T)AddComponent(typeof(T));

    /// <summary>OnCreated and OnActivated have run when this returns. A second kind of transform takes the place of the first.</summary>
    public Component AddComponent(Type type)
    {
        if (CallbackSet.Of(type).Single && GetComponent(type) is { } present) return present;
        foreach (var required in CallbackSet.Of(type).Required)
            if (GetComponent(required) is null) AddComponent(required);

        var component = (Component)(Activator.CreateInstance(type) ?? throw new ArgumentException($"{type} cannot be created."));
        component.Owner = this;
        if (component is Transform transform)
        {
            components[components.IndexOf(Transform)] = transform;
            Transform.IsDestroyed = true;
            Transform = transform;
            foreach (var child in children) child.Transform.MarkMoved();
        }
        else
        {
            components.Add(component);
        }
        Lifecycle.Refresh(component);
        return component;
    }

    /// <summary>Also by interface; destroyed components are passed over.</summary>
    public T? GetComponent<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsDestroyed) return found;
        return null;
    }

    public Component? GetComponent(Type type) => components.Find(c => type.IsInstanceOfType(c) && !c.IsDestroyed);

    public IEnumerable<T> GetComponents<T>() where T : class => components.Where(c => !c.IsDestroyed).OfType<T>();

    /// <summary>This object first, then its descendants, depth first.</summary>
    public IEnumerable<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        if (IsDestroyed || (!includeInactive && !(IsInert ? activeSelf : ActiveInHierarchy))) yield break;
        foreach (var component in components.ToArray())
            if (component is T found && !component.IsDestroyed) yield return found;
        foreach (var child in children.ToArray())
            foreach (var found in child.GetComponentsInChildren<T>(includeInactive)) yield return found;
    }

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class => GetComponentsInChildren<T>(includeInactive).FirstOrDefault();

    /// <summary>This object first, then upwards.</summary>
    public T? GetComponentInParent<T>() where T : class => GetComponent<T>() ?? Parent?.GetComponentInParent<T>();

    /// <summary>A copy beside this object, with its serialized values; its callbacks have run on return.</summary>
    public SceneObject Duplicate()
    {
        var copy = new TreeCopier().Copy(this);
        if (Parent is not null)
        {
            copy.SetParentInert(Parent);
            if (Parent.IsInert) return copy;
        }
        copy.Awaken(Scene);
        Parent?.NotifyChildrenChanged();
        return copy;
    }

    /// <summary>By name; "a/b" goes down two levels.</summary>
    public SceneObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        var child = children.Find(c => c.Name == (slash < 0 ? path : path[..slash]) && !c.IsDestroyed);
        return slash < 0 ? child : child?.Find(path[(slash + 1)..]);
    }

    /// <summary>Calls the parameterless or one-argument method of that name on every component that has it; no receiver is fine.</summary>
    public void SendMessage(string method, object? argument = null) => Messages.Send(this, method, argument);

    /// <summary>Moves this root object, with its children, out of reach of scene unloads.</summary>
    public void KeepAcrossScenes()
    {
        SetParent(null);
        MoveToScene(GameLoop.Current.Scenes.Persistent);
    }

    /// <summary>Counts as none from now on; callbacks and removal follow when the frame ends.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        MarkDestroyed();
        if (IsInert) return;
        GameLoop.Current.Graveyard.Bury(this);
        Parent?.NotifyChildrenChanged();
    }

    public void DestroyNow()
    {
        MarkDestroyed();
        End();
    }

    /// <summary>Runs the callbacks of an inert tree that has got its place: parents first.</summary>
    internal void Awaken(Scene? scene = null)
    {
        SetInert(false);
        if (Parent is null)
        {
            Scene = scene ?? Scene ?? GameLoop.Current.Scenes.Active;
            if (!Scene.Roots.Contains(this)) Scene.Roots.Add(this);
        }
        MoveToScene(Parent?.Scene ?? Scene);
        RefreshActive();
    }

    internal void SetParentInert(SceneObject parent)
    {
        Parent = parent;
        parent.children.Add(this);
        Transform.OnParentChanged();
    }

    internal void End()
    {
        foreach (var child in children.ToArray()) child.End();
        foreach (var component in components.ToArray()) Lifecycle.End(component);
        // Whatever still gets a place below it, after a wait, must not wake: nobody would ever end it.
        ActiveInHierarchy = false;
        (Parent?.children ?? Scene?.Roots)?.Remove(this);
    }

    internal void Remove(Component component)
    {
        Lifecycle.End(component);
        components.Remove(component);
    }

    internal void NotifyChildrenChanged()
    {
        ChildrenChanged?.Invoke();
        NotifyWatchers();
    }

    internal void NotifyWatchers()
    {
        for (var above = this; above is not null; above = above.Parent) above.Watcher?.TreeChanged();
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var component in components) component.IsDestroyed = true;
        foreach (var child in children) child.MarkDestroyed();
    }

    private void SetInert(bool inert)
    {
        IsInert = inert;
        foreach (var child in children) child.SetInert(inert);
    }

    private void RefreshActive()
    {
        if (IsInert) return;
        ActiveInHierarchy = activeSelf && (Parent?.ActiveInHierarchy ?? true);
        // A callback may add or remove components and children: the copies keep the walk whole.
        foreach (var component in components.ToArray()) Lifecycle.Refresh(component);
        foreach (var child in children.ToArray()) child.RefreshActive();
    }

    private void MoveToScene(Scene? scene)
    {
        if (scene is null) return;
        if (Parent is null && Scene != scene)
        {
            Scene?.Roots.Remove(this);
            if (!scene.Roots.Contains(this)) scene.Roots.Add(this);
        }
        Scene = scene;
        foreach (var child in children) child.MoveToScene(scene);
    }

    /// <summary>Does the other object stand somewhere above this one?</summary>
    public bool IsBelow(SceneObject other) => Parent is not null && (Parent == other || Parent.IsBelow(other));
}

internal interface ITreeWatcher
{
    /// <summary>Objects below came, went, moved among each other, or were shown or hidden.</summary>
    void TreeChanged();
}
