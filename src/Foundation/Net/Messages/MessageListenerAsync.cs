/*
 * Turns a one-time listener into a task. RegisterAsync ties a promise to the listener: the message
 * completes it, and any other end of the listener fails it with the matching cancel reason.
 * SendOperationWithResponseAsync builds on this by registering the listener for the answer and
 * then sending the request with that listener's handle.
 */
namespace Foundation.Net;

/// <summary>A listener whose one message can be awaited.</summary>
public sealed class MessageListenerAsync<T>(NetworkComm comm) : CommOperation(comm) where T : class
{
    public MessagesListener Listener { get; } = new(comm);

    /// <summary>Null when the connection object is gone.</summary>
    public MessageListenerAsyncHandle<T>? RegisterAsync() => MessageListenerAsyncHandle<T>.RegisterAsync(Listener);
}

public sealed class MessageListenerAsyncHandle<T> where T : class
{
    private MessageListenerAsyncHandle(MessagesListenerHandle handle, TaskCompletionSource<T> promise) =>
        (MessageListenerHandle, Promise) = (handle, promise);

    public MessagesListenerHandle MessageListenerHandle { get; }

    /// <summary>Fails with a <see cref="MessageListeningCancelledException"/> when the listener ends without a message.</summary>
    public TaskCompletionSource<T> Promise { get; }

    internal static MessageListenerAsyncHandle<T>? RegisterAsync(MessagesListener listener)
    {
        // Created without asynchronous continuations, so awaiting code may run directly inside the
        // callback that delivers the message.
        var promise = new TaskCompletionSource<T>();
        if (listener.Once().Or<T>(message => promise.TrySetResult(message)).Register() is not { } handle)
            return null;
        handle.OnUnregister = reason =>
        {
            // After a received message the callback above completes the promise, and
            // ToCancelReason has no case for that reason and would throw. A timeout, for example,
            // reaches the awaiting code as TimeoutExpired.
            if (reason != NetworkComm.ReasonForUnregister.ReceivedMessage)
                promise.TrySetException(new MessageListeningCancelledException(ToCancelReason(reason)));
        };
        return new MessageListenerAsyncHandle<T>(handle, promise);
    }

    private static ForcedCancelReason ToCancelReason(NetworkComm.ReasonForUnregister reason) => reason switch
    {
        NetworkComm.ReasonForUnregister.UserCancellation => ForcedCancelReason.UserCancelation,
        NetworkComm.ReasonForUnregister.Timeout => ForcedCancelReason.TimeoutExpired,
        NetworkComm.ReasonForUnregister.CommClosing => ForcedCancelReason.NetworkCommClosed,
        _ => throw new ArgumentOutOfRangeException("reasonForUnregister", reason, null),
    };
}

/// <summary>A message whose answer can be awaited.</summary>
public sealed class SendOperationWithResponseAsync<T> : CommOperation where T : class
{
    private readonly MessageListenerAsync<T> listenerAsync;
    private readonly SendOperation sendOperation;

    internal SendOperationWithResponseAsync(NetworkComm comm, SendOperation sendOperation) : base(comm) =>
        (this.sendOperation, listenerAsync) = (sendOperation, new MessageListenerAsync<T>(comm));

    internal SendOperation Operation => sendOperation;

    public MessageListenerAsyncHandle<T>? SendAndRegisterAsync()
    {
        // Registering comes before sending, so that even a very quick answer finds its listener.
        // Without a handle nothing is sent.
        if (listenerAsync.RegisterAsync() is not { } handle)
            return null;
        try
        {
            sendOperation.SendExpectingResponse(handle.MessageListenerHandle);
            return handle;
        }
        catch
        {
            // Detached first, so that unregistering does not fail a promise whose handle the
            // caller never gets; the caller learns of the failure from the rethrown exception.
            handle.MessageListenerHandle.OnUnregister = null;
            handle.MessageListenerHandle.Unregister();
            throw;
        }
    }
}
