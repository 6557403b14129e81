using System.Net;
using System.Net.Sockets;
using System.Security.Authentication;
using Google.Protobuf;

namespace LocalServer.Connections;

/// <summary>Takes in connections and serves each until it goes.</summary>
internal sealed class Listener(ServerSettings settings, int port, Func<TcpClient, RateLimit, Task> serve) : IAsyncDisposable
{
    /// <summary>The system would keep megabytes for a client that reads nothing.</summary>
    private const int SendBufferSize = 64 * 1024;

    private readonly TcpListener listener = new(settings.Address, port);
    private readonly Background connections = new();
    private readonly Visitors visitors = new(settings.Clock, settings.MostOfOneAddress, settings.MostOfOneAddress);
    private Task accepting = Task.CompletedTask;

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Start()
    {
        listener.Start();
        accepting = AcceptAsync();
    }

    public async ValueTask DisposeAsync()
    {
        listener.Stop();
        await accepting;
        await connections.DisposeAsync();
    }

    private async Task AcceptAsync()
    {
        while (true)
        {
            try
            {
                var client = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
                // Before it waits for its turn: of thousands that come at once, all would hold a file until then.
                if (OpenFiles.HaveRoomFor(client.Client)) connections.Run(ending => ServeAsync(client, ending));
                else client.Dispose();
            }
            // It may also have ended just before.
            catch (Exception e) when (e is InvalidOperationException
                or SocketException { SocketErrorCode: SocketError.OperationAborted or SocketError.Interrupted or SocketError.InvalidArgument })
            {
                return;
            }
            catch (SocketException)
            {
                // That client has gone again.
            }
        }
    }

    private async Task ServeAsync(TcpClient client, CancellationToken ending)
    {
        using var closing = ending.Register(client.Dispose);
        using var open = client;
        try
        {
            client.NoDelay = true;
            client.SendBufferSize = SendBufferSize;
            await visitors.ServeAsync(((IPEndPoint)client.Client.RemoteEndPoint!).Address, rate => serve(client, rate));
        }
        catch (Exception e) when (ending.IsCancellationRequested
            || e is IOException or SocketException or ObjectDisposedException or OperationCanceledException or AuthenticationException)
        {
            // It has gone, speaks something else, or was cut off while it came in.
        }
        catch (Exception e) when (e is InvalidDataException or InvalidProtocolBufferException)
        {
            // On the internet all kinds of programs knock at a port: that is no fault.
            if (!settings.IsOpen) ServerLog.Write($"A client was sent away: {e.Message}");
        }
    }
}
