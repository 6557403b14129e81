using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using Dravik.CommonProto;
using Dravik.UserProto;
using Protocols;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace LocalServer.Connections;

/// <summary>One client. Its messages are handled one after another, in their order.</summary>
internal sealed class ClientConnection(TcpClient client, RateLimit rate, ServerSettings settings, Func<ClientConnection, FromClient, FromServer?> handle) : IDisposable
{
    /// <summary>Also when unpacked. Clients send less than 1 KB.</summary>
    private const int LargestMessage = 16 * 1024;

    // Far beyond what a client sends, whose pauses can last 100 minutes.
    private static readonly TimeSpan LongestSilence = TimeSpan.FromMinutes(110);

    /// <summary>Who takes nothing for so long is cut off.</summary>
    private static readonly TimeSpan SendingTime = TimeSpan.FromSeconds(5);

    private static readonly DravikServerSerializer Serializer =
        new(Envelope.Parser, FromClient.Parser, enableCompression: true, PacketHeaderType.FourBytesBigEndian)
        {
            MaxFrameLength = LargestMessage,
            MaxPayloadLength = LargestMessage,
        };

    private readonly IPAddress localAddress = ((IPEndPoint)client.Client.LocalEndPoint!).Address;
    private readonly SemaphoreSlim sending = new(1);
    private readonly CancellationTokenSource ended = new();
    private SslStream? stream;
    private uint lastPing;

    /// <summary>The clock's time stamp of the last message.</summary>
    private long lastHeard;

    /// <summary>Where this client comes from.</summary>
    public IPAddress RemoteAddress { get; } = ((IPEndPoint)client.Client.RemoteEndPoint!).Address;

    /// <summary>Where this client finds the server.</summary>
    public string ServerAddress => field ??= settings.PublicAddress is { } address && !OwnNetworks.Hold(RemoteAddress)
        ? address
        : localAddress.ToString();

    /// <summary>Null until a session was created.</summary>
    public Session? Session { get; set; }

    /// <summary>Clients answer each ping, whatever the player does.</summary>
    public bool IsAnswering => settings.Clock.GetElapsedTime(lastHeard) < 3 * settings.PingPeriod;

    /// <summary>After this answer the connection ends.</summary>
    public static FromServer Refusal(Reason reason) => new() { ConnectionError = new ConnectionError { Reason = reason } };

    public async Task RunAsync(X509Certificate2 certificate)
    {
        stream = new SslStream(client.GetStream());
        using var patience = new CancellationTokenSource(settings.LoginTime, settings.Clock);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(patience.Token, ended.Token);
        await stream.AuthenticateAsServerAsync(new SslServerAuthenticationOptions { ServerCertificate = certificate }, either.Token);

        var pinging = PingAsync();
        try
        {
            while (await ReadAsync(patience, either.Token) is { } message)
            {
                await rate.WaitAsync(either.Token);
                if (handle(this, message) is not { } answer) continue;
                answer.ClientContextId = message.ContextId;
                await SendAsync(answer);
                if (answer.ContentCase == FromServer.ContentOneofCase.ConnectionError) return;
            }
        }
        catch (OperationCanceledException) when (patience.IsCancellationRequested && !ended.IsCancellationRequested)
        {
            await SendAsync(Refusal(Session is null ? Reason.SessionCreationTimeout : Reason.PingTimeout));
        }
        finally
        {
            ended.Cancel();
            await pinging;
        }
    }

    /// <summary>Tells the client why it has to go, and lets it go.</summary>
    public async Task RefuseAsync(Reason reason)
    {
        await PushAsync(Refusal(reason));
        Dispose();
    }

    /// <summary>Tells the client what it did not ask for.</summary>
    public async Task PushAsync(FromServer message)
    {
        try
        {
            await SendAsync(message);
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or OperationCanceledException)
        {
            // It has gone.
        }
    }

    public void Dispose()
    {
        ended.Cancel();
        client.Dispose();
    }

    private async Task<FromClient?> ReadAsync(CancellationTokenSource patience, CancellationToken cancellation)
    {
        // Until the session stands the login's own time runs on.
        if (Session is not null) patience.CancelAfter(LongestSilence);
        if (await Serializer.ReadObjectAsync(stream!, cancellation) is not { } envelope) return null;
        lastHeard = settings.Clock.GetTimestamp();
        return (FromClient?)envelope.FromClientMsg;
    }

    private async Task SendAsync(FromServer message)
    {
        var frame = Serializer.WriteObject(new Envelope { FromServerMsg = message });
        using var time = new CancellationTokenSource(SendingTime, settings.Clock);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(time.Token, ended.Token);
        await sending.WaitAsync(ended.Token);
        try
        {
            await stream!.WriteAsync(frame, either.Token);
        }
        catch (OperationCanceledException)
        {
            // Half a message may have gone out: nothing can follow it.
            ended.Cancel();
            throw;
        }
        finally
        {
            sending.Release();
        }
    }

    // Clients give up a link on which nothing arrives for 20 seconds.
    private async Task PingAsync()
    {
        using var timer = new PeriodicTimer(settings.PingPeriod, settings.Clock);
        try
        {
            do await SendAsync(new FromServer { Ping = new Ping { Id = ++lastPing } });
            while (await timer.WaitForNextTickAsync(ended.Token));
        }
        catch (Exception e) when (e is OperationCanceledException or IOException or ObjectDisposedException)
        {
            // The reading side ends the connection.
            client.Dispose();
        }
    }
}
