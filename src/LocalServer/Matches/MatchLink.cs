using System.Net.Sockets;
using LocalServer.Connections;
using Zelmora.Gameplay.UserProto;

namespace LocalServer.Matches;

/// <summary>A client's connection to the match that it plays.</summary>
internal sealed class MatchLink(TcpClient client, RateLimit rate, TimeProvider clock) : IDisposable
{
    private static readonly TimeSpan SendingTime = TimeSpan.FromSeconds(5);
    private static readonly MatchSerializer Serializer = new() { MaxFrameLength = 64 * 1024 };

    private readonly NetworkStream stream = client.GetStream();
    private readonly Lock sending = new();
    private ITimer? pings;
    private Task lastSent = Task.CompletedTask;

    /// <summary>Null when the client has gone.</summary>
    public async Task<FromClient?> ReadAsync(CancellationToken cancellation = default)
    {
        var message = await Serializer.ReadAsync(stream, cancellation);
        await rate.WaitAsync(cancellation);
        return message;
    }

    /// <summary>
    /// Messages go out in their order; nobody needs to wait for that. A client that has gone or takes them too late is cut off; who reads from it
    /// hears of that.
    /// </summary>
    public Task SendAsync(FromServer message)
    {
        lock (sending) return lastSent = SendAsync(message, lastSent);
    }

    /// <summary>By them the client knows that the line is alive, also while there is nothing to say.</summary>
    public void StartPings(TimeSpan period)
    {
        Ping();
        pings = clock.CreateTimer(_ => Ping(), null, period, period);

        void Ping() => SendAsync(new FromServer { Ping = new() });
    }

    private async Task SendAsync(FromServer message, Task former)
    {
        using var time = new CancellationTokenSource(SendingTime, clock);
        try
        {
            await former;
            await stream.WriteAsync(Serializer.WriteObject(new Envelope { MsgFromServer = message }), time.Token);
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or OperationCanceledException)
        {
            client.Dispose();
        }
    }

    public void Dispose()
    {
        pings?.Dispose();
        client.Dispose();
    }
}
