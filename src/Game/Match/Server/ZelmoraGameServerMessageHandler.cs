/*
 * Packs what the client sends into envelopes, and takes the content out of those that the server
 * sends. Wrap throws for a message that has no place among the client's; Unwrap gives null for an
 * envelope without a server part.
 */
using Foundation.Net;
using Google.Protobuf;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>The match protocol's envelopes. They carry no ids: an answer is known by its type alone.</summary>
public sealed class ZelmoraGameServerMessageHandler : IProtoMessageHandler<Envelope>
{
    private static readonly OneofFields ClientMessages = new(OneofFields.FirstOneof(FromClient.Descriptor));

    private ulong id = 1;

    public Envelope Wrap(object message)
    {
        var fromClient = new FromClient();
        return message is IMessage known && ClientMessages.TrySet(fromClient, known)
            ? new Envelope { MsgFromClient = fromClient }
            : throw new ArgumentException($"Unknown message type: {message.GetType()}", nameof(message));
    }

    public object? Unwrap(Envelope? envelope) => envelope?.MsgFromServer is { } message ? OneofFields.GetContent(message) : null;

    /// <summary>
    /// The number kept in id never reaches an envelope: SetNextMessageId and GetNextMessageId only
    /// store it and hand it back.
    /// </summary>
    public ulong AssignIdToEnvelope(Envelope envelope) => 0;

    public ulong GetMessageId(Envelope envelope) => 0;

    public void SetNextMessageId(ulong id) => this.id = id;

    public ulong GetNextMessageId() => id;
}
