namespace Game.Core;

/// <summary>Events with one argument.</summary>
public class EventDispatcher<TEvent, T> : BaseEventDispatcher<TEvent, Action<TEvent, T>> where TEvent : notnull
{
    public void Publish(TEvent evt, T arg) => PublishImpl(evt, callback => callback(evt, arg));
}

/// <summary>Events with three arguments.</summary>
public class EventDispatcher<TEvent, T1, T2, T3> : BaseEventDispatcher<TEvent, Action<TEvent, T1, T2, T3>> where TEvent : notnull
{
    public void Publish(TEvent evt, T1 arg1, T2 arg2, T3 arg3) => PublishImpl(evt, callback => callback(evt, arg1, arg2, arg3));
}

/// <summary>Events with any arguments.</summary>
public class MultipleParametersEventDispatcher<TEvent> : BaseEventDispatcher<TEvent, Action<TEvent, object?[]>> where TEvent : notnull
{
    private static readonly object?[] ArrayWithNull = [null];

    /// <summary>Without a list the callbacks get one that holds a single null.</summary>
    public void Publish(TEvent evt, params object?[]? args) => PublishImpl(evt, callback => callback(evt, args ?? ArrayWithNull));
}

/// <summary>Events known by name. The game shares one dispatcher.</summary>
public class EventDispatcher : MultipleParametersEventDispatcher<object>
{
    public static EventDispatcher GlobalInstance { get; } = new();
}
