using Google.Protobuf;

namespace Foundation.Net;

/// <summary>How the game puts its own messages into a protocol that carries them as bytes.</summary>
public interface IGameSpecificMessageExtensionDeserializer
{
    IMessage DeserializeMessageFromServer(ByteString extensionBytes);

    bool IsMessageBeingSentGameSpecificMessage(IMessage message);

    /// <summary>Gives the message to serialize in place of the given one.</summary>
    IMessage WrapIntoFromClient(IMessage message);
}
