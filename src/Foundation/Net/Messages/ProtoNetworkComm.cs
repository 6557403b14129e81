/*
 * Adds envelopes to the hub: outgoing messages are wrapped before the base class assigns an id and
 * sends them, and incoming ones are unwrapped before they reach the listeners. Listeners therefore
 * register for the content's type, never for the envelope that came in. The protocol handler does
 * the wrapping and also supplies the ids, through ProtoMessageIdAssigner.
 */
using Engine;

namespace Foundation.Net;

/// <summary>A hub whose messages travel in the envelopes of a protocol.</summary>
public class ProtoNetworkComm<TEnvelope> : NetworkComm where TEnvelope : class
{
    protected readonly IProtoMessageHandler<TEnvelope> protoMessageHandler;

    public ProtoNetworkComm(IChannel channel, IProtoMessageHandler<TEnvelope> protoMessageHandler) : base(channel)
    {
        this.protoMessageHandler = protoMessageHandler;
        MessageIdAssigner = new ProtoMessageIdAssigner(protoMessageHandler);
    }

    protected override void BroadCastMessage(IChannel channel, object message)
    {
        // Content that is null, whether unwrapping failed or gave nothing, reaches no listener.
        if (TryUnwrap((TEnvelope)message, out var id) is { } content)
            Publish(channel, content, id);
    }

    /// <summary>One message that this client does not understand costs that message, not the connection.</summary>
    protected object? TryUnwrap(TEnvelope envelope, out ulong id)
    {
        id = 0;
        try
        {
            id = protoMessageHandler.GetMessageId(envelope);
            return protoMessageHandler.Unwrap(envelope);
        }
        catch (Exception failure)
        {
            Log.Error($"A message from the server was dropped: {failure.Message}");
            return null;
        }
    }

    protected internal override SendHandle SendMessageInternal(SendOperation operation, MessagesListenerHandle? responseHandler)
    {
        // Wrapping must come before the base call, since the id is written into the envelope. A
        // message that is an envelope already, as when an operation is sent again, is not wrapped
        // twice.
        if (operation.Message is not TEnvelope)
            operation.Message = protoMessageHandler.Wrap(operation.Message) ?? throw new FailedToWrapException(operation.Message);
        return base.SendMessageInternal(operation, responseHandler);
    }

    /// <summary>
    /// Anything but an envelope yields 0, which the hub reads as no id.
    /// </summary>
    private sealed class ProtoMessageIdAssigner(IProtoMessageHandler<TEnvelope> handler) : IMessageIdAssigner
    {
        public ulong AssignIdToMessage(object message) => message is TEnvelope envelope ? handler.AssignIdToEnvelope(envelope) : 0;

        public ulong GetMessageId(object message) => message is TEnvelope envelope ? handler.GetMessageId(envelope) : 0;

        public void SetNextMessageId(ulong id) => handler.SetNextMessageId(id);

        public ulong GetNextMessageId() => handler.GetNextMessageId();
    }
}
