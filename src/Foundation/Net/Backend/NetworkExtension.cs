/*
 * Sends the message first and then files the caller's context with the connection, under the
 * assigned id or the listener handle that the send gave back. When registering gives no handle,
 * null is passed on and no context is stored. The operation has to belong to a DravikComm, since
 * the cast in BackendOf throws for another kind of comm.
 */
namespace Foundation.Net;

/// <summary>Sends over the backend connection with something attached, which the answer's receiver gets back from
/// <see cref="DravikComm"/>.GetContextForMessage.</summary>
public static class NetworkExtension
{
    public static SendHandle Send(this SendOperation operation, object? context)
    {
        // The id must be assigned before the send, because it becomes the key under which the
        // context is stored.
        var handle = operation.AssignIdToMessage().Send();
        BackendOf(operation).AddMessageContext(handle.AssignedId, context);
        return handle;
    }

    public static MessagesListenerHandle? SendAndRegister(this SendOperationWithResponse operation, object? context)
    {
        var handle = operation.SendAndRegister();
        if (handle is not null)
            BackendOf(operation.Operation).AddMessageContext(handle, context);
        return handle;
    }

    public static MessageListenerAsyncHandle<T>? SendAndRegisterAsync<T>(this SendOperationWithResponseAsync<T> operation, object? context)
        where T : class
    {
        var handle = operation.SendAndRegisterAsync();
        if (handle is not null)
            BackendOf(operation.Operation).AddMessageContext(handle.MessageListenerHandle, context);
        return handle;
    }

    private static DravikComm BackendOf(SendOperation operation) => (DravikComm)operation.Comm;
}
