using Engine;

namespace Foundation.Core;

/// <summary>
/// Runs a flow as a sequence of states whose entries and exits take their time. Each frame it advances the transition under way by one
/// step at most; it takes the next one only when idle.
/// </summary>
public partial class ZoStatesManager : Component
{
    private const string NotInitialized = "Manager not initialized.";

    private readonly Queue<StateObject> transitionQueue = new();
    private readonly Stack<Type> transitionHistory = new();
    private readonly Dictionary<Type, ZoState?> cachedStates = [];
    private ZoStatesManagerSetup? setup;
    private IZoStatesInstantiator instantiator = null!;
    private ZoState? activeState;
    private ZoState? enteringState;
    private Task? pendingTask;
    private string logPrefix = "";
    private bool movingInHistory;

    internal enum InternalStates { Idle, ExitingState, EnteringState, Failure }

    private readonly record struct StateObject(Type StateType, Action<ZoState>? EnteringStateAction);

    internal InternalStates InternalState { get; private set; }

    internal bool LogFrame { get; set; } = true;

    /// <summary>An entry or exit has failed, and nothing moves any more.</summary>
    public bool HasFailed => InternalState == InternalStates.Failure;

    /// <summary>Stays the former state's until the next one has been entered whole.</summary>
    public Type? ActiveStateType => activeState?.GetType();

    public ZoState? GetActiveState() => activeState;

    public int GetTransitionsQueueCount() => transitionQueue.Count;

    /// <summary>What has not begun yet never does.</summary>
    public void ClearTransitionsQueue()
    {
        transitionQueue.Clear();
        movingInHistory = false;
    }

    public void Initialize(IZoStatesInstantiator instantiator, ZoStatesManagerSetup setup)
    {
        if (this.setup is not null)
        {
            LogWarning("Already initialized. Ignored.");
            return;
        }
        if (instantiator is null) throw new ArgumentException("Can't initialize: instantiator is null.");
        if (setup is null) throw new ArgumentException("Can't initialize: setup is null.");
        if (setup.IsUsed) throw new ArgumentException("Can't initialize: setup was used to initialize another manager.");
        setup.IsUsed = true;
        this.setup = setup;
        this.instantiator = instantiator;
        logPrefix = $"[ZoStatesManager ({Owner.Name}) ";
        if (setup.InitialStateType is { } initial) TransitionTo(initial);
    }

    /// <param name="stateInstantiatedAction">Gets the new state before the former one leaves: the way to hand it parameters.</param>
    public void TransitionTo<T>(Action<T>? stateInstantiatedAction = null) where T : ZoState =>
        TransitionTo(typeof(T), stateInstantiatedAction is null ? null : state => stateInstantiatedAction((T)state));

    public void TransitionTo(Type stateType, Action<ZoState>? stateInstantiatedAction = null)
    {
        CheckRegistered(stateType);
        transitionQueue.Enqueue(new StateObject(stateType, stateInstantiatedAction));
    }

    /// <summary>Drops everything queued and does not wait for the active state's exit.</summary>
    public void TransitionImmediatelyTo<T>(Action<T>? stateInstantiatedAction = null) where T : ZoState
    {
        CheckRegistered(typeof(T));
        ClearTransitionsQueue();
        activeState?.InternalOnStateExit().Forget();
        activeState = null;
        Take(new StateObject(typeof(T), stateInstantiatedAction is null ? null : state => stateInstantiatedAction((T)state)));
    }

    /// <summary>Queues the way back to the state that was exited last; null when there is none.</summary>
    public Type? TransitionToPrevious()
    {
        if (setup is null) throw new InvalidOperationException(NotInitialized);
        if (!transitionHistory.TryPop(out var previous)) return null;
        movingInHistory = true;
        TransitionTo(previous);
        return previous;
    }

    /// <summary>Active, or waiting in the queue.</summary>
    public bool HasState<T>() where T : ZoState => ActiveStateType == typeof(T) || transitionQueue.Any(t => t.StateType == typeof(T));

    // A transition to the state itself is going to be ignored: it leads nowhere.
    internal bool IsLeaving(Type stateType)
    {
        // PERF: whoever waits for a state asks in each frame.
        foreach (var transition in transitionQueue)
            if (transition.StateType != stateType) return true;
        return false;
    }

    protected override void OnFrame()
    {
        switch (InternalState)
        {
            case InternalStates.Idle when transitionQueue.TryDequeue(out var next):
                Take(next);
                break;
            case InternalStates.ExitingState when IsPendingTaskDone():
                StartEntry();
                break;
            case InternalStates.EnteringState when IsPendingTaskDone():
                activeState = enteringState;
                enteringState = null;
                InternalState = InternalStates.Idle;
                break;
        }
    }

    protected override void OnDestroyed() => RemoveAllListeners();

    private void Take(StateObject next)
    {
        if (next.StateType == ActiveStateType)
        {
            LogWarning($"{next.StateType.Name} is already active. Transition ignored.");
            return;
        }
        // None, should making it fail.
        enteringState = null;
        enteringState = CreateState(next);
        if (activeState is null) StartEntry();
        else StartExit(activeState);
    }

    private ZoState? CreateState(StateObject next)
    {
        var keep = setup!.Registry[next.StateType].CachingMode == ZoStatesCachingMode.KeepInstanceAfterExit;
        if (keep && cachedStates.GetValueOrDefault(next.StateType) is { } cached) return cached;
        var created = instantiator.Instantiate(next.StateType);
        cachedStates[next.StateType] = created;
        if (created is not null) next.EnteringStateAction?.Invoke(created);
        return created;
    }

    private void StartExit(ZoState leaving)
    {
        pendingTask = leaving.InternalOnStateExit();
        Notify(exitListeners, leaving.GetType());
        InternalState = InternalStates.ExitingState;
        if (!movingInHistory) transitionHistory.Push(leaving.GetType());
        movingInHistory = false;
    }

    private void StartEntry()
    {
        var entering = enteringState;
        var entry = entering?.InternalOnStateEnter();
        if (enteringState != entering)
        {
            // The entry itself asked for an immediate transition, which is under way.
            entry?.Forget();
            return;
        }
        pendingTask = entry;
        if (entering is not null) Notify(enterListeners, entering.GetType());
        InternalState = InternalStates.EnteringState;
    }

    private bool IsPendingTaskDone()
    {
        if (pendingTask is null or { Status: TaskStatus.RanToCompletion }) return true;
        if (!pendingTask.IsCompleted) return false;
        InternalState = InternalStates.Failure;
        Log.Error($"{logPrefix}] stands still: {enteringState?.GetType().Name} could not be reached{(pendingTask.IsCanceled ? ", it was cancelled." : ".")}");
        pendingTask.Forget();
        pendingTask = null;
        return false;
    }

    private void CheckRegistered(Type stateType)
    {
        if (setup is null) throw new InvalidOperationException(NotInitialized);
        if (!setup.Registry.ContainsKey(stateType)) throw new InvalidOperationException($"Can't transition to non registered state {stateType.Name}.");
    }

    private void LogWarning(string message) => Debug.LogWarning($"{logPrefix}{(LogFrame ? $"(Frame: {Time.Frame})] " : "] ")}{message}");
}
