/*
 * Runs three clients against a BytesChannel: BrevaneComm, OrvaneComm and the version check built
 * on it. Each test opens the channel first, starts a request, reads what went out from
 * channel.Sent, hands an answer to channel.Receive and then turns the game loop until the client
 * has taken it in. Answer builds server frames for the first client, while Reply and Frame build
 * them for the second and ParcelIn unpacks what that one sent. Channel.Sent keeps growing within a
 * test, so the indexes depend on the order of requests.
 */
using Engine;
using Foundation.Net;
using Game.App;
using Google.Protobuf;
using Orvane.Client.VsnControlProto;
using Orvane.CommProto;
using Orvane.PackerProto;
using Orvane.RttProto;
using Orvane.User.AuthProto;
using Protocols;
using Lobby = Brevane.UserProto;
using Ticket = Dravik.UserProto.SignedUserProperties;

namespace Game.Tests.Session;

/// <summary>The connections that go past the game's backend.</summary>
public sealed class OtherConnectionTests : IDisposable
{
    /// <summary>
    /// Writes the server's side of the exchange, so its compression and header type have to match
    /// what BrevaneComm reads.
    /// </summary>
    private static readonly DravikServerSerializer LobbyServer =
        new(Lobby.Envelope.Parser, Lobby.FromClient.Parser, enableCompression: true, PacketHeaderType.FourBytesBigEndian);

    private readonly GameLoop loop = new();

    public void Dispose() => loop.Dispose();

    [Fact]
    public void TheLobbyLetsInWhoShowsTheBackendsTicket()
    {
        var channel = new BytesChannel(BrevaneComm.CreateMessageSerializer());
        using var comm = new BrevaneComm(channel, new BrevaneMessageHandler(null));
        loop.Run(comm.OpenChannelAsync());
        var ticket = new Ticket { Signature = ByteString.CopyFrom(new byte[64]) };

        var refused = comm.AuthenticateAsync(ticket);
        // Twenty hex digits are the first ten bytes. The header 00000046 says that 70 bytes
        // follow; inside lie nested fields of 68 (44), 66 (42) and 64 (40) bytes, each two bytes
        // shorter than what holds it, and the last is the signature of 64 bytes.
        Assert.Equal("00000046" + "0A441A425240", Convert.ToHexString(channel.Sent[0])[..20]);
        channel.Receive(Answer(new() { ConnectionError = new() { Reason = (Lobby.ConnectionError.Types.Reason)8 } }));
        loop.RunUntil(() => refused.IsCompleted, limit: 4);
        Assert.Equal("$Failed to Create Session: InvalidUserPropertiesSignature", refused.Exception?.InnerException?.Message);
        Assert.False(comm.IsAuthenticated);

        // Nothing is received this time, so the request has to fail by its own timeout before the
        // limit of 6 is reached.
        var silent = comm.AuthenticateAsync(ticket);
        loop.RunUntil(() => silent.IsCompleted, limit: 6);
        Assert.Equal("Timeout Triggered", silent.Exception?.InnerException?.Message);

        // A refusal and a timeout on the same connection must not keep a later attempt from
        // succeeding.
        var accepted = comm.AuthenticateAsync(ticket);
        channel.Receive(Answer(new() { CreateSessionResponse = new() }));
        loop.Run(accepted);
        Assert.True(comm.IsAuthenticated);
    }

