namespace Foundation.Core;

/// <summary>One step of a flow. The container makes it; an entry or exit that fails stops its state machine for good.</summary>
public abstract class ZoState
{
    private static int id;

    protected ZoState(ZoStatesManager statesManager)
    {
        InstanceId = id++;
        StatesManager = statesManager;
        LogPrefix = $"[{GetType().Name} (InstanceId: {InstanceId})]: ";
    }

    public int InstanceId { get; }

    protected string LogPrefix { get; }

    protected ZoStatesManager StatesManager { get; }

    public virtual Task OnStateEnter() => Task.CompletedTask;

    public virtual Task OnStateExit() => Task.CompletedTask;

    // A hook that throws before its first await fails its task, like one that throws later.
    internal async Task InternalOnStateEnter() => await OnStateEnter();

    internal async Task InternalOnStateExit() => await OnStateExit();
}

public enum ZoStatesCachingMode { KeepInstanceAfterExit, DiscardInstanceAfterExit }

/// <summary>Carries the state that is being entered, for exits too.</summary>
public sealed class StateEventArgs(ZoState state) : EventArgs
{
    public ZoState State { get; } = state;
}
