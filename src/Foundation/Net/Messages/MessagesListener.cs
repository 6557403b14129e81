namespace Foundation.Net;

/// <summary>Builds one listener for messages of one or several types.</summary>
public class MessagesListener(NetworkComm comm) : CommOperation(comm)
{
    private Configuration? configuration = new();

    /// <summary>Adds a type; the callback also gets the id that the message carried.</summary>
    public MessagesListener Or(Type type, Action<object, ulong> callback)
    {
        Current.MessageCallbacks.Add(type, callback);
        return this;
    }

    public MessagesListener Or<T>(Action<T, ulong> callback) => Or(typeof(T), (message, id) => callback((T)message, id));

    public MessagesListener Or<T>(Action<T> callback) => Or(typeof(T), (message, _) => callback((T)message));

    /// <summary>Ends a listener that has heard nothing after this span of real time.</summary>
    public MessagesListener WithTimeout(TimeSpan span, Action? onTimeout = null)
    {
        (Current.Timeout, Current.OnTimeout) = (span, onTimeout);
        return this;
    }

    public MessagesListener Once()
    {
        Current.ListenOnce = true;
        return this;
    }

    public MessagesListener OnBackgroundThread()
    {
        Current.CallbackMode = ThreadCallbackMode.BackgroundThread;
        return this;
    }

    public MessagesListener OverrideDefaultCallbackLifetimeBehaviour(CallbackLifetimeBehaviour behaviour)
    {
        Current.OverrideCallbackLifetimeBehaviour = behaviour;
        return this;
    }

    public MessagesListener MakeAnonymous()
    {
        Current.IsAnonymous = true;
        return this;
    }

    /// <summary>Null when the connection object is gone.</summary>
    public MessagesListenerHandle? Register()
    {
        var registered = Current;
        configuration = null;
        return FindComm()?.RegisterMessageListener(registered);
    }

    private Configuration Current => configuration ?? throw new InvalidOperationException("This listener is registered already: create another one.");

    internal sealed class Configuration
    {
        public ThreadCallbackMode CallbackMode;
        public TimeSpan Timeout;
        public Action? OnTimeout;
        public readonly Dictionary<Type, Action<object, ulong>> MessageCallbacks = [];
        public bool ListenOnce;
        public CallbackLifetimeBehaviour? OverrideCallbackLifetimeBehaviour;
        public bool IsAnonymous;
    }
}

/// <summary>A listener that begins with one type.</summary>
public sealed class GenericMessagesListener<T> : MessagesListener
{
    public GenericMessagesListener(NetworkComm comm, Action<T> callback) : base(comm) => Or(callback);

    public GenericMessagesListener(NetworkComm comm, Action<T, ulong> callback) : base(comm) => Or(callback);
}
