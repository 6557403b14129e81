/*
 * Gives concrete channels their events, callbacks and disposal, and leaves opening, closing and
 * sending to them. C# lets an event be raised only inside the class that declares it, so
 * subclasses such as TcpChannel go through the protected Invoke methods. These run the handlers on
 * the calling thread and accept that nobody listens.
 */
using Protocols;

namespace Foundation.Net;

/// <summary>The events of a channel, and the serializer that turns its stream into messages.</summary>
public abstract class AbstractChannel : IChannel
{
    public event ChannelClosedEventHandler? ChannelClosed;
    public event ChannelStateChangedEventHandler? ChannelStateChanged;
    public event MessageReceivedEventHandler? MessageReceived;
    public event MessageSentEventHandler? MessageSent;

    public IStreamSerializer? Serializer { get; set; }

    public abstract bool IsOpen { get; }

    public abstract void Open(OpenResultCallback callback);

    public abstract Task<bool> OpenAsync();

    public abstract void Close();

    public abstract void Send(object message, SendResultCallback? callback);

    /// <summary>
    /// Disposing is just closing, so a subclass's Close must bear being called on a channel that is
    /// already closed.
    /// </summary>
    public void Dispose()
    {
        Close();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// A handler's exception comes back to the caller; TcpChannel catches it and closes the
    /// connection with its message as the reason.
    /// </summary>
    protected void InvokeMessageReceivedEvent(object message) => MessageReceived?.Invoke(this, message);

    protected void InvokeMessageSentEvent(object message) => MessageSent?.Invoke(this, message);

    protected void InvokeChannelStateChangedEvent(ChannelState state) => ChannelStateChanged?.Invoke(this, state);

    protected void InvokeChannelCloseEvent(ChannelCloseReason reason) => ChannelClosed?.Invoke(this, reason);

    protected void InvokeCallback(OpenResultCallback? callback, bool success) => callback?.Invoke(this, success);

    protected void InvokeCallback(SendResultCallback? callback, object message, bool success) => callback?.Invoke(this, message, success);
}
