namespace Foundation.Core;

/// <summary>
/// Leads events to those who subscribed to them. A subscriber is known by a key, by default the callback itself; he gets either all
/// events or single ones. Callbacks never run under the lock: they may subscribe, unsubscribe and publish.
/// </summary>
public abstract class BaseEventDispatcher<TEvent, TCallback> where TEvent : notnull where TCallback : Delegate
{
    private readonly OrderedDictionary<object, (ThreadPreference Thread, TCallback Callback)> globalSubscribers = [];
    private readonly Dictionary<TEvent, OrderedDictionary<object, (ThreadPreference Thread, TCallback Callback)>> eventsToSubscribers = [];
    private readonly Dictionary<object, HashSet<TEvent>> subscribersToEvents = [];
    private readonly Lock gate = new();
    private List<(ThreadPreference Thread, TCallback Callback)>? publishAuxCallbacks;

    /// <summary>Subscribes to every event; single subscriptions of the same key end.</summary>
    public void AddSubscriber(TCallback callback, object? subscriber = null, ThreadPreference threadPreference = ThreadPreference.None)
    {
        lock (gate)
        {
            var key = subscriber ?? callback;
            if (globalSubscribers.ContainsKey(key)) return;
            RemoveSubscriber(key);
            globalSubscribers[key] = (threadPreference, callback);
        }
    }

    /// <summary>A second subscription of the same key replaces the first.</summary>
    public void AddSubscriber(TEvent evt, TCallback callback, object? subscriber = null, ThreadPreference threadPreference = ThreadPreference.None)
    {
        lock (gate)
        {
            var key = subscriber ?? callback;
            if (globalSubscribers.ContainsKey(key))
            {
                Debug.Log("Unable to subscribe a subscriber for a specific event because it is subscribing all events!");
                return;
            }
            if (!eventsToSubscribers.TryGetValue(evt, out var subscribers)) eventsToSubscribers[evt] = subscribers = [];
            subscribers[key] = (threadPreference, callback);
            if (!subscribersToEvents.TryGetValue(key, out var events)) subscribersToEvents[key] = events = [];
            events.Add(evt);
        }
    }

    public void RemoveSubscriber(object subscriber)
    {
        lock (gate)
        {
            if (globalSubscribers.Remove(subscriber) || !subscribersToEvents.Remove(subscriber, out var events)) return;
            foreach (var evt in events) eventsToSubscribers[evt].Remove(subscriber);
        }
    }

    public void RemoveSubscriber(TEvent evt, object subscriber)
    {
        lock (gate)
        {
            if (globalSubscribers.ContainsKey(subscriber))
            {
                Debug.LogWarning("Unable to unsubscribe a subscriber from a specific event because it is subscribing all events!");
                return;
            }
            if (eventsToSubscribers.TryGetValue(evt, out var subscribers)) subscribers.Remove(subscriber);
            if (subscribersToEvents.TryGetValue(subscriber, out var events) && events.Remove(evt) && events.Count == 0)
                subscribersToEvents.Remove(subscriber);
        }
    }

    public void RemoveAllSubscribers()
    {
        lock (gate)
        {
            eventsToSubscribers.Clear();
            subscribersToEvents.Clear();
            globalSubscribers.Clear();
        }
    }

    /// <summary>Calls the event's own subscribers, then those of all events. One that fails stops no other.</summary>
    protected void PublishImpl(TEvent evt, Action<TCallback> publishAction)
    {
        if (TakeSnapshot(evt) is not { } snapshot) return;
        var isMainThread = EngineThreadDispatcher.IsMainThread;
        foreach (var (thread, callback) in snapshot)
        {
            try
            {
                if (thread is < ThreadPreference.None or > ThreadPreference.CurrentThread)
                    throw new InvalidOperationException($"Unexpected ThreadPreference value: {thread}");
                if (isMainThread || thread == ThreadPreference.CurrentThread) publishAction(callback);
                else Queue(publishAction, callback);
            }
            catch (Exception e)
            {
                Debug.LogException(e);
            }
        }
        snapshot.Clear();
        publishAuxCallbacks = snapshot;
    }

    // PERF: apart, so that only those who come from other threads pay for the closure.
    private static void Queue(Action<TCallback> publishAction, TCallback callback) =>
        EngineThreadDispatcher.Invoke(() => publishAction(callback), false);

    private List<(ThreadPreference Thread, TCallback Callback)>? TakeSnapshot(TEvent evt)
    {
        lock (gate)
        {
            var own = eventsToSubscribers.GetValueOrDefault(evt);
            if (globalSubscribers.Count + (own?.Count ?? 0) == 0) return null;
            // PERF: one buffer serves one publish at a time; others that run meanwhile make their own.
            var snapshot = Interlocked.Exchange(ref publishAuxCallbacks, null) ?? [];
            if (own is not null) snapshot.AddRange(own.Values);
            if (globalSubscribers.Count > 0) snapshot.AddRange(globalSubscribers.Values);
            return snapshot;
        }
    }
}
