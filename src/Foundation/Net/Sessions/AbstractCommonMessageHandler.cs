/*
 * Builds an envelope around an outgoing message, either as serialized bytes when the game claims
 * the message as its own, or by setting the field of the client message that fits its type.
 * Subclasses supply the envelope, the oneof descriptor and the place for the bytes, and do the
 * unwrapping and the counting of ids themselves.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Protocols;

namespace Foundation.Net;

/// <summary>Wraps what the client sends into the one case of the protocol's client message that has its type.</summary>
public abstract class AbstractCommonMessageHandler<TEnvelope> : IProtoMessageHandler<TEnvelope> where TEnvelope : class, ICommonEnvelope
{
    private readonly OneofFields fields;

    protected AbstractCommonMessageHandler(IGameSpecificMessageExtensionDeserializer? gameSpecificMessageExtensionDeserializer)
    {
        GameSpecificMessageExtensionDeserializer = gameSpecificMessageExtensionDeserializer;
        // Calls an overridden property before the subclass's constructor body has run, so the
        // override must not depend on anything set there.
        fields = new OneofFields(EnvelopeFromClientOneOfDescriptor);
    }

    protected IGameSpecificMessageExtensionDeserializer? GameSpecificMessageExtensionDeserializer { get; }

    /// <summary>The cases of the protocol's client message.</summary>
    protected abstract OneofDescriptor EnvelopeFromClientOneOfDescriptor { get; }

    /// <summary>
    /// Gives null for an object that is no protobuf message, and for a type that TrySet does not
    /// accept.
    /// </summary>
    public virtual TEnvelope? Wrap(object message)
    {
        var envelope = CreateEnvelopeWithClientMessage();
        var client = envelope.FromClientMsg!;
        if (message is not IMessage content)
            return null;
        // The game is asked first: a message it claims never reaches the lookup by type.
        if (GameSpecificMessageExtensionDeserializer is { } game && game.IsMessageBeingSentGameSpecificMessage(content))
        {
            SetGameSpecificMessageBytes(client, game.WrapIntoFromClient(content).ToByteString());
            return envelope;
        }
        return fields.TrySet(client, content) ? envelope : null;
    }

    public abstract object? Unwrap(TEnvelope? envelope);

    /// <summary>
    /// Zero stands for "not numbered"; a protocol with ids overrides this together with
    /// GetMessageId.
    /// </summary>
    public virtual ulong AssignIdToEnvelope(TEnvelope envelope) => 0;

    public virtual ulong GetMessageId(TEnvelope envelope) => 0;

    public abstract void SetNextMessageId(ulong id);

    public abstract ulong GetNextMessageId();

    protected abstract TEnvelope CreateEnvelopeWithClientMessage();

    protected abstract void SetGameSpecificMessageBytes(IMessage fromClient, ByteString bytes);
}
