/*
 * Packs the client's messages for the lobby into its envelope and takes the content out of what
 * the lobby sends. DravikMessageHandler creates it when the relay is activated, calls Wrap and
 * Unwrap on it, and carries the bytes inside the backend's own messages.
 */
using Brevane.UserProto;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Foundation.Net;

/// <summary>The lobby service's messages, which travel inside those of the backend and carry no ids of their own.</summary>
public sealed class BrevaneMessageHandler(IGameSpecificMessageExtensionDeserializer? lobbyDeserializer)
    : AbstractCommonMessageHandler<Envelope>(lobbyDeserializer)
{
    protected override OneofDescriptor EnvelopeFromClientOneOfDescriptor => OneofFields.FirstOneof(FromClient.Descriptor);

    public override object? Unwrap(Envelope? envelope)
    {
        // An envelope without a message from the server, such as one that holds a client's
        // message, gives null instead of an exception.
        if (envelope?.FromServerMsg is not FromServer message)
            return null;
        // The guarded case for the game's messages comes before the plain one, so the exception is
        // thrown only when no deserializer was given.
        return message.ContentCase switch
        {
            FromServer.ContentOneofCase.None => throw new InvalidDataException("Empty Message From Server"),
            FromServer.ContentOneofCase.GameSpecific when GameSpecificMessageExtensionDeserializer is { } game =>
                game.DeserializeMessageFromServer(message.GameSpecific.GameOpaqueData),
            FromServer.ContentOneofCase.GameSpecific => throw new InvalidOperationException("Nobody reads the game's messages from the lobby."),
            _ => OneofFields.GetContent(message),
        };
    }

    public override void SetNextMessageId(ulong id) => throw new NotImplementedException("Messages of the lobby carry no ids.");

    public override ulong GetNextMessageId() => throw new NotImplementedException("Messages of the lobby carry no ids.");

    /// <summary>
    /// FromClientMsg has to be set here: DravikMessageHandler serializes just this part of the
    /// wrapped envelope.
    /// </summary>
    protected override Envelope CreateEnvelopeWithClientMessage() => new() { FromClientMsg = new FromClient() };

    protected override void SetGameSpecificMessageBytes(IMessage fromClient, ByteString bytes)
    {
        // The lobby takes no messages of the game's own.
    }
}
