/*
 * Runs a small TLS server on the loopback address, against which the cost of a client can be
 * measured. The constructor makes a certificate and starts the accepting thread, which gives each
 * connection a thread of its own. Serve then reads one request after another and answers it before
 * it reads the next. Dispose stops the listener, while connections already open last until their
 * stream ends or fails.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Dravik.UserProto;
using Protocols;

namespace Bench.Net;

/// <summary>Answers every request at once, over TLS on this machine. One thread a connection, to cost as little as possible.</summary>
internal sealed class EchoServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one; the Port property tells which.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly X509Certificate2 certificate;

    public EchoServer()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        certificate = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(200));
        listener.Start();
        Start(Accept);
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>
    /// The certificate is signed by itself, so its SHA-256 hash goes along behind the # to tell it
    /// by.
    /// </summary>
    public string Address => $"tls://localhost:{Port}#{certificate.GetCertHashString(HashAlgorithmName.SHA256)}";

    public SslStream Connect()
    {
        // The callback accepts the certificate as it comes, since a self-signed one does not pass
        // the default check. Disposing the returned stream, which is up to the caller, closes the
        // connection as well.
        var stream = new SslStream(new TcpClient("localhost", Port) { NoDelay = true }.GetStream(), false, (_, _, _, _) => true);
        stream.AuthenticateAsClient("localhost");
        return stream;
    }

    public void Dispose()
    {
        listener.Stop();
        certificate.Dispose();
    }

    /// <summary>
    /// Background threads do not keep the process alive. The three kinds of exception below end a
    /// thread quietly; any other is unhandled.
    /// </summary>
    private static void Start(Action work) => new Thread(() =>
    {
        try
        {
            work();
        }
        catch (Exception failure) when (failure is IOException or SocketException or ObjectDisposedException)
        {
            // The benchmark has ended.
        }
    }) { IsBackground = true }.Start();

    private void Accept()
    {
        while (true)
        {
            var client = listener.AcceptTcpClient();
            client.NoDelay = true;
            Start(() => Serve(client));
        }
    }

    private void Serve(TcpClient client)
    {
        using var stream = new SslStream(client.GetStream());
        stream.AuthenticateAsServer(certificate);
        var serializer = new DravikServerSerializer(Envelope.Parser, FromClient.Parser, enableCompression: true, PacketHeaderType.FourBytesBigEndian);
        while (serializer.ReadObject(stream) is Envelope { FromClientMsg: FromClient request })
        {
            // Whatever is not a CreateSessionRequest is read as a GetUserProfileRequest, so
            // clients may send only these two.
            var answer = request.ContentCase == FromClient.ContentOneofCase.CreateSessionRequest
                ? new FromServer { CreateSessionResponse = new() }
                : new FromServer { GetUserProfileResponse = new() { Success = new() { Id = request.GetUserProfileRequest.UserId } } };
            // The client finds the request that belongs to an answer by this id.
            answer.ClientContextId = request.ContextId;
            serializer.WriteObject(new Envelope { FromServerMsg = answer }, stream);
        }
    }
}
