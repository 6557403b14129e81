using System.Buffers;
using Google.Protobuf;

namespace Protocols;

/// <summary>Frames: a length, then one message. What the message holds is the derived class's business.</summary>
public abstract class CommonMessageSerializer(PacketHeaderType packetHeader) : IStreamSerializer, IBytesSerializer
{
    public const int PacketHeaderSize = 4;

    /// <summary>Envelopes up to this size are never compressed.</summary>
    public const int PacketCompressThreshold = 90;

    // Memory for the rest comes only when so much has arrived: a header alone can claim anything.
    private const int FirstPieceSize = 64 * 1024;

    public PacketHeaderType PacketHeader { get; } = packetHeader;

    /// <summary>Longer frames are refused unread, in bytes.</summary>
    public int MaxFrameLength { get; init; } = 16 * 1024 * 1024;

    /// <summary>Compressed messages that claim to be longer are refused, in bytes.</summary>
    public int MaxPayloadLength { get; init; } = 64 * 1024 * 1024;

    /// <summary>Gives a whole frame.</summary>
    public virtual byte[] WriteObject(object message)
    {
        using var stream = new MemoryStream();
        WriteObject(message, stream);
        return stream.ToArray();
    }

    /// <summary>Takes a whole frame.</summary>
    public virtual IMessage? ReadObject(byte[] bytes)
    {
        using var stream = new MemoryStream(bytes, writable: false);
        return ReadObjectInternal(stream);
    }

    public virtual void WriteObject(object message, Stream stream) => WriteObjectInternal(message as IMessage, stream);

    public virtual object? ReadObject(Stream stream) => ReadObjectInternal(stream);

    protected abstract void WriteObjectInternal(IMessage? message, Stream stream);

    protected abstract IMessage? ReadObjectInternal(Stream stream);

    /// <summary>Writes one frame with a single call, so that nothing can slip in between header and message.</summary>
    protected void SendMessageBytes(Stream stream, IMessage packet)
    {
        var length = packet.CalculateSize();
        var headerSize = FrameHeader.SizeFor(PacketHeader, length);
        var buffer = ArrayPool<byte>.Shared.Rent(headerSize + length);
        try
        {
            FrameHeader.Write(PacketHeader, length, buffer.AsSpan(0, headerSize));
            packet.WriteTo(buffer.AsSpan(headerSize, length));
            stream.Write(buffer, 0, headerSize + length);
        }
        finally
        {
            // Credentials pass through here too.
            ArrayPool<byte>.Shared.Return(buffer, clearArray: true);
        }
    }

    /// <summary>Reads the next frame's message. Null: the stream ended before the frame did.</summary>
    protected byte[]? GetMessageBytes(Stream? stream, out int messageSize)
    {
        messageSize = 0;
        if (stream is not { CanRead: true } || !FrameHeader.TryRead(PacketHeader, stream, out messageSize))
            return null;
        RefuseBadLength(messageSize);

        var (bytes, read) = (FirstPiece(messageSize), 0);
        while ((read += stream.ReadAtLeast(bytes.AsSpan(read), bytes.Length - read, throwOnEndOfStream: false)) == bytes.Length)
        {
            if (read == messageSize)
                return bytes;
            Grow(ref bytes, messageSize);
        }
        return null;
    }

    /// <summary>As <see cref="GetMessageBytes"/>, without holding a thread; for frames with a length of four bytes.</summary>
    protected async ValueTask<byte[]?> GetMessageBytesAsync(Stream stream, CancellationToken cancellation)
    {
        if (PacketHeader == PacketHeaderType.ProtoDefault)
            throw new NotSupportedException("Frames with a varint length can only be read with ReadObject(stream).");

        var header = new byte[PacketHeaderSize];
        if (await stream.ReadAtLeastAsync(header, header.Length, throwOnEndOfStream: false, cancellation).ConfigureAwait(false) < header.Length)
            return null;
        var length = FrameHeader.Parse(PacketHeader, header);
        RefuseBadLength(length);

        var (bytes, read) = (FirstPiece(length), 0);
        while ((read += await stream.ReadAtLeastAsync(bytes.AsMemory(read), bytes.Length - read, throwOnEndOfStream: false, cancellation)
            .ConfigureAwait(false)) == bytes.Length)
        {
            if (read == length)
                return bytes;
            Grow(ref bytes, length);
        }
        return null;
    }

    protected byte[] DecompressPayload(ByteString compressed, uint uncompressedSize)
    {
        var limit = Math.Min(MaxPayloadLength, compressed.Length * Compression.MaxRatio);
        if (uncompressedSize > limit)
            throw new InvalidDataException($"A compressed message claims {uncompressedSize} bytes; {limit} are possible.");
        return Compression.ZLibDecompress(compressed.ToByteArray(), (int)uncompressedSize);
    }

    private static byte[] FirstPiece(int length) => new byte[Math.Min(length, FirstPieceSize)];

    private static void Grow(ref byte[] bytes, int length) => Array.Resize(ref bytes, (int)Math.Min(length, bytes.Length * 4L));

    private void RefuseBadLength(int length)
    {
        if (length < 0 || length > MaxFrameLength)
            throw new InvalidDataException($"A frame claims {length} bytes; 0 to {MaxFrameLength} are allowed.");
    }
}
