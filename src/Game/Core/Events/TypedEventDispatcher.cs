namespace Game.Core;

/// <summary>Events that are objects: their type at run time decides who hears of them, on the main thread.</summary>
public class TypedEventDispatcher : BaseEventDispatcher<Type, Action<Type, object>>
{
    public void AddSubscriber<T>(Action<T> callback, object? subscriber = null) where T : notnull =>
        AddSubscriber(typeof(T), (_, published) => callback((T)published), subscriber, ThreadPreference.MainThread);

    public void RemoveSubscriber<T>(object subscriber) where T : notnull => RemoveSubscriber(typeof(T), subscriber);

    public void Publish<T>(T obj) where T : notnull => PublishImpl(obj.GetType(), callback => callback(obj.GetType(), obj));
}

/// <summary>The one typed dispatcher of the game.</summary>
public static class GlobalEventDispatcher
{
    private static readonly TypedEventDispatcher Dispatcher = new();

    public static void Publish<T>(T obj) where T : notnull => Dispatcher.Publish(obj);

    /// <param name="callback">Called on the main thread.</param>
    /// <param name="subscriber">Needed to unsubscribe.</param>
    public static void AddSubscriber<T>(Action<T> callback, object? subscriber = null) where T : notnull =>
        Dispatcher.AddSubscriber(callback, subscriber);

    public static void RemoveSubscriber<T>(object subscriber) where T : notnull => Dispatcher.RemoveSubscriber<T>(subscriber);
}
