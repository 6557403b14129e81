/*
 * Wraps an outgoing message into its envelope as bytes, compressed if large enough, and unwraps
 * incoming ones. Writing goes through Fill, which turns the outgoing message into payload bytes,
 * and then sends the envelope as one frame. Both read paths, blocking and async, end in
 * ReadEnvelope, which parses the envelope first and its payload second. Derived classes choose the
 * properties that hold the two messages.
 */
using Google.Protobuf;

namespace Protocols;

/// <summary>Frames whose message is an envelope around another message, compressed where that pays. The two ends of a connection
/// differ only in which message they send and which they receive.</summary>
public abstract class EnvelopeSerializer(
    MessageParser envelopeParser,
    MessageParser incomingParser,
    bool enableCompression,
    PacketHeaderType packetHeader) : CommonMessageSerializer(packetHeader)
{
    public bool EnableCompression { get; } = enableCompression;

    /// <summary>As <see cref="CommonMessageSerializer.ReadObject(Stream)"/>, without holding a thread.</summary>
    public async ValueTask<ICommonEnvelope?> ReadObjectAsync(Stream stream, CancellationToken cancellation)
    {
        var bytes = await GetMessageBytesAsync(stream, cancellation).ConfigureAwait(false);
        return bytes is null or [] ? null : ReadEnvelope(bytes);
    }

    protected abstract IMessage? GetOutgoing(ICommonEnvelope envelope);

    protected abstract void ClearOutgoing(ICommonEnvelope envelope);

    protected abstract void SetIncoming(ICommonEnvelope envelope, IMessage message);

    protected override void WriteObjectInternal(IMessage? message, Stream stream)
    {
        if (message is not ICommonEnvelope envelope)
            return;
        // An envelope without an outgoing message goes out with whatever payload fields it already
        // has.
        if (GetOutgoing(envelope) is { } outgoing)
            Fill(envelope, outgoing.ToByteArray());
        SendMessageBytes(stream, envelope);
    }

    protected override IMessage? ReadObjectInternal(Stream stream)
    {
        var bytes = GetMessageBytes(stream, out var size);
        // An empty frame counts as nothing after a four-byte length, but after a varint length it
        // is parsed as an envelope with default values.
        var isNothing = bytes is null || (size == 0 && PacketHeader != PacketHeaderType.ProtoDefault);
        return isNothing ? null : ReadEnvelope(bytes!);
    }

    private void Fill(ICommonEnvelope envelope, byte[] payload)
    {
        // The wrapped array is not copied, so nobody may change it afterwards; ToByteArray made it
        // for this call alone.
        envelope.Uncompressed = UnsafeByteOperations.UnsafeWrap(payload);
        if (!EnableCompression)
            return;
        var size = envelope.CalculateSize();
        // The whole envelope is measured, not just the payload: 90 bytes stay plain, 91 are tried
        // with zlib.
        if (size <= PacketCompressThreshold)
            return;

        var compressed = Compression.ZLibCompress(payload);
        if (compressed.Length > size)
            return;
        // The caller's envelope is changed here: once compressed, it no longer holds the message
        // object, only its bytes.
        ClearOutgoing(envelope);
        envelope.ZlibCompressed = new()
        {
            CompressedData = UnsafeByteOperations.UnsafeWrap(compressed),
            UncompressedSize = (uint)payload.Length,
        };
    }

    private ICommonEnvelope ReadEnvelope(byte[] bytes)
    {
        var envelope = (ICommonEnvelope)envelopeParser.ParseFrom(bytes);
        SetIncoming(envelope, envelope.HasCompressedPayload()
            ? incomingParser.ParseFrom(DecompressPayload(envelope.ZlibCompressed!.CompressedData, envelope.ZlibCompressed.UncompressedSize))
            : incomingParser.ParseFrom(envelope.Uncompressed));
        return envelope;
    }
}
