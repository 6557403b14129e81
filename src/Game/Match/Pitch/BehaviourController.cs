using Engine;

namespace Game.Match.Pitch;

/// <summary>Knows the behaviours of one kind on its object and the active objects below.</summary>
public abstract class BehaviourController<T> : Component where T : class
{
    protected T[] behaviours = [];

    /// <summary>The first one of exactly that class.</summary>
    public T? GetBehaviour(Type type) => Array.Find(behaviours, behaviour => behaviour.GetType() == type);

    /// <summary>The first one that is a <typeparamref name="TBehaviour"/>.</summary>
    public TBehaviour? GetBehaviour<TBehaviour>() where TBehaviour : class, T => behaviours.OfType<TBehaviour>().FirstOrDefault();

    protected override void OnCreated() => behaviours = [.. Owner.GetComponentsInChildren<T>()];
}
