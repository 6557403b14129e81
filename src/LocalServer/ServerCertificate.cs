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
            // One that may not be read says so here.
            var content = File.ReadAllBytes(file);
            try
            {
                return X509CertificateLoader.LoadPkcs12(content, null);
            }
            catch (CryptographicException)
            {
                File.Move(file, file + ".damaged", overwrite: true);
                ServerLog.Write($"{file} is damaged and was put aside. A new one takes its place: visitors need a new invitation.");
            }
        }
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName("localhost");
        names.AddDnsName("*." + GameServer.AnalyticsDomain);
        names.AddIpAddress(IPAddress.Loopback);
        request.CertificateExtensions.Add(names.Build());
        // The clock may be wrong at the first start and right later.
        using var made = request.CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(200));
        PrivateFile.Write(file, made.Export(X509ContentType.Pfx));
        return LoadOrCreate(folder);
    }
}
