/*
 * Builds connections to the backend from an endpoint, from a ready TCP channel, or from a channel
 * and a handler of the caller's choice. The endpoint variants share one path: the URI becomes a
 * TCP channel with the protocol's serializer, and the channel is joined with a
 * DravikMessageHandler. Opening the channel is a separate step, which only
 * CreateDravikComAndConnectToServer takes here.
 */
using Dravik.UserProto;
using Protocols;

namespace Foundation.Net;

public sealed partial class DravikComm
{
    /// <summary>Connects nothing yet.</summary>
    /// <param name="endpoint">An absolute URI with a port. A fragment names the one certificate to trust, as its SHA-256 in hexadecimal.</param>
    public static DravikComm CreateDravikComm(
        string endpoint, IGameSpecificMessageExtensionDeserializer? gameDeserializer, int readStreamTimeoutInMilliseconds) =>
        new(CreateTcpChannel(new Uri(endpoint), readStreamTimeoutInMilliseconds, useSsl: true), new DravikMessageHandler(gameDeserializer));

    public static DravikComm CreateDravikComm(TcpChannel tcpChannel, IGameSpecificMessageExtensionDeserializer? gameDeserializer)
    {
        // Replaces whatever serializer the caller's channel had, so that it reads and writes the
        // backend's envelopes.
        tcpChannel.Serializer = CreateProtoMessageSerializer();
        return new DravikComm(tcpChannel, new DravikMessageHandler(gameDeserializer));
    }

    public static DravikComm CreateDravikComm(IChannel channel, IProtoMessageHandler<Envelope> protoMessageHandler) =>
        new(channel, protoMessageHandler);

    /// <summary>Returns at once; the callbacks tell how the opening goes.</summary>
    public static DravikComm CreateDravikComAndConnectToServer(
        string endpoint,
        Action<bool> onChannelOpen,
        Action<ChannelState>? onChannelChanged,
        IGameSpecificMessageExtensionDeserializer? gameDeserializer)
    {
        var comm = CreateDravikComm(endpoint, gameDeserializer, DefaultReadTimeoutForChannel);
        // The connection is returned whether or not the channel is open yet, so a caller should
        // wait for onChannelOpen before creating a session.
        comm.OpenChannel(onChannelOpen, onChannelChanged);
        return comm;
    }

    public static DravikComm CreateDravikCommWithBrevaneRelay(
        string endpoint,
        IGameSpecificMessageExtensionDeserializer? gameDeserializer,
        IGameSpecificMessageExtensionDeserializer? lobbyDeserializer,
        int readStreamTimeoutInMilliseconds)
    {
        var comm = CreateDravikComm(endpoint, gameDeserializer, readStreamTimeoutInMilliseconds);
        // The relay mode writes UseSignedUserProperties; passing the present value back leaves
        // that setting as it was.
        comm.ActivateBrevaneRelayMode(lobbyDeserializer, comm.CommSettings.UseSignedUserProperties);
        return comm;
    }

    /// <summary>
    /// Uri.Fragment includes the leading "#", which the pattern strips: "#ab12" gives "ab12", while
    /// a lone "#" or no fragment gives null.
    /// </summary>
    public static TcpChannel CreateTcpChannel(Uri uri, int readStreamTimeoutInMilliseconds, bool useSsl) =>
        new(uri.Host, uri.Port, CreateProtoMessageSerializer(), useSsl, readStreamTimeoutInMilliseconds)
        {
            TrustedFingerprint = uri.Fragment is ['#', .. { Length: > 0 } fingerprint] ? fingerprint : null,
        };

    public static DravikMessageSerializer CreateProtoMessageSerializer() =>
        new(Envelope.Parser, FromServer.Parser, PacketHeaderType.FourBytesBigEndian);
}
