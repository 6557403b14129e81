namespace Foundation.Core;

/// <summary>One step of a flow. The container makes it; an entry or exit that fails stops its state machine for good.</summary>
public abstract class ZoState
{
    private static int id;

    private bool isEntered;

    protected ZoState(ZoStatesManager statesManager)
    {
        InstanceId = id++;
        StatesManager = statesManager;
        LogPrefix = $"[{GetType().Name} (InstanceId: {InstanceId})]: ";
    }

    public int InstanceId { get; }

    protected string LogPrefix { get; }

    protected ZoStatesManager StatesManager { get; }

    /// <summary>The game is in this state, and nothing leads away yet. Whoever has waited asks this before he acts.</summary>
    public bool IsInCharge => isEntered && !StatesManager.IsLeaving(GetType());

    public virtual Task OnStateEnter() => Task.CompletedTask;

    public virtual Task OnStateExit() => Task.CompletedTask;

    // A hook that throws before its first await fails its task, like one that throws later.
    internal async Task InternalOnStateEnter()
    {
        isEntered = true;
        await OnStateEnter();
    }

    internal async Task InternalOnStateExit()
    {
        isEntered = false;
        await OnStateExit();
    }

    /// <summary>The next step of a flow, unless something has come between, such as a lost connection: two flows must not run one after the other.</summary>
    protected void GoOnTo<T>() where T : ZoState
    {
        if (IsInCharge) StatesManager.TransitionTo<T>();
    }
}

public enum ZoStatesCachingMode { KeepInstanceAfterExit, DiscardInstanceAfterExit }

/// <summary>Carries the state that is being entered, for exits too.</summary>
public sealed class StateEventArgs(ZoState state) : EventArgs
{
    public ZoState State { get; } = state;
}
