/*
 * Keeps one dispatcher per state type for entries and another for exits, made when the first
 * listener subscribes; a private marker type is the key for listeners of any state. The rest of
 * the manager calls Notify as a transition starts an exit or an entry, after the state's own hook
 * has been called but without waiting for its task. Nothing here reads the setup, so listeners may
 * be added before Initialize, in time for the initial state.
 */
namespace Foundation.Core;

/// <summary>Who hears of entries and exits: of any state, or of one exact type.</summary>
public partial class ZoStatesManager
{
    private readonly Dictionary<Type, EventDispatcher<StateEventArgs, ZoStatesManager>> enterListeners = [];
    private readonly Dictionary<Type, EventDispatcher<StateEventArgs, ZoStatesManager>> exitListeners = [];

    /// <summary>Stands for every state.</summary>
    private sealed class NullObject;

    public void AddEnterEventListener(Action<StateEventArgs, ZoStatesManager> callback) => Add(enterListeners, typeof(NullObject), callback);
    public void AddEnterEventListener(Type stateType, Action<StateEventArgs, ZoStatesManager> callback) => Add(enterListeners, stateType, callback);
    public void AddEnterEventListener<T>(Action<StateEventArgs, ZoStatesManager> callback) where T : ZoState => Add(enterListeners, typeof(T), callback);
    public void AddExitEventListener(Action<StateEventArgs, ZoStatesManager> callback) => Add(exitListeners, typeof(NullObject), callback);
    public void AddExitEventListener(Type stateType, Action<StateEventArgs, ZoStatesManager> callback) => Add(exitListeners, stateType, callback);
    public void AddExitEventListener<T>(Action<StateEventArgs, ZoStatesManager> callback) where T : ZoState => Add(exitListeners, typeof(T), callback);

    public void RemoveEnterEventListener(Action<StateEventArgs, ZoStatesManager> callback) => Remove(enterListeners, typeof(NullObject), callback);
    public void RemoveEnterEventListener(Type stateType, Action<StateEventArgs, ZoStatesManager> callback) => Remove(enterListeners, stateType, callback);
    public void RemoveEnterEventListener<T>(Action<StateEventArgs, ZoStatesManager> callback) where T : ZoState => Remove(enterListeners, typeof(T), callback);
    /// <summary>
    /// Without a callback, all listeners of this exact type go, while those for any state stay.
    /// </summary>
    public void RemoveEnterEventListener(Type stateType) => Remove(enterListeners, stateType, null);
    public void RemoveEnterEventListener<T>() where T : ZoState => Remove(enterListeners, typeof(T), null);
    public void RemoveExitEventListener(Action<StateEventArgs, ZoStatesManager> callback) => Remove(exitListeners, typeof(NullObject), callback);
    public void RemoveExitEventListener(Type stateType, Action<StateEventArgs, ZoStatesManager> callback) => Remove(exitListeners, stateType, callback);
    public void RemoveExitEventListener<T>(Action<StateEventArgs, ZoStatesManager> callback) where T : ZoState => Remove(exitListeners, typeof(T), callback);
    public void RemoveExitEventListener(Type stateType) => Remove(exitListeners, stateType, null);
    public void RemoveExitEventListener<T>() where T : ZoState => Remove(exitListeners, typeof(T), null);

    /// <summary>
    /// Also run when the manager is destroyed. The emptied dispatchers stay in their dictionaries
    /// and take later subscribers.
    /// </summary>
    public void RemoveAllListeners()
    {
        foreach (var dispatcher in enterListeners.Values.Concat(exitListeners.Values)) dispatcher.RemoveAllSubscribers();
    }

    /// <summary>
    /// Type keys must match exactly: a listener for a base class does not hear of a derived state.
    /// Going from a menu state to a game state, the menu's exit listeners get the game state in the
    /// event, because enteringState is set before the exit starts. TransitionImmediatelyTo calls
    /// the exit hook without coming here, so exit listeners hear nothing of it.
    /// </summary>
    private void Notify(Dictionary<Type, EventDispatcher<StateEventArgs, ZoStatesManager>> listeners, Type stateType)
    {
        // Null when the instantiator gave no state; the former state's exit then goes unannounced.
        if (enteringState is null) return;
        listeners.GetValueOrDefault(typeof(NullObject))?.Publish(new StateEventArgs(enteringState), this);
        listeners.GetValueOrDefault(stateType)?.Publish(new StateEventArgs(enteringState), this);
    }

    private static void Add(
        Dictionary<Type, EventDispatcher<StateEventArgs, ZoStatesManager>> listeners, Type stateType, Action<StateEventArgs, ZoStatesManager> callback)
    {
        if (!listeners.TryGetValue(stateType, out var dispatcher)) listeners[stateType] = dispatcher = new EventDispatcher<StateEventArgs, ZoStatesManager>();
        dispatcher.AddSubscriber(callback, threadPreference: ThreadPreference.MainThread);
    }

    private static void Remove(
        Dictionary<Type, EventDispatcher<StateEventArgs, ZoStatesManager>> listeners, Type stateType, Action<StateEventArgs, ZoStatesManager>? callback)
    {
        if (!listeners.TryGetValue(stateType, out var dispatcher)) return;
        if (callback is null) dispatcher.RemoveAllSubscribers();
        else dispatcher.RemoveSubscriber(callback);
    }
}
