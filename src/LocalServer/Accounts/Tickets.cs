using System.Security.Cryptography;
using System.Text;
using Dravik.UserProto;
using Google.Protobuf;

namespace LocalServer.Accounts;

/// <summary>Signs what clients carry from one service to another, so that these know whom they serve.</summary>
internal sealed class Tickets
{
    /// <summary>The services that want one.</summary>
    public const string Lobby = "brevane", Gameplay = "gameplay", Privacy = "privacy";

    // Tickets end with the server: each start has a key of its own.
    private readonly byte[] key = RandomNumberGenerator.GetBytes(32);

    public SignedUserProperties Sign(string service, string accountId) => new()
    {
        Service = service,
        GameOpaqueData = ByteString.CopyFromUtf8(accountId),
        Signature = ByteString.CopyFrom(SignatureOf(service, accountId)),
    };

    /// <summary>The account that a ticket of the service was made for; null for a forged one.</summary>
    public string? Verify(string service, ByteString properties, ByteString signature)
    {
        var accountId = properties.ToStringUtf8();
        return CryptographicOperations.FixedTimeEquals(SignatureOf(service, accountId), signature.Span) ? accountId : null;
    }

    /// <summary>The same as one text, ID.SIGNATURE.</summary>
    public string Write(string service, string accountId) => $"{accountId}.{Convert.ToHexString(SignatureOf(service, accountId))}";

    /// <summary>The account that such a text was made for; null for a forged one.</summary>
    public string? Read(string service, string ticket)
    {
        var accountId = ticket.Split('.')[0];
        return CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(Write(service, accountId)), Encoding.UTF8.GetBytes(ticket)) ? accountId : null;
    }

    private byte[] SignatureOf(string service, string accountId) => HMACSHA256.HashData(key, Encoding.UTF8.GetBytes($"{service}\n{accountId}"));
}
