/*
 * Keeps the hub's listeners and passes received messages to their callbacks. Registration makes a
 * handle and subscribes it to messageEventDispatcher; from there each message goes through
 * HandleMessage, which filters, counts, calls back and ends one-shot listeners. Handles live
 * either in allHandles or, for listeners found again by type and callback, in
 * anonymousListenHandlers, and listenersLock guards both. Whichever way a listener ends, it passes
 * through RemoveListener, which unsubscribes it and reports the reason.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Net;

public partial class NetworkComm
{
    public enum ReasonForUnregister
    {
        ReceivedMessage = 0,
        UserCancellation = 1,
        Timeout = 2,
        /// <summary>
        /// RemoveAllListeners gives this reason too, although it closes nothing.
        /// </summary>
        CommClosing = 3,
    }

    // Listeners come and go on the main thread, on that of the channel's events, and on whichever closes the connection.
    private readonly Lock listenersLock = new();
    private readonly List<MessagesListenerHandle> allHandles = [];
    private readonly Dictionary<HandleKey, MessagesListenerHandle> anonymousListenHandlers = [];

    /// <summary>Anonymous listeners are found again by their type and callback.</summary>
    private readonly record struct HandleKey(Type Type, Delegate Callback);

    /// <summary>How many listeners are registered; what ended must not stay behind.</summary>
    public int ListenerCount
    {
        get
        {
            // RegisterMessageListener keeps anonymous handles out of allHandles, so no listener is
            // counted twice.
            lock (listenersLock)
                return allHandles.Count + anonymousListenHandlers.Count;
        }
    }

    public GenericMessagesListener<T> CreateMessageListener<T>(Action<T> callback) => new(this, callback);

    public GenericMessagesListener<T> CreateMessageListener<T>(Action<T, ulong> callback) => new(this, callback);

    public MessageListenerAsync<T> CreateMessageListenerAsync<T>() where T : class => new(this);

    /// <summary>Listens until <see cref="RemoveListener{T}(Action{T})"/> is called with the same callback.</summary>
    public void AddMessageListener<T>(Action<T> callback) => AddAnonymous(typeof(T), callback, (message, _) => callback((T)message));

    /// <summary>As above; the callback also gets the id of the message that this one answers.</summary>
    public void AddMessageListener<T>(Action<T, ulong> callback) => AddAnonymous(typeof(T), callback, (message, id) => callback((T)message, id));

    /// <summary>
    /// To remove it, pass the same delegate object to RemoveListener with this type as T. A new
    /// Action&lt;T&gt; made from the same method is a delegate of another type and does not match.
    /// </summary>
    public void AddMessageListener(Type type, Action<object> callback) => AddAnonymous(type, callback, (message, _) => callback(message));

    public void AddMessageListener(Type type, Action<object, ulong> callback) => AddAnonymous(type, callback, callback);

    public bool HasListener(Type type, Delegate callback)
    {
        // Delegates are equal when their type, target and method are, so a method named afresh on
        // the same object is found.
        lock (listenersLock)
            return anonymousListenHandlers.ContainsKey(new HandleKey(type, callback));
    }

    public void RemoveListener<T>(Action<T> callback) => RemoveAnonymous(typeof(T), callback);

    public void RemoveListener<T>(Action<T, ulong> callback) => RemoveAnonymous(typeof(T), callback);

    /// <summary>Also ends those that would outlive a close.</summary>
    public void RemoveAllListeners() => RemoveListeners(_ => true, withAnonymous: true);

    internal MessagesListenerHandle RegisterMessageListener(MessagesListener.Configuration listener)
    {
        var handle = new MessagesListenerHandle(this, listener.MessageCallbacks.Keys)
        {
            OverrideCallbackLifetimeBehaviour = listener.OverrideCallbackLifetimeBehaviour,
        };
        if (!listener.IsAnonymous)
        {
            lock (listenersLock)
                allHandles.Add(handle);
        }

        // BackgroundThread becomes CurrentThread here; any other mode brings the callback to the
        // main thread.
        var thread = listener.CallbackMode == ThreadCallbackMode.BackgroundThread ? ThreadPreference.CurrentThread : ThreadPreference.MainThread;
        if (handle.MessagesType.Count == 1)
            messageEventDispatcher.AddSubscriber(handle.MessagesType.First(), Deliver, handle, thread);
        else
            messageEventDispatcher.AddSubscriber(Deliver, handle, thread);

        // Zero, the default, means that the listener waits without limit.
        if (listener.Timeout != TimeSpan.Zero)
            EngineThreadDispatcher.Invoke(() => WaitForTimeout(handle, listener).Forget(), true);
        return handle;

        void Deliver(Type type, IChannel? channel, object message, ulong id) => HandleMessage(handle, listener, type, message, id);
    }

    /// <summary>
    /// Does no harm when repeated or when the handle is anonymous, since removing an absent entry
    /// changes nothing. The entry in anonymousListenHandlers is not touched here: callers take it
    /// out first. End runs outside the lock, so that OnUnregister does not hold up other threads.
    /// </summary>
    internal void RemoveListener(MessagesListenerHandle handle, ReasonForUnregister reason)
    {
        lock (listenersLock)
            allHandles.Remove(handle);
        messageEventDispatcher.RemoveSubscriber(handle);
        handle.End(reason);
    }

    private static void HandleMessage(MessagesListenerHandle handle, MessagesListener.Configuration listener, Type type, object message, ulong id)
    {
        if (!handle.ShouldHandleMessage(type, id))
            return;
        // Counted before the callback, so a callback that throws still counts as a message
        // received and keeps the timeout quiet.
        handle.NumberOfMessagesReceived++;
        try
        {
            listener.MessageCallbacks[type](message, id);
        }
        catch (Exception failure)
        {
            // It costs neither the other listeners nor the rest of this frame's messages.
            Log.Exception(failure, $"a listener for {type.Name}");
        }
        // Reached after a failed callback as well: a one-shot listener gets no second try.
        if (listener.ListenOnce)
            handle.Unregister(ReasonForUnregister.ReceivedMessage);
    }

    private static async Task WaitForTimeout(MessagesListenerHandle handle, MessagesListener.Configuration listener)
    {
        await Wait.Seconds(listener.Timeout.TotalSeconds, kind: TimeKind.Unscaled);
        // The check happens once, so a single message in time lifts the limit for good: with a
        // span of 10 seconds, a message at second 3 lets the listener go on past second 10.
        if (handle.WasMessageReceived)
            return;
        // Set before Unregister, so that OnUnregister can already see it.
        handle.WasTimeoutTriggered = true;
        handle.Unregister(ReasonForUnregister.Timeout);
        listener.OnTimeout?.Invoke();
    }

    /// <summary>
    /// A listener's own behaviour wins over the default. With RemoveOnCommClose as default, a
    /// listener overridden to Permanent stays while the anonymous ones go; with Permanent as
    /// default, the anonymous ones stay, as they have no override.
    /// </summary>
    private void RemoveListenersOfClosedComm()
    {
        var usual = commSettings.DefaultCallbackLifetimeBehaviour;
        RemoveListeners(
            handle => (handle.OverrideCallbackLifetimeBehaviour ?? usual) != CallbackLifetimeBehaviour.Permanent,
            withAnonymous: usual == CallbackLifetimeBehaviour.RemoveOnCommClose);
    }

    private void RemoveListeners(Func<MessagesListenerHandle, bool> condition, bool withAnonymous)
    {
        List<MessagesListenerHandle> removed;
        lock (listenersLock)
        {
            // A copy, newest first, because RemoveListener changes allHandles while the loop below
            // runs.
            removed = allHandles.Where(condition).Reverse().ToList();
            if (withAnonymous)
            {
                removed.AddRange(anonymousListenHandlers.Values);
                anonymousListenHandlers.Clear();
            }
        }
        foreach (var handle in removed)
            RemoveListener(handle, ReasonForUnregister.CommClosing);
    }

    private void AddAnonymous(Type type, Delegate key, Action<object, ulong> callback)
    {
        lock (listenersLock)
        {
            if (anonymousListenHandlers.ContainsKey(new HandleKey(type, key)))
                throw new ArgumentException($"{key.Method.Name} listens for {type.Name} already.", nameof(callback));
            // The key holds the caller's own delegate, not the wrapper around it, which is new at
            // each call and could not be found again. Register gives no null here, as this very
            // object is the connection.
            anonymousListenHandlers.Add(new HandleKey(type, key), new MessagesListener(this).MakeAnonymous().Or(type, callback).Register()!);
        }
    }

    private void RemoveAnonymous(Type type, Delegate key)
    {
        MessagesListenerHandle? handle;
        lock (listenersLock)
            anonymousListenHandlers.Remove(new HandleKey(type, key), out handle);
        handle?.Unregister();
    }
}
