namespace Foundation.Net;

public enum ChannelState
{
    Closed = 0,
    Opening = 1,
    Open = 2,
    Closing = 3,
}

public delegate void ChannelStateChangedEventHandler(IChannel channel, ChannelState state);
public delegate void ChannelClosedEventHandler(IChannel channel, ChannelCloseReason reason);
public delegate void MessageReceivedEventHandler(IChannel channel, object receivedMessage);
public delegate void MessageSentEventHandler(IChannel channel, object sentMessage);
public delegate void OpenResultCallback(IChannel channel, bool success);
public delegate void SendResultCallback(IChannel channel, object sentMessage, bool success);

/// <summary>Carries whole messages over one connection. Every event is raised on the thread that caused it.</summary>
public interface IChannel : IDisposable
{
    /// <summary>Raised once for each close of a live connection.</summary>
    event ChannelClosedEventHandler? ChannelClosed;

    event ChannelStateChangedEventHandler? ChannelStateChanged;

    /// <summary>Raised on the receive thread.</summary>
    event MessageReceivedEventHandler? MessageReceived;

    event MessageSentEventHandler? MessageSent;

    /// <summary>Looks at the socket too, and closes a connection whose other end has gone.</summary>
    bool IsOpen { get; }

    void Open(OpenResultCallback callback);

    /// <summary>False also when the channel is open already, or opening.</summary>
    Task<bool> OpenAsync();

    void Close();

    /// <summary>Writes on the caller's thread; the callback has run when this returns.</summary>
    void Send(object message, SendResultCallback? callback);
}
