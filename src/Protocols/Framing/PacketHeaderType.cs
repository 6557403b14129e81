namespace Protocols;

/// <summary>How a frame tells the length of its message.</summary>
public enum PacketHeaderType
{
    /// <summary>A varint, as in the length-delimited form of the protocol buffers.</summary>
    ProtoDefault = 0,
    FourBytesBigEndian = 1,
    FourBytesLittleEndian = 2,
}
