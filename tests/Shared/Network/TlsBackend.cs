/*
 * Accepts clients on a loopback port and speaks TLS with a certificate that it makes for itself.
 * The constructor starts the Accept loop, which gives each client its own Serve task; this one
 * decodes a message, keeps it in Received, and writes back what Answer returns. Dispose ends the
 * loop by stopping the listener, and the tasks by closing their clients.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Dravik.UserProto;
using Engine;
using Protocols;

namespace Shared;

/// <summary>The smallest backend behind a real socket with TLS. It keeps what it receives, and sends what the test says.</summary>
public sealed class TlsBackend : IDisposable
{
    private static readonly DravikServerSerializer Serializer =
        new(Envelope.Parser, FromClient.Parser, enableCompression: true, PacketHeaderType.FourBytesBigEndian);

    private readonly X509Certificate2 certificate = CreateCertificate();
    /// <summary>
    /// Port 0 lets the system choose a free one; Port can tell it because the constructor has
    /// started the listener.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly List<TcpClient> clients = [];

    /// <summary>
    /// Without the handshake a client can connect, but its TLS greeting stays unanswered until one
    /// side closes.
    /// </summary>
    public TlsBackend(bool withHandshake = true)
    {
        listener.Start();
        Accept(withHandshake).Forget();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public string Fingerprint => certificate.GetCertHashString(HashAlgorithmName.SHA256);

    /// <summary>
    /// Serve tasks add to it under a lock on the list itself; whoever reads it while clients are
    /// connected needs the same lock.
    /// </summary>
    public List<FromClient> Received { get; } = [];

    /// <summary>What a message of the client is answered with.</summary>
    public Func<FromClient, FromServer?>? Answer { get; set; }

    /// <summary>
    /// The clients stay in the list; closing them again in Dispose has no further effect.
    /// </summary>
    public void CloseClients()
    {
        lock (clients)
            clients.ForEach(client => client.Close());
    }

    public void Dispose()
    {
        listener.Stop();
        CloseClients();
        certificate.Dispose();
    }

    private async Task Accept(bool withHandshake)
    {
        try
        {
            while (true)
            {
                var client = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
                lock (clients)
                    clients.Add(client);
                // Not awaited, so that the next client is accepted while this one is served.
                if (withHandshake)
                    Serve(client).Forget();
            }
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            // The test has ended.
        }
    }

    private async Task Serve(TcpClient client)
    {
        try
        {
            await using var stream = new SslStream(client.GetStream());
            await stream.AuthenticateAsServerAsync(certificate).ConfigureAwait(false);
            while (await Serializer.ReadObjectAsync(stream, default).ConfigureAwait(false) is { } envelope)
            {
                var message = (FromClient)envelope.FromClientMsg!;
                lock (Received)
                    Received.Add(message);
                // Without Answer, or when it returns null, the message is kept but gets no reply.
                if (Answer?.Invoke(message) is not { } answer)
                    continue;
                // The client finds the reply to its request by this id; Answer needn't set it.
                answer.ClientContextId = message.ContextId;
                await stream.WriteAsync(Serializer.WriteObject(new Envelope { FromServerMsg = answer })).ConfigureAwait(false);
            }
        }
        catch (Exception failure) when (failure is IOException or ObjectDisposedException or System.Security.Authentication.AuthenticationException)
        {
            // The client has gone.
        }
    }

    private static X509Certificate2 CreateCertificate()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256);
        // Valid from 1970 to 2170, so the certificate doesn't expire during a test.
        return request.CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(200));
    }
}
