namespace Game.Footballers;

/// <summary>What the deck screen is doing at the moment.</summary>
public interface IState
{
    void OnEnter();

    void OnExit();
}

/// <summary>A machine for states that come and go at once.</summary>
public sealed class StateController
{
    private readonly Dictionary<Type, IState> states = [];
    private IState? currentState;

    /// <summary>A second state of the same class is ignored.</summary>
    public void AddState(IState state) => states.TryAdd(state.GetType(), state);

    /// <summary>The present state may be entered anew.</summary>
    public void ChangeState<T>() where T : IState
    {
        currentState?.OnExit();
        if (!states.TryGetValue(typeof(T), out var next)) return;
        currentState = next;
        next.OnEnter();
    }

    /// <summary>Leaves the present state and forgets all of them, with what they know.</summary>
    public void Clear()
    {
        currentState?.OnExit();
        currentState = null;
        states.Clear();
    }
}
