using Dravik.CommonProto;
using Google.Protobuf;

namespace Protocols;

/// <summary>What the envelopes of the game's backend and of the lobby service share, so that one serializer and one
/// session layer serve both.</summary>
public interface ICommonEnvelope : IMessage
{
    /// <summary>The message from the client that this envelope carries; never on the wire itself.</summary>
    IMessage? FromClientMsg { get; set; }

    /// <summary>The message from the server that was read out of this envelope; never on the wire itself.</summary>
    IMessage? FromServerMsg { get; set; }

    ZLibCompressedPayload? ZlibCompressed { get; set; }

    ByteString Uncompressed { get; set; }
}
