using Google.Protobuf;

namespace Protocols;

/// <summary>The server's end: sends what a server says, and receives what the client says.</summary>
public sealed class DravikServerSerializer(
    MessageParser envelopeParser, MessageParser fromClientParser, bool enableCompression, PacketHeaderType packetHeader)
    : EnvelopeSerializer(envelopeParser, fromClientParser, enableCompression, packetHeader)
{
    protected override IMessage? GetOutgoing(ICommonEnvelope envelope) => envelope.FromServerMsg;

    protected override void ClearOutgoing(ICommonEnvelope envelope) => envelope.FromServerMsg = null;

    protected override void SetIncoming(ICommonEnvelope envelope, IMessage message) => envelope.FromClientMsg = message;
}
