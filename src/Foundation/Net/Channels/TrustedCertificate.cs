using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Foundation.Net;

public static class TrustedCertificate
{
    /// <summary>With a fingerprint that certificate and no other is valid, without one whatever the system trusts.</summary>
    public static bool IsValid(X509Certificate? certificate, SslPolicyErrors errors, string? fingerprint) =>
        fingerprint is null
            ? errors == SslPolicyErrors.None
            : string.Equals(certificate?.GetCertHashString(HashAlgorithmName.SHA256), fingerprint, StringComparison.OrdinalIgnoreCase);
}
