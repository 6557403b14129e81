namespace Foundation.Net;

/// <summary>What became of a message that was sent.</summary>
public sealed class SendHandle
{
    public SendOperation.Status SendStatus { get; internal set; }

    /// <summary>0: the message carries no id.</summary>
    public ulong AssignedId { get; internal set; }
}

/// <summary>One message on its way out.</summary>
public sealed class SendOperation(NetworkComm comm, object message) : CommOperation(comm)
{
    public enum Status
    {
        Sending = 0,
        Sent = 1,
        FailedToSend = 2,
    }

    /// <summary>In the protocol's envelope, once it is on its way.</summary>
    public object Message { get; internal set; } = message;

    internal object Content { get; } = message;

    public bool ShouldAssignId { get; private set; }

    /// <summary>Gives the message an id though nobody waits for an answer here.</summary>
    public SendOperation AssignIdToMessage()
    {
        ShouldAssignId = true;
        return this;
    }

    public SendHandle Send() => Send(ShouldAssignId ? new MessagesListenerHandle(null, []) : null);

    public SendOperationWithResponse WithResponse<T>(Action<T> callback) =>
        WithResponse(typeof(T), (message, _) => callback((T)message));

    public SendOperationWithResponse WithResponse(Type type, Action<object, ulong> callback) => new(Comm, this, type, callback);

    public SendOperationWithResponseAsync<T> WithResponseAsync<T>() where T : class => new(Comm, this);

    /// <summary>Sends, and from then on the listener takes only the answer to this message.</summary>
    internal SendHandle SendExpectingResponse(MessagesListenerHandle handle, bool anyReply = false)
    {
        handle.IgnoreMessageReplyId = anyReply;
        return Send(handle);
    }

    internal NetworkComm Comm => FindComm() ?? throw new ObjectDisposedException(nameof(NetworkComm), "The connection of this message is gone.");

    private SendHandle Send(MessagesListenerHandle? handle) => Comm.SendMessageInternal(this, handle);
}
