using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace LocalServer.Accounts;

/// <summary>What a client shows instead of a password: the account's id and a secret, of which the server keeps only the hash.</summary>
internal static class AccountToken
{
    public static (string Token, byte[] Hash) Create(string accountId)
    {
        var secret = Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));
        return ($"{accountId}.{secret}", HashOf(secret));
    }

    public static bool TryRead(string token, out string accountId, out byte[] hash)
    {
        var parts = token.Split('.');
        (accountId, hash) = parts.Length == 2 ? (parts[0], HashOf(parts[1])) : ("", []);
        return parts.Length == 2;
    }

    private static byte[] HashOf(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));
}
