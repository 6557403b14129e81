/*
 * Connects to the server over TLS, wraps each request in an envelope and matches the answers to
 * the requests by a context id. LogInAsync builds on ConnectAsync and keeps the session that the
 * server grants. Messages that answer something else are queued by AskAsync and handed out later
 * by NextPushAsync. Nothing here is locked, so one call must end before the next one reads.
 */
using System.Buffers.Binary;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using Dravik.CommonProto;
using Dravik.UserProto;
using Google.Protobuf;
using Protocols;
using Zelmora.Dravik.UserProto;

namespace LocalServer.Tests;

/// <summary>Speaks the protocol itself, one message at a time.</summary>
public sealed class TestClient : IDisposable
{
    /// <summary>
    /// Holds for one call of ReadAsync as a whole: pings that arrive meanwhile do not extend it.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);
    private static readonly DravikMessageSerializer Serializer = new(Envelope.Parser, FromServer.Parser, PacketHeaderType.FourBytesBigEndian);

    private readonly TcpClient tcp = new();
    private readonly Queue<FromServer> pushes = [];
    private ulong lastId;

    public SslStream Stream { get; private set; } = null!;

    public CreateSessionResponse Session { get; private set; } = null!;

    public static async Task<TestClient> ConnectAsync(string invitation)
    {
        var (address, fingerprint) = (invitation.Split('#')[0].Split(':'), invitation.Split('#')[1]);
        var client = new TestClient();
        await client.tcp.ConnectAsync(address[0], int.Parse(address[1]));
        // The fingerprint takes the place of the usual check of the certificate chain.
        // GetCertHashString gives upper-case hex and the comparison is exact, so the invitation
        // must be in upper case too.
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
        // Ids count up from 1 in each client; the first goes out as the bytes 01 00 00 00 00 00 00
        // 00.
        BinaryPrimitives.WriteUInt64LittleEndian(id, ++lastId);
        request.ContextId = ByteString.CopyFrom(id);
        await SendAsync(request);
        while (true)
        {
            var message = await ReadAsync();
            if (message.ClientContextId == request.ContextId) return message;
            pushes.Enqueue(message);
        }
    }

    public async Task<FromServerExtension> AskAsync(FromClientExtension request) => FromServerExtension.Parser.ParseFrom(
        (await AskAsync(new FromClient { GameSpecific = new() { GameOpaqueData = request.ToByteString() } })).GameSpecific.GameOpaqueData);

    /// <summary>
    /// Queued messages come first, so pushes are handed out in the order of their arrival.
    /// </summary>
    public async Task<FromServer> NextPushAsync() => pushes.Count > 0 ? pushes.Dequeue() : await ReadAsync();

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
            // A null means that the stream has ended; the exception keeps callers from waiting for
            // an answer that cannot come.
            var envelope = await Serializer.ReadObjectAsync(Stream, time.Token) ?? throw new EndOfStreamException("The server has closed the connection.");
            var message = (FromServer)envelope.FromServerMsg!;
            if (message.ContentCase != FromServer.ContentOneofCase.Ping) return message;
        }
    }
}
