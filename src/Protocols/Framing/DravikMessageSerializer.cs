/*
 * Binds the envelope serializer to the client's direction: FromClientMsg goes out, FromServerMsg
 * comes in. The base class does the framing, compression and parsing, and calls the three
 * overrides to reach the right property of an envelope.
 */
using Google.Protobuf;

namespace Protocols;

/// <summary>The client's end: sends what a client says, and receives what the server says.</summary>
public sealed class DravikMessageSerializer : EnvelopeSerializer
{
    public DravikMessageSerializer(MessageParser envelopeParser, MessageParser fromServerParser, PacketHeaderType packetHeader)
        : this(envelopeParser, fromServerParser, enableCompression: true, packetHeader)
    {
    }

    /// <summary>
    /// The base parses every incoming payload with fromServerParser, so it must produce the message
    /// type that the envelope's FromServerMsg accepts; an Envelope turns another type into null.
    /// </summary>
    public DravikMessageSerializer(
        MessageParser envelopeParser, MessageParser fromServerParser, bool enableCompression, PacketHeaderType packetHeader)
        : base(envelopeParser, fromServerParser, enableCompression, packetHeader)
    {
        EnvelopeProtoMessageParser = envelopeParser;
        FromServerProtoMessageParser = fromServerParser;
    }

    public MessageParser EnvelopeProtoMessageParser { get; }

    public MessageParser FromServerProtoMessageParser { get; }

    protected override IMessage? GetOutgoing(ICommonEnvelope envelope) => envelope.FromClientMsg;

    protected override void ClearOutgoing(ICommonEnvelope envelope) => envelope.FromClientMsg = null;

    protected override void SetIncoming(ICommonEnvelope envelope, IMessage message) => envelope.FromServerMsg = message;
}
