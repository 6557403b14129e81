using System.Net.Sockets;
using LocalServer.Connections;
using Zelmora.Gameplay.UserProto;

namespace LocalServer.Matches;

/// <summary>A client's connection to the match that it plays.</summary>
internal sealed class MatchLink(TcpClient client, TimeProvider clock) : IDisposable
{
    private const int MessagesPerSecond = 100;

    private static readonly TimeSpan SendingTime = TimeSpan.FromSeconds(5);
    private static readonly MatchSerializer Serializer = new() { MaxFrameLength = 64 * 1024 };

    private readonly NetworkStream stream = client.GetStream();
    private readonly RateLimit rate = new(MessagesPerSecond, clock);

    /// <summary>Null when the client has gone.</summary>
    public async Task<FromClient?> ReadAsync(CancellationToken cancellation = default)
    {
        var message = await Serializer.ReadAsync(stream, cancellation);
        return rate.Take() ? message : throw new InvalidDataException($"more than {MessagesPerSecond} messages a second in a match");
    }

    /// <summary>A client that has gone or takes nothing more is cut off; who reads from it hears of that.</summary>
    public async Task SendAsync(FromServer message)
    {
        using var time = new CancellationTokenSource(SendingTime, clock);
        try
        {
            await stream.WriteAsync(Serializer.WriteObject(new Envelope { MsgFromServer = message }), time.Token);
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or OperationCanceledException)
        {
            client.Dispose();
        }
    }

    public void Dispose() => client.Dispose();
}
