/*
 * Joins a message to a one-shot listener for its answer. Or and WithTimeout set up the listener;
 * SendAndRegister then registers it and sends. It works once, because registering uses up the
 * listener's configuration and a second call throws.
 */
namespace Foundation.Net;

/// <summary>A message together with the listener for its answer.</summary>
public sealed class SendOperationWithResponse : CommOperation
{
    private readonly MessagesListener messagesListener;
    private readonly SendOperation sendOperation;

    internal SendOperationWithResponse(NetworkComm comm, SendOperation sendOperation, Type type, Action<object, ulong> callback) : base(comm)
    {
        this.sendOperation = sendOperation;
        messagesListener = new MessagesListener(comm).Once().Or(type, callback);
    }

    /// <summary>Null until sent.</summary>
    public SendHandle? SendHandle { get; private set; }

    internal SendOperation Operation => sendOperation;

    public SendOperationWithResponse Or<T>(Action<T> callback) => Or(typeof(T), (message, _) => callback((T)message));

    public SendOperationWithResponse Or(Type type, Action<object, ulong> callback)
    {
        // A type that is there already makes this throw an ArgumentException.
        messagesListener.Or(type, callback);
        return this;
    }

    public SendOperationWithResponse WithTimeout(TimeSpan span, Action? onTimeout = null)
    {
        // The span starts at registration, just before the send, so time spent sending counts.
        messagesListener.WithTimeout(span, onTimeout);
        return this;
    }

    /// <summary>Listens first, so that not even the fastest answer is missed.</summary>
    public MessagesListenerHandle? SendAndRegister() => SendAndRegister(anyReply: false);

    internal MessagesListenerHandle? SendAndRegister(bool anyReply)
    {
        // No handle means that the connection object is gone; nothing is sent then.
        if (messagesListener.Register() is not { } handle)
            return null;
        try
        {
            SendHandle = sendOperation.SendExpectingResponse(handle, anyReply);
            return handle;
        }
        catch
        {
            // Without this, a send that throws, for example because wrapping failed, would leave a
            // listener waiting for an answer that cannot come.
            handle.Unregister();
            throw;
        }
    }
}
