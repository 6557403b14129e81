namespace Game.Accounts;

/// <summary>Brings calls of any thread to the one that asks for them, in their order.</summary>
public sealed class CallbackEvents
{
    private readonly Lock thisLock = new();
    private readonly Queue<Action> eventsQueue = new();

    public void AddEvent(Action? action)
    {
        if (action is null) return;
        lock (thisLock) eventsQueue.Enqueue(action);
    }

    /// <summary>With those that are added meanwhile.</summary>
    public void TryInvokeEvents()
    {
        lock (thisLock)
            while (eventsQueue.TryDequeue(out var action)) action();
    }
}
