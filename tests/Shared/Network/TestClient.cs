/*
 * Talks to the server over TLS: ConnectAsync opens the stream, and LogInAsync also creates the
 * session. AskAsync gives a request a fresh context id and reads until a message bears the same
 * id; whatever else arrives goes to a queue, which NextPushAsync empties before it reads the
 * stream. Lobby and game messages travel as bytes inside the outer message and are unpacked layer
 * by layer. The stream, the queue and the id have no lock, so each call must be awaited before the
 * next.
 */
using System.Buffers.Binary;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer;
using Protocols;
using Zelmora.Brevane.UserProto;
using Zelmora.Dravik.UserProto;
using FromClient = Dravik.UserProto.FromClient;
using FromServer = Dravik.UserProto.FromServer;
using Lobby = Brevane.UserProto;

namespace Shared;

/// <summary>Speaks the protocol itself, one message at a time.</summary>
public sealed class TestClient : IDisposable
{
    /// <summary>
    /// Limits each call of ReadAsync. AskAsync therefore gets a new 60 seconds with every push that
    /// comes before its answer.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);
    private static readonly DravikMessageSerializer Serializer = new(Envelope.Parser, FromServer.Parser, PacketHeaderType.FourBytesBigEndian);

    private readonly TcpClient tcp = new() { ReceiveBufferSize = 16 * 1024 };
    private readonly Queue<FromServer> pushes = [];
    private ulong lastId;

    public SslStream Stream { get; private set; } = null!;

    /// <summary>
    /// Set by LogInAsync alone; after a mere ConnectAsync it is null, and MatchTicket can't be
    /// read.
    /// </summary>
    public CreateSessionResponse Session { get; private set; } = null!;

    /// <summary>Opens the room to which the player was invited.</summary>
    public SignedUserProperties MatchTicket => Session.SignedUserPropertiesList.Single(ticket => ticket.Service == "gameplay");

    public static async Task<TestClient> ConnectAsync(string invitation)
    {
        // An invitation has the form host:port#fingerprint: "host:4000#AB12" gives "host", "4000"
        // and "AB12".
        var (address, fingerprint) = (invitation.Split('#')[0].Split(':'), invitation.Split('#')[1]);
        var client = new TestClient();
        await client.tcp.ConnectAsync(address[0], int.Parse(address[1]));
        // The fingerprint alone decides; errors of chain or name, as a self-signed certificate
        // causes them, are not looked at. GetCertHashString writes upper-case hex and the
        // comparison minds the case, so the invitation must be written likewise.
        client.Stream = new SslStream(client.tcp.GetStream(), false, (_, certificate, _, _) => certificate!.GetCertHashString(HashAlgorithmName.SHA256) == fingerprint);
        await client.Stream.AuthenticateAsClientAsync("localhost");
        return client;
    }

    public static async Task<TestClient> LogInAsync(string invitation, string token = "")
    {
        var client = await ConnectAsync(invitation);
        var answer = await client.AskAsync(new FromClient { CreateSessionRequest = new() { AccountCredentials = new() { UserStore = new() { AuthToken = token } } } });
        client.Session = answer.CreateSessionResponse;
        return client;
    }

    public Task SendAsync(FromClient message) => Stream.WriteAsync(Serializer.WriteObject(new Envelope { FromClientMsg = message })).AsTask();

    /// <summary>What arrives meanwhile without being asked for waits for <see cref="NextPushAsync"/>.</summary>
    public async Task<FromServer> AskAsync(FromClient request)
    {
        var id = new byte[8];
        // The first id is 1, sent as 01 and seven zero bytes. The ids are only compared as bytes,
        // so it matters that they differ, not how they are ordered.
        BinaryPrimitives.WriteUInt64LittleEndian(id, ++lastId);
        request.ContextId = ByteString.CopyFrom(id);
        await SendAsync(request);
        while (true)
        {
            var message = await ReadAsync();
            // ByteString compares contents. A push without a context id can't match, since the
            // request's id has eight bytes.
            if (message.ClientContextId == request.ContextId) return message;
            pushes.Enqueue(message);
        }
    }

    public async Task<FromServerExtension> AskAsync(FromClientExtension request) => FromServerExtension.Parser.ParseFrom(
        (await AskAsync(new FromClient { GameSpecific = new() { GameOpaqueData = request.ToByteString() } })).GameSpecific.GameOpaqueData);

    /// <summary>
    /// Queued messages came earlier than anything still in the stream, so taking them first keeps
    /// the order of arrival.
    /// </summary>
    public async Task<FromServer> NextPushAsync() => pushes.Count > 0 ? pushes.Dequeue() : await ReadAsync();

    /// <summary>Looks for an opponent.</summary>
    public async Task SearchAsync(bool isBotTier)
    {
        var group = new MatchmakingTier { TierId = "tier_01", IsBotTier = isBotTier }.ToByteString();
        var request = new Lobby.FromClient { EnterLobbyRequest = new() { Matchmaking = new() { Group = group } } };
        var answer = await AskAsync(new FromClient { BrevaneMsg = request.ToByteString() });
        // Protobuf reads an unset number as 0, so 0 means that no member id was given.
        Assert.NotEqual(0u, Lobby.FromServer.Parser.ParseFrom(answer.BrevaneMsg).EnterLobbyResponse.YourMemberId);
    }

    /// <returns>The id of who was found.</returns>
    public async Task<string> NextOpponentAsync()
    {
        // Takes the next push whatever it is: the caller must ask in the order in which the server
        // sends.
        var update = Lobby.FromServer.Parser.ParseFrom((await NextPushAsync()).BrevaneMsg).LobbyUpdate;
        return MemberInfo.Parser.ParseFrom(update.NewMember.Info).UserId;
    }

    /// <returns>Where the match is.</returns>
    public async Task<Lobby.GameplayMatchInfo> NextInvitationAsync()
    {
        // Three layers: the lobby message holds the game's own message as bytes, and its
        // LobbyingFinished bytes hold a lobby message again, which names the match.
        var message = Lobby.FromServer.Parser.ParseFrom((await NextPushAsync()).BrevaneMsg).GameSpecific;
        var invitation = Zelmora.Brevane.UserProto.FromServer.Parser.ParseFrom(message.GameOpaqueData).PlayMultiplayer;
        return Lobby.FromServer.Parser.ParseFrom(invitation.LobbyingFinished).LobbyingFinished.JoinGameplay;
    }

    public void Dispose()
    {
        Stream.Dispose();
        tcp.Dispose();
    }

    private async Task<FromServer> ReadAsync()
    {
        using var time = new CancellationTokenSource(Patience);
        while (true)
        {
            // Null means that the stream has ended; without the exception a caller would wait for
            // an answer that can't come.
            var envelope = await Serializer.ReadObjectAsync(Stream, time.Token) ?? throw new EndOfStreamException("The server has closed the connection.");
            var message = (FromServer)envelope.FromServerMsg!;
            if (message.ContentCase != FromServer.ContentOneofCase.Ping) return message;
        }
    }
}
