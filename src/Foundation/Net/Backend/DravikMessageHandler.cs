/*
 * Wraps outgoing messages in the backend's envelope, numbers them, and unwraps what the server
 * sends. Once the relay is activated, lobby messages take a detour: a BrevaneMessageHandler wraps
 * or unwraps them, and their bytes travel in the BrevaneMsg field. Messages of the backend and of
 * the game share one counter of ids, by which answers can be matched to requests; relayed lobby
 * messages get none.
 */
using Dravik.UserProto;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Foundation.Net;

/// <summary>Decides where a message goes in the backend's protocol, and what an answer holds for the client.</summary>
public sealed class DravikMessageHandler(IGameSpecificMessageExtensionDeserializer? gameDeserializer)
    : AbstractCommonMessageHandler<Envelope>(gameDeserializer)
{
    // The namespaces of the generated classes tell the protocols apart.
    private const string LobbyNamespace = "Brevane";

    /// <summary>
    /// Null until the relay is activated: Wrap then treats all messages as the backend's, and an
    /// incoming lobby message throws.
    /// </summary>
    private BrevaneMessageHandler? lobbyHandler;
    /// <summary>
    /// The id that the next envelope gets. It starts at 1 because 0 means "no id".
    /// </summary>
    private ulong nextMessageId = 1;

    public DravikMessageHandler(
        IGameSpecificMessageExtensionDeserializer? gameDeserializer, IGameSpecificMessageExtensionDeserializer? lobbyDeserializer)
        : this(gameDeserializer) => ActivateBrevaneRelayMode(lobbyDeserializer);

    protected override OneofDescriptor EnvelopeFromClientOneOfDescriptor => OneofFields.FirstOneof(FromClient.Descriptor);

    /// <summary>From now on the lobby's messages travel inside those of the backend.</summary>
    public void ActivateBrevaneRelayMode(IGameSpecificMessageExtensionDeserializer? lobbyDeserializer) =>
        lobbyHandler = new BrevaneMessageHandler(lobbyDeserializer);

    public override Envelope? Wrap(object message)
    {
        if (message is not IMessage)
            throw new ArgumentException($"Message must be of type IMessage, it's {message?.GetType()}", nameof(message));
        // Dravik.UserProto goes to the base class, Brevane.UserProto to the lobby's handler.
        if (lobbyHandler is null || message.GetType().Namespace?.StartsWith(LobbyNamespace, StringComparison.Ordinal) != true)
            return base.Wrap(message);

        // Only the lobby's FromClient is serialized, without its envelope, since the backend's
        // envelope takes that place.
        return lobbyHandler.Wrap(message) is { } lobby
            ? new Envelope { FromClientMsg = new FromClient { BrevaneMsg = lobby.FromClientMsg!.ToByteString() } }
            : null;
    }

    public override object? Unwrap(Envelope? envelope)
    {
        if (envelope?.FromServerMsg is not FromServer message)
            return null;
        return message.ContentCase switch
        {
            FromServer.ContentOneofCase.None => throw new InvalidDataException("Empty Message From Server"),
            FromServer.ContentOneofCase.GameSpecific => GameSpecificMessageExtensionDeserializer is { } game
                ? game.DeserializeMessageFromServer(message.GameSpecific.GameOpaqueData)
                : throw new InvalidOperationException("Nobody reads the game's messages from the backend."),
            FromServer.ContentOneofCase.BrevaneMsg => UnwrapLobbyMessage(message.BrevaneMsg),
            _ => OneofFields.GetContent(message),
        };
    }

    public override ulong AssignIdToEnvelope(Envelope envelope)
    {
        // Returns before the counter is touched, so relayed messages leave no gaps in the ids.
        if (envelope.FromClientMsg is not FromClient client || !client.BrevaneMsg.IsEmpty)
            return 0;
        // Increment returns the new value, so 1 is taken off: with the counter at 1, this envelope
        // gets 1 and the counter stands at 2. Being atomic, it gives two threads different ids.
        return client.ContextIdInteger = Interlocked.Increment(ref nextMessageId) - 1;
    }

    /// <summary>
    /// The server's message is asked first, then the client's; an envelope with neither gives 0.
    /// </summary>
    public override ulong GetMessageId(Envelope envelope) =>
        (envelope.FromServerMsg as FromServer)?.ContextIdInteger ?? (envelope.FromClientMsg as FromClient)?.ContextIdInteger ?? 0;

    public override void SetNextMessageId(ulong id) => Interlocked.Exchange(ref nextMessageId, id);

    /// <summary>
    /// Only looks: the counter moves on in AssignIdToEnvelope.
    /// </summary>
    public override ulong GetNextMessageId() => Interlocked.Read(ref nextMessageId);

    protected override Envelope CreateEnvelopeWithClientMessage() => new() { FromClientMsg = new FromClient() };

    protected override void SetGameSpecificMessageBytes(IMessage fromClient, ByteString bytes) =>
        ((FromClient)fromClient).GameSpecific = new GameSpecific { GameOpaqueData = bytes };

    private object? UnwrapLobbyMessage(ByteString bytes)
    {
        var handler = lobbyHandler ?? throw new InvalidOperationException("A message of the lobby came before the relay was activated.");
        // The bytes hold a bare FromServer, so an envelope is put around it for the lobby
        // handler's Unwrap.
        return handler.Unwrap(new Brevane.UserProto.Envelope { FromServerMsg = Brevane.UserProto.FromServer.Parser.ParseFrom(bytes) });
    }
}
