/*
 * Raises events one subscriber at a time, so that an exception ends only the call it came from.
 * Each overload walks the invocation list and hands the private Guard a static lambda together
 * with the values it needs. Guard makes the call and logs a failure under the sender's type name.
 */
namespace Engine;

public static class GuardedEvents
{
    /// <summary>Raises the event; a failing subscriber is logged and keeps neither the others nor the sender from going on.</summary>
    public static void RaiseGuarded(this EventHandler? handlers, object sender)
    {
        // An event without subscribers is null and gives an empty walk, so callers need no null
        // check. Delegates are immutable: whoever subscribes during the walk is first called at
        // the next raise.
        foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Guard(static call => call.handler(call.sender, EventArgs.Empty), (handler, sender), sender);
    }

    public static void RaiseGuarded<T>(this EventHandler<T>? handlers, object sender, T args)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Guard(static call => call.handler(call.sender, call.args), (handler, sender, args), sender);
    }

    public static void RaiseGuarded(this Action? handlers, object sender)
    {
        // An Action receives no sender; here it serves only to name the source in the log.
        foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Guard(static call => call(), handler, sender);
    }

    public static void RaiseGuarded<T>(this Action<T>? handlers, object sender, T argument)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Guard(static call => call.handler(call.argument), (handler, argument), sender);
    }

    public static void RaiseGuarded<TFirst, TSecond>(this Action<TFirst, TSecond>? handlers, object sender, TFirst first, TSecond second)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Guard(static call => call.handler(call.first, call.second), (handler, first, second), sender);
    }

    /// <summary>For events with a delegate type of their own.</summary>
    public static void RaiseGuarded<THandler>(this THandler? handlers, object sender, Action<THandler> raise) where THandler : Delegate
    {
        // The raise callback runs once per subscriber and gets that single handler, not the
        // combined delegate, which would stop at the first failure.
        foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Guard(static call => call.raise(call.handler), (raise, handler), sender);
    }

    /// <summary>PERF: some events are raised each frame, so that nothing may be captured.</summary>
    private static void Guard<TCall>(Action<TCall> raise, TCall call, object sender)
    {
        try
        {
            raise(call);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"subscriber of {sender.GetType().Name}");
        }
    }
}
