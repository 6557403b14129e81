using Foundation.Analytics;
using Google.Protobuf;
using Protocols;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>Frames of the match protocol: a length of four bytes, then an envelope as it is.</summary>
public sealed class ZelmoraMessageSerializer : CommonMessageSerializer
{
    public const int MegaBytesToBytes = 1024 * 1024;

    /// <summary>Larger messages are reported, and still sent. The server may not send any.</summary>
    public const int MaxMessageSizeInBytes = 1 * MegaBytesToBytes;

    public ZelmoraMessageSerializer() : base(PacketHeaderType.FourBytesBigEndian) => MaxFrameLength = MaxMessageSizeInBytes;

    protected override void WriteObjectInternal(IMessage? message, Stream stream)
    {
        if (message is null) return;
        if (message.CalculateSize() is > MaxMessageSizeInBytes and var size)
            CrashReports.Reporter.LogException(new InvalidOperationException($"Outbound message size: {size}, threshold: {MaxMessageSizeInBytes}"));
        SendMessageBytes(stream, message);
    }

    protected override IMessage? ReadObjectInternal(Stream stream) =>
        GetMessageBytes(stream, out _) is { Length: > 0 } bytes ? Envelope.Parser.ParseFrom(bytes) : null;
}
