/*
 * Writes and reads the length before each message, either as four bytes in a fixed order or as a
 * varint of one to five bytes. A writer asks SizeFor first and hands Write a span of just that
 * size. Readers get the length unchecked and must test its range themselves.
 */
using System.Buffers.Binary;

namespace Protocols;

/// <summary>The length in front of a message.</summary>
internal static class FrameHeader
{
    private const int VarintMaxSize = 5;

    public static int SizeFor(PacketHeaderType type, int length)
    {
        if (type != PacketHeaderType.ProtoDefault)
            return CommonMessageSerializer.PacketHeaderSize;
        // One byte for each seven bits: 127 takes one, while 300 leaves 2 after the shift and
        // takes two.
        var size = 1;
        for (var rest = (uint)length >> 7; rest != 0; rest >>= 7)
            size++;
        return size;
    }

    public static void Write(PacketHeaderType type, int length, Span<byte> header)
    {
        switch (type)
        {
            case PacketHeaderType.ProtoDefault:
                var rest = (uint)length;
                // The span's length decides where the varint ends, since only the last byte lacks
                // the high bit: 300 in two bytes becomes AC 02.
                for (var i = 0; i < header.Length; i++, rest >>= 7)
                    header[i] = (byte)(i < header.Length - 1 ? rest | 0x80 : rest);
                break;
            case PacketHeaderType.FourBytesLittleEndian:
                BinaryPrimitives.WriteInt32LittleEndian(header, length);
                break;
            default:
                BinaryPrimitives.WriteInt32BigEndian(header, length);
                break;
        }
    }

    /// <summary>Gives false when the stream ends first.</summary>
    public static bool TryRead(PacketHeaderType type, Stream stream, out int length)
    {
        length = 0;
        if (type == PacketHeaderType.ProtoDefault)
            return TryReadVarint(stream, out length);

        Span<byte> header = stackalloc byte[CommonMessageSerializer.PacketHeaderSize];
        if (stream.ReadAtLeast(header, header.Length, throwOnEndOfStream: false) < header.Length)
            return false;
        length = Parse(type, header);
        return true;
    }

    public static int Parse(PacketHeaderType type, ReadOnlySpan<byte> fourBytes) =>
        type == PacketHeaderType.FourBytesLittleEndian
            ? BinaryPrimitives.ReadInt32LittleEndian(fourBytes)
            : BinaryPrimitives.ReadInt32BigEndian(fourBytes);

    private static bool TryReadVarint(Stream stream, out int length)
    {
        length = 0;
        for (var i = 0; i < VarintMaxSize; i++)
        {
            var next = stream.ReadByte();
            if (next < 0)
                return false;
            // Low groups come first: AC 02 gives 44, then 2 << 7 = 256, together 300. A fifth byte
            // can reach the sign bit, so the result may be negative.
            length |= (next & 0x7F) << (7 * i);
            if (next < 0x80)
                return true;
        }
        throw new InvalidDataException($"A frame's length takes more than {VarintMaxSize} bytes.");
    }
}
