using System.Net;
using System.Net.Sockets;
using Engine;

namespace Shared;

/// <summary>Stands between a client and a server and treats the stream as bad networks do. Faults can begin at any time.</summary>
public sealed class FaultyProxy : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly List<TcpClient> sockets = [];

    /// <param name="target">The server's port.</param>
    public FaultyProxy(int target)
    {
        Target = target;
        listener.Start();
        Accept().Forget();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>A server that comes back may have another port.</summary>
    public volatile int Target;

    /// <summary>Every piece of the stream waits for so long.</summary>
    public volatile int DelayInMilliseconds;

    /// <summary>No piece is longer than that.</summary>
    public volatile int PieceLength = 64 * 1024;

    /// <summary>Nothing gets through, and nobody is told.</summary>
    public volatile bool IsFrozen;

    /// <summary>One bit of every piece is wrong.</summary>
    public volatile bool IsCorrupting;

    public void Cut()
    {
        lock (sockets)
        {
            sockets.ForEach(socket => socket.Close());
            sockets.Clear();
        }
    }

    public void Heal() => (DelayInMilliseconds, PieceLength, IsFrozen, IsCorrupting) = (0, 64 * 1024, false, false);

    public void Dispose()
    {
        listener.Stop();
        Cut();
    }

    private async Task Accept()
    {
        try
        {
            while (true)
            {
                var client = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
                var server = new TcpClient { NoDelay = true };
                client.NoDelay = true;
                lock (sockets)
                    sockets.AddRange([client, server]);
                Task.Run(() => Connect(client, server)).Forget();
            }
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            // The test has ended.
        }
    }

    private async Task Connect(TcpClient client, TcpClient server)
    {
        try
        {
            await server.ConnectAsync(IPAddress.Loopback, Target);
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            // The server is down for now, or the line has been cut.
            client.Close();
            return;
        }
        await Task.WhenAll(Pass(client, server), Pass(server, client));
    }

    private async Task Pass(TcpClient from, TcpClient to)
    {
        var buffer = new byte[64 * 1024];
        try
        {
            var (input, output) = (from.GetStream(), to.GetStream());
            int length;
            while ((length = await input.ReadAsync(buffer.AsMemory(0, PieceLength))) > 0)
            {
                if (DelayInMilliseconds > 0)
                    await Task.Delay(DelayInMilliseconds);
                if (IsCorrupting)
                    buffer[length / 2] ^= 1;
                if (!IsFrozen)
                    await output.WriteAsync(buffer.AsMemory(0, length));
            }
        }
        catch (Exception failure) when (failure is IOException or ObjectDisposedException or InvalidOperationException)
        {
            // One end has gone: the other one is told below.
        }
        from.Close();
        to.Close();
    }
}
