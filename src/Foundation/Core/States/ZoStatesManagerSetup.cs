/*
 * Collects the states of one manager before ZoStatesManager.Initialize takes the setup over. The
 * manager then looks up each requested type in Registry, refuses unknown ones, and asks its
 * IZoStatesInstantiator for an instance unless it has kept one.
 */
using Engine.Container;

namespace Foundation.Core;

/// <summary>The states that a manager knows.</summary>
public class ZoStatesManagerSetup
{
    private readonly Dictionary<Type, Registration> registry = [];

    public sealed record Registration(ZoStatesCachingMode CachingMode);

    internal bool IsUsed { get; set; }

    public Type? InitialStateType { get; private set; }

    public IReadOnlyDictionary<Type, Registration> Registry => registry;

    public virtual void RegisterState<T>(bool initialState = false, ZoStatesCachingMode cachingMode = ZoStatesCachingMode.KeepInstanceAfterExit)
        where T : ZoState
    {
        // Both checks precede the first write, so a refused call leaves the setup unchanged.
        if (registry.ContainsKey(typeof(T)))
            throw new InvalidOperationException($"{typeof(T).FullName} was already registered for this or other ZoStatesManager.");
        if (initialState)
        {
            if (InitialStateType is not null)
                throw new InvalidOperationException($"{InitialStateType.FullName} was already set as the initial state. Can't set more than one.");
            InitialStateType = typeof(T);
        }
        registry[typeof(T)] = new Registration(cachingMode);
    }
}

/// <summary>Binds each registered state, so that every entry gets a new one with its services.</summary>
public sealed class ZoStatesContainerManagerSetup(DiContainer container) : ZoStatesManagerSetup
{
    public override void RegisterState<T>(bool initialState = false, ZoStatesCachingMode cachingMode = ZoStatesCachingMode.KeepInstanceAfterExit)
    {
        base.RegisterState<T>(initialState, cachingMode);
        // Reuse is left to the manager: with KeepInstanceAfterExit it resolves once and enters the
        // same object again, with DiscardInstanceAfterExit it resolves for each entry.
        container.Bind<T>().AsTransient();
    }
}

public interface IZoStatesInstantiator
{
    /// <summary>
    /// On null the manager still leaves the former state, then rests idle with none active.
    /// </summary>
    ZoState? Instantiate(Type stateType);
}

public sealed class ZoStatesContainerInstantiator(DiContainer container) : IZoStatesInstantiator
{
    public ZoState? Instantiate(Type stateType) => container.Resolve(stateType) as ZoState;
}
