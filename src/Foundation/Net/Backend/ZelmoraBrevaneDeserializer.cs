/*
 * Parses the extension bytes of a lobby message as FromServer and hands out the message found
 * inside. Outgoing messages need no wrapping here, so they pass through as the same object.
 */
using Google.Protobuf;
using Zelmora.Brevane.UserProto;

namespace Foundation.Net;

/// <summary>The game's own messages in the lobby's protocol. They come from the server only.</summary>
public sealed class ZelmoraBrevaneDeserializer : IGameSpecificMessageExtensionDeserializer
{
    private static readonly string? BrevaneExtensionNamespace = typeof(FromServer).Namespace;

    public IMessage DeserializeMessageFromServer(ByteString extensionBytes)
    {
        var extension = FromServer.Parser.ParseFrom(extensionBytes);
        // Protobuf parsing does not fail on fields it doesn't know, so an unknown message is
        // caught by this check and not by the parser.
        return OneofFields.GetContent(extension) as IMessage
            ?? throw new ArgumentOutOfRangeException(nameof(extensionBytes), "The lobby sent a message of the game that this client does not know.");
    }

    public bool IsMessageBeingSentGameSpecificMessage(IMessage message) => message.GetType().Namespace == BrevaneExtensionNamespace;

    public IMessage WrapIntoFromClient(IMessage message) => message;
}
