using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Game.Core;

/// <summary>Where a subscriber is called.</summary>
public enum ThreadPreference
{
    /// <summary>As <see cref="MainThread"/>.</summary>
    None = 0,

    /// <summary>At once when the publisher is on the main thread, else in the next frame.</summary>
    MainThread = 1,

    /// <summary>On the publisher's thread.</summary>
    CurrentThread = 2,
}

/// <summary>Delivers events to the callbacks that were subscribed to them. Any thread may subscribe and publish.</summary>
/// <typeparam name="TEvent">What tells events apart.</typeparam>
/// <typeparam name="TCallback">The shape of the callbacks.</typeparam>
public abstract class BaseEventDispatcher<TEvent, TCallback>
    where TEvent : notnull
    where TCallback : Delegate
{
    private readonly Lock gate = new();
    private readonly Dictionary<object, (ThreadPreference Thread, TCallback Callback)> globalSubscribers = [];
    private readonly Dictionary<TEvent, Dictionary<object, (ThreadPreference Thread, TCallback Callback)>> eventsToSubscribers = [];
    private readonly Dictionary<object, HashSet<TEvent>> subscribersToEvents = [];

    // PERF: one publish at a time reuses this list for its subscribers.
    private volatile List<(ThreadPreference Thread, TCallback Callback)>? publishAuxCallbacks = [];

    /// <summary>Subscribes to every event, in place of single ones.</summary>
    /// <param name="callback">Called for each event.</param>
    /// <param name="subscriber">By which the subscription is found again; null: the callback itself.</param>
    /// <param name="threadPreference">Where the callback runs.</param>
    public void AddSubscriber(TCallback callback, object? subscriber = null, ThreadPreference threadPreference = ThreadPreference.None)
    {
        var key = subscriber ?? callback;
        lock (gate)
        {
            if (globalSubscribers.ContainsKey(key))
                return;
            RemoveFromAllEvents(key);
            globalSubscribers.Add(key, (threadPreference, callback));
        }
    }

    /// <summary>Subscribes to one event; a second subscription under the same key takes the place of the first.</summary>
    public void AddSubscriber(
        TEvent evt, TCallback callback, object? subscriber = null, ThreadPreference threadPreference = ThreadPreference.None)
    {
        var key = subscriber ?? callback;
        lock (gate)
        {
            if (globalSubscribers.ContainsKey(key))
            {
                Log.Info("Unable to subscribe a subscriber for a specific event because it is subscribing all events!");
                return;
            }
            if (!eventsToSubscribers.TryGetValue(evt, out var subscribers))
                eventsToSubscribers[evt] = subscribers = [];
            if (!subscribersToEvents.TryGetValue(key, out var events))
                subscribersToEvents[key] = events = [];
            subscribers[key] = (threadPreference, callback);
            events.Add(evt);
        }
    }

    public void RemoveSubscriber(object subscriber)
    {
        lock (gate)
        {
            if (!globalSubscribers.Remove(subscriber))
                RemoveFromAllEvents(subscriber);
        }
    }

    public void RemoveSubscriber(TEvent evt, object subscriber)
    {
        lock (gate)
        {
            if (globalSubscribers.ContainsKey(subscriber))
            {
                Log.Warning("Unable to unsubscribe a subscriber from a specific event because it is subscribing all events!");
                return;
            }
            if (eventsToSubscribers.TryGetValue(evt, out var subscribers))
                subscribers.Remove(subscriber);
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

    /// <summary>Calls the event's own subscribers first. A failing one is logged and keeps no other from being called.</summary>
    protected void PublishImpl(TEvent evt, Action<TCallback> publishAction)
    {
        if (!TryTakeSubscribers(evt, out var subscribers))
            return;
        foreach (var (thread, callback) in subscribers)
        {
            try
            {
                Deliver(thread, callback, publishAction);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"subscriber {callback.Method.DeclaringType?.Name}.{callback.Method.Name} of {evt}");
            }
        }
        subscribers.Clear();
        publishAuxCallbacks = subscribers;
    }

    private static void Deliver(ThreadPreference thread, TCallback callback, Action<TCallback> publishAction)
    {
        switch (thread)
        {
            case ThreadPreference.None or ThreadPreference.MainThread:
                EngineThreadDispatcher.Invoke(() => publishAction(callback), true);
                break;
            case ThreadPreference.CurrentThread:
                publishAction(callback);
                break;
            default:
                throw new NotSupportedException($"Unexpected ThreadPreference value: {thread}");
        }
    }

    private bool TryTakeSubscribers(TEvent evt, [NotNullWhen(true)] out List<(ThreadPreference Thread, TCallback Callback)>? taken)
    {
        taken = null;
        lock (gate)
        {
            var specific = eventsToSubscribers.GetValueOrDefault(evt);
            if (globalSubscribers.Count + (specific?.Count ?? 0) == 0)
                return false;
            taken = Interlocked.Exchange(ref publishAuxCallbacks, null) ?? [];
            if (specific is not null)
                taken.AddRange(specific.Values);
            taken.AddRange(globalSubscribers.Values);
            return true;
        }
    }

    private void RemoveFromAllEvents(object subscriber)
    {
        if (!subscribersToEvents.Remove(subscriber, out var events))
            return;
        foreach (var evt in events)
            eventsToSubscribers[evt].Remove(subscriber);
    }
}
