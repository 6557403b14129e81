using System.Net.Security;
using System.Net.Sockets;

namespace Foundation.Net;

/// <summary>The socket of one connection of a <see cref="TcpChannel"/>, and the stream over it.</summary>
internal sealed class TcpConnection : IDisposable
{
    private const int WriteTimeoutInMilliseconds = 10_000;
    private const int WaitForDataInMicroseconds = 1_000;
    private const int Polls = 5;

    private readonly Socket socket;

    public TcpConnection()
    {
        Client = CreateClient();
        socket = Client.Client;
    }

    public TcpClient Client { get; }

    /// <summary>Null until the connection can carry messages.</summary>
    public Stream? Stream { get; private set; }

    /// <summary>Blocks until the connection can carry messages.</summary>
    public void Open(TcpChannel channel)
    {
        // PERF: one asynchronous call on the socket, and from then on each read would take the long way round through the event loop.
        Client.Connect(channel.Hostname, channel.Port);
        Stream stream = Client.GetStream();
        stream.WriteTimeout = WriteTimeoutInMilliseconds;
        if (channel.ReadStreamTimeoutInMilliseconds >= 1)
            stream.ReadTimeout = channel.ReadStreamTimeoutInMilliseconds;
        Stream = channel.UseSsl ? Secure(stream, channel) : stream;
    }

    /// <summary>False when the other end has closed.</summary>
    public bool HasPeer(bool waitForData = false)
    {
        if (!Client.Connected)
            return false;
        try
        {
            // A closed socket stays readable and empty. A live one may look so for a moment, while another thread takes what has arrived.
            for (var i = 0; i < Polls; i++)
            {
                var isReadable = socket.Poll(waitForData ? WaitForDataInMicroseconds : 0, SelectMode.SelectRead);
                if (!isReadable || socket.Available > 0)
                    return true;
                Thread.Sleep(i);
            }
            return false;
        }
        catch (Exception failure) when (failure is ObjectDisposedException or SocketException)
        {
            return false;
        }
    }

    public static bool IsClosedLocally(Exception failure) =>
        failure is ObjectDisposedException
        || (failure as SocketException ?? failure.InnerException as SocketException) is
            { SocketErrorCode: SocketError.Interrupted or SocketError.OperationAborted }
        || failure.InnerException is ObjectDisposedException;

    public void Dispose()
    {
        Client.Dispose();
        Stream?.Dispose();
    }

    private static TcpClient CreateClient()
    {
        var client = Socket.OSSupportsIPv6 ? new TcpClient(AddressFamily.InterNetworkV6) : new TcpClient(AddressFamily.InterNetwork);
        if (Socket.OSSupportsIPv6)
            client.Client.DualMode = true;
        client.NoDelay = true;
        return client;
    }

    private static SslStream Secure(Stream stream, TcpChannel channel)
    {
        var secure = new SslStream(stream, leaveInnerStreamOpen: false, (_, certificate, _, errors) =>
        {
            var isValid = TrustedCertificate.IsValid(certificate, errors, channel.TrustedFingerprint);
            channel.IsPeerForeign = !isValid && channel.TrustedFingerprint is not null;
            return isValid;
        });
        try
        {
            secure.AuthenticateAsClient(channel.Hostname);
            return secure;
        }
        catch
        {
            secure.Dispose();
            throw;
        }
    }
}
