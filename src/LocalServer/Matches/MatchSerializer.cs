using Google.Protobuf;
using Protocols;
using Zelmora.Gameplay.UserProto;

namespace LocalServer.Matches;

/// <summary>Frames of the match protocol: a length, then an envelope as it is.</summary>
internal sealed class MatchSerializer() : CommonMessageSerializer(PacketHeaderType.FourBytesBigEndian)
{
    /// <summary>Null when the connection has ended.</summary>
    public async ValueTask<FromClient?> ReadAsync(Stream stream, CancellationToken cancellation) =>
        await GetMessageBytesAsync(stream, cancellation) is { Length: > 0 } bytes ? Envelope.Parser.ParseFrom(bytes).MsgFromClient ?? new FromClient() : null;

    protected override void WriteObjectInternal(IMessage? message, Stream stream)
    {
        if (message is not null) SendMessageBytes(stream, message);
    }

    protected override IMessage? ReadObjectInternal(Stream stream) =>
        GetMessageBytes(stream, out _) is { Length: > 0 } bytes ? Envelope.Parser.ParseFrom(bytes) : null;
}