    [Fact]
    public void ThePlatformCoreLogsInAnswersPingsAndNumbersItsRequests()
    {
        var channel = new BytesChannel(OrvaneComm.CreateProtoMessageSerializer());
        using var comm = OrvaneComm.CreateOrvaneComm(channel);
        comm.RegisterMessageHandler("orvane", new OrvaneProtoMessageHandler());
        loop.Run(comm.OpenChannelAsync());
        var log = new List<string>();
        void LogIn() => comm.CreateSession(new PrimaryLoginRequest(), _ => log.Add("in"), reason => log.Add($"{reason}"));

        LogIn();
        var request = ParcelIn(channel.Sent[0]);
        Assert.Equal(("orvane.user.auth_proto.PrimaryLoginRequest", "1"), (request.MsgType, request.ClientRequestId.ToStringUtf8()));
        // The response carries no Success, which has to reach the failure callback as
        // ServiceUnavailable.
        channel.Receive(Frame(Reply(new PrimaryLoginResponse(), "1")));
        loop.RunUntil(() => log.Count == 1, limit: 4);
        LogIn();
        // The second login has taken the number 2, so the answer must name 2 to find its callback.
        channel.Receive(Frame(Reply(new PrimaryLoginResponse { Success = new() }, "2")));
        loop.RunUntil(() => log.Count == 2, limit: 4);
        Assert.Equal(["ServiceUnavailable", "in"], log);

        // Two in one bag, and a name that means no message.
        channel.Receive(Frame(Reply(new Ping { Id = 7 }), new Parcel { MsgType = "orvane.comm_proto.Nothing" }, Reply(new Ping { Id = 8 })));
        // Four frames are two logins and two pongs. The unknown parcel stands between the pings,
        // so the pong for 8 shows that it did not stop the rest of the bag.
        loop.RunUntil(() => channel.Sent.Count == 4, limit: 4);
        Assert.Equal([7u, 8u], channel.Sent.Skip(2).Select(frame => Pong.Parser.ParseFrom(ParcelIn(frame).EncodedMsg).Id));
        // A pong answers the server and is no request of the client, so it takes no number.
        Assert.Empty(ParcelIn(channel.Sent[3]).ClientRequestId);
    }

    [Theory]
    [InlineData(CheckVersionResponseError.CvrespErrYouNeedToUpgrade, UpgradeType.Force)]
    [InlineData(CheckVersionResponseError.CvrespErrUnconfiguredPlatform, UpgradeType.UnconfiguredPlatformError)]
    public void ThePlatformCoreKnowsWhichVersionsMayPlay(CheckVersionResponseError error, UpgradeType expected)
    {
        var channel = new BytesChannel(OrvaneComm.CreateProtoMessageSerializer());
        using var comm = OrvaneComm.CreateOrvaneComm(channel);
        comm.RegisterMessageHandler("orvane", new OrvaneProtoMessageHandler());
        // No login takes place in this test, so the check has to go out without one.
        comm.IgnoreAuthentication = true;
        loop.Run(comm.OpenChannelAsync());
        var check = new OrvaneVersionValidationService(comm).CheckVersion();
        // This answer names no request, and the check still has to take it as its own.
        channel.Receive(Frame(Reply(new CheckVersionResponse { Error = error })));
        Assert.Equal(expected, loop.Run(check));
    }

    private static byte[] Answer(Lobby.FromServer message) => LobbyServer.WriteObject(new Lobby.Envelope { FromServerMsg = message });

    private static Parcel Reply(IMessage message, string request = "") =>
        new() { MsgType = message.GetFullyQualified(), EncodedMsg = message.ToByteString(), ClientRequestId = ByteString.CopyFromUtf8(request) };

    /// <summary>
    /// Packs the parcels into one uncompressed bag and puts a big-endian length of four bytes
    /// before it. The upper two are fixed at zero, so a packet must stay below 65536 bytes; one of
    /// 300 bytes starts with 0, 0, 1, 44.
    /// </summary>
    private static byte[] Frame(params Parcel[] parcels)
    {
        var packet = new Packet { Uncompressed = new Bag { Parcels = { parcels } }.ToByteString() }.ToByteArray();
        return [0, 0, (byte)(packet.Length >> 8), (byte)packet.Length, .. packet];
    }

    private static Parcel ParcelIn(byte[] frame) => (Parcel)new OrvaneMessageSerializer().ReadObject(frame)!;
}
