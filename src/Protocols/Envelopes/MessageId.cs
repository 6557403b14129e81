using System.Buffers.Binary;
using Google.Protobuf;

namespace Protocols;

/// <summary>A message id as bytes: eight, least significant first. No bytes stand for no id.</summary>
public static class MessageId
{
    public static ulong Read(ByteString bytes)
    {
        if (bytes.IsEmpty)
            return 0;
        if (bytes.Length < sizeof(ulong))
            throw new ArgumentException($"A message id has {sizeof(ulong)} bytes, not {bytes.Length}.", nameof(bytes));
        return BinaryPrimitives.ReadUInt64LittleEndian(bytes.Span);
    }

    public static ByteString Write(ulong id)
    {
        Span<byte> bytes = stackalloc byte[sizeof(ulong)];
        BinaryPrimitives.WriteUInt64LittleEndian(bytes, id);
        return ByteString.CopyFrom(bytes);
    }
}
