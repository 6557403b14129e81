using Foundation.Net;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>The connection to the server of one match. The lobby gave its address; it is plain TCP, and may be silent for long, unless the server sends pings.</summary>
public sealed class ZelmoraGameServerComm(string host, int port) : ProtoNetworkComm<Envelope>(
    new TcpChannel(host, port, new ZelmoraMessageSerializer(), useSsl: false, readStreamTimeoutInMilliseconds: 0), new ZelmoraGameServerMessageHandler());
