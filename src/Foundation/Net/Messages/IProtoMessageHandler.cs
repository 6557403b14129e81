namespace Foundation.Net;

/// <summary>Gives outgoing messages their ids, and reads those of incoming ones. 0 stands for none.</summary>
public interface IMessageIdAssigner
{
    ulong AssignIdToMessage(object message);

    ulong GetMessageId(object message);

    void SetNextMessageId(ulong id);

    ulong GetNextMessageId();
}

/// <summary>Puts messages into a protocol's envelope and takes them out again. Called on sending and receiving threads alike.</summary>
public interface IProtoMessageHandler<TEnvelope> where TEnvelope : class
{
    /// <summary>Null when the protocol has no place for the message.</summary>
    TEnvelope? Wrap(object message);

    /// <summary>Null when the envelope holds nothing for the client.</summary>
    object? Unwrap(TEnvelope? envelope);

    ulong AssignIdToEnvelope(TEnvelope envelope);

    ulong GetMessageId(TEnvelope envelope);

    void SetNextMessageId(ulong id);

    ulong GetNextMessageId();
}
