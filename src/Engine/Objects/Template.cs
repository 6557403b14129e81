using System.Numerics;

namespace Engine;

/// <summary>An inert object tree that scenes get copies of. It may be read (sizes, components), but runs nothing and is never drawn.</summary>
public sealed class Template(SceneObject root) : EngineObject
{
    public SceneObject Root { get; } = root.IsInert ? root : throw new ArgumentException($"\"{root.Name}\" lives in a scene; a template is built inert.");

    public override string Name { get => Root.Name; set => Root.Name = value; }

    /// <summary>Copies under <paramref name="parent"/> with the template's local values; OnCreated and OnActivated of all active parts have run on return.</summary>
    public SceneObject Copy(SceneObject? parent = null) => Copy(parent, null);

    /// <summary>Copies at a point of the world.</summary>
    public SceneObject Copy(Vector3 position, Quaternion? rotation = null, SceneObject? parent = null) => Copy(parent, copy =>
    {
        copy.Transform.Position = position;
        copy.Transform.Rotation = rotation ?? Quaternion.Identity;
    });

    /// <param name="parent">The copy's.</param>
    /// <param name="prepare">Called before any of its callbacks.</param>
    public T Copy<T>(SceneObject? parent = null, Action<SceneObject>? prepare = null) where T : class =>
        Copy(parent, prepare).GetComponent<T>() ?? throw new InvalidOperationException($"Template \"{Name}\" has no {typeof(T).Name} on its root.");

    private SceneObject Copy(SceneObject? parent, Action<SceneObject>? prepare)
    {
        var copy = new TreeCopier().Copy(Root);
        if (parent is not null)
        {
            // While still inert, so that no callback sees the copy elsewhere or without its services.
            copy.SetParentInert(parent);
            prepare?.Invoke(copy);
            if (!parent.IsInert) copy.Awaken();
            parent.NotifyChildrenChanged();
        }
        else
        {
            prepare?.Invoke(copy);
            copy.Awaken();
        }
        return copy;
    }
}
