/*
 * Translates between the backend's extension envelopes and the bare messages of the game. Incoming
 * bytes are parsed as FromServerExtension and unpacked; outgoing messages are put into a fresh
 * FromClientExtension, through the fields of that type's first oneof.
 */
using Google.Protobuf;
using Zelmora.Dravik.UserProto;

namespace Foundation.Net;

/// <summary>The game's own requests and answers in the backend's protocol.</summary>
public sealed class ZelmoraDravikDeserializer : IGameSpecificMessageExtensionDeserializer
{
    private static readonly string? DravikExtensionNamespace = typeof(FromServerExtension).Namespace;

    private readonly OneofFields clientFields = new(OneofFields.FirstOneof(FromClientExtension.Descriptor));

    public IMessage DeserializeMessageFromServer(ByteString extensionBytes)
    {
        var extension = FromServerExtension.Parser.ParseFrom(extensionBytes);
        return OneofFields.GetContent(extension) as IMessage
            ?? throw new ArgumentOutOfRangeException(nameof(extensionBytes), "The backend sent a message of the game that this client does not know.");
    }

    public bool IsMessageBeingSentGameSpecificMessage(IMessage message) => message.GetType().Namespace == DravikExtensionNamespace;

    /// <summary>
    /// Being in the right namespace is not enough to be sent: a message that clientFields cannot
    /// place in the envelope ends in the ArgumentException.
    /// </summary>
    public IMessage WrapIntoFromClient(IMessage message)
    {
        var extension = new FromClientExtension();
        return clientFields.TrySet(extension, message)
            ? extension
            : throw new ArgumentException("descriptorOfMessageInEnvelop is null");
    }
}
