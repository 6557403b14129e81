using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace LocalServer;

/// <summary>The server's own certificate, made at its first start. Clients trust it by its fingerprint.</summary>
internal static class ServerCertificate
{
    private const string FileName = "server.pfx";

    public static X509Certificate2 LoadOrCreate(string folder)
    {
        var file = Path.Combine(folder, FileName);
        if (File.Exists(file))
        {
            try
            {
                return X509CertificateLoader.LoadPkcs12FromFile(file, null);
            }
            catch (CryptographicException e)
            {
                throw new InvalidDataException($"{FileName} in the server's data folder is damaged. Delete it: a new one is made, and clients need its new fingerprint.", e);
            }
        }
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName("localhost");
        names.AddDnsName("*." + GameServer.AnalyticsDomain);
        names.AddIpAddress(IPAddress.Loopback);
        request.CertificateExtensions.Add(names.Build());
        // Its readers compare it with their own machines' time.
        var now = TimeProvider.System.GetUtcNow();
        using var made = request.CreateSelfSigned(now.AddDays(-1), now.AddYears(20));
        PrivateFile.Write(file, made.Export(X509ContentType.Pfx));
        return LoadOrCreate(folder);
    }
}
