/*
 * Gives BaseEventDispatcher its Publish methods for different shapes of arguments. Each wraps its
 * arguments in a delegate and passes that to PublishImpl, which calls it once for each subscriber;
 * subscriptions, locking and the choice of thread stay in the base class. TypedEventDispatcher
 * takes the event's type as the key, and GlobalEventDispatcher forwards to one shared instance of
 * it.
 */
namespace Foundation.Core;

public class EventDispatcher<TEvent, T> : BaseEventDispatcher<TEvent, Action<TEvent, T>> where TEvent : notnull
{
    public void Publish(TEvent evt, T arg) => PublishImpl(evt, callback => callback(evt, arg));
}

public class EventDispatcher<TEvent, T1, T2, T3> : BaseEventDispatcher<TEvent, Action<TEvent, T1, T2, T3>> where TEvent : notnull
{
    public void Publish(TEvent evt, T1 first, T2 second, T3 third) => PublishImpl(evt, callback => callback(evt, first, second, third));
}

public class MultipleParametersEventDispatcher<TEvent> : BaseEventDispatcher<TEvent, Action<TEvent, object?[]>> where TEvent : notnull
{
    /// <summary>
    /// Shared between publishes, so callbacks must not write to it. Publish(evt, null) sends this
    /// array, while Publish(evt) sends an empty one.
    /// </summary>
    private static readonly object?[] ArrayWithNull = [null];

    /// <summary>No list at all reaches the subscribers as a list of one null.</summary>
    public void Publish(TEvent evt, params object?[]? args) => PublishImpl(evt, callback => callback(evt, args ?? ArrayWithNull));
}

/// <summary>Events known by any key, strings as a rule.</summary>
public class EventDispatcher : MultipleParametersEventDispatcher<object>
{
    public static EventDispatcher GlobalInstance { get; } = new();
}

/// <summary>Events that are objects: their exact type is the key.</summary>
public class TypedEventDispatcher : BaseEventDispatcher<Type, Action<Type, object>>
{
    /// <summary>
    /// The cast holds because Publish uses the exact type as key; a subscription to a base class or
    /// an interface does not hear of derived events. Without a subscriber the key is the lambda
    /// made here, not the caller's callback, so whoever wants to call RemoveSubscriber later has to
    /// pass one.
    /// </summary>
    public void AddSubscriber<T>(Action<T> callback, object? subscriber = null) where T : notnull =>
        AddSubscriber(typeof(T), (_, published) => callback((T)published), subscriber, ThreadPreference.MainThread);

    public void Publish<T>(T obj) where T : notnull
    {
        // The run-time type, not T: a Hit published through a variable of type object still
        // reaches the subscribers of Hit.
        var type = obj.GetType();
        PublishImpl(type, callback => callback(type, obj));
    }

    public void RemoveSubscriber<T>(object subscriber) => RemoveSubscriber(typeof(T), subscriber);
}

/// <summary>The program's one dispatcher of typed events.</summary>
public static class GlobalEventDispatcher
{
    /// <summary>
    /// Made at first use; Lazy sees to it that threads arriving together get the same dispatcher.
    /// </summary>
    private static readonly Lazy<TypedEventDispatcher> Holder = new();

    public static void Publish<T>(T obj) where T : notnull => Holder.Value.Publish(obj);

    public static void AddSubscriber<T>(Action<T> callback, object? subscriber = null) where T : notnull => Holder.Value.AddSubscriber(callback, subscriber);

    public static void RemoveSubscriber<T>(object subscriber) => Holder.Value.RemoveSubscriber<T>(subscriber);

    /// <summary>From all events.</summary>
    public static void RemoveSubscriber(object subscriber) => Holder.Value.RemoveSubscriber(subscriber);
}
