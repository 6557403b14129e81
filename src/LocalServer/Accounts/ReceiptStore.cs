using System.Security.Cryptography;
using System.Text.Json;

namespace LocalServer.Accounts;

/// <summary>What a store gives for a purchase.</summary>
/// <param name="Token">Names the purchase.</param>
/// <param name="Data">Says what was bought.</param>
/// <param name="Signature">Proves it.</param>
public sealed record Receipt(string Token, string Data, string Signature);

/// <summary>Stands for the store that takes money: it takes none, and gives receipts that this server alone accepts.</summary>
public sealed class ReceiptStore
{
    private const string FileName = "store-key";

    private readonly byte[] key;

    internal ReceiptStore(string folder) => key = PrivateFile.ReadOrCreate(Path.Combine(folder, FileName), () => RandomNumberGenerator.GetBytes(32));

    /// <param name="Buyer">The account that it is for. Receipts of earlier versions name none: they are for whoever has them.</param>
    internal sealed record Purchase(string Product, string Token, string? Buyer = null);

    public Receipt Sell(string product, string? buyer)
    {
        var purchase = new Purchase(product, Guid.NewGuid().ToString("N"), buyer);
        var data = JsonSerializer.SerializeToUtf8Bytes(purchase);
        return new Receipt(purchase.Token, System.Text.Encoding.UTF8.GetString(data), Convert.ToBase64String(HMACSHA256.HashData(key, data)));
    }

    /// <summary>Null for a receipt that this store has not given.</summary>
    internal Purchase? Verify(ReadOnlySpan<byte> data, string signature)
    {
        var given = new byte[HMACSHA256.HashSizeInBytes];
        if (!Convert.TryFromBase64String(signature, given, out var length) || length != given.Length) return null;
        if (!CryptographicOperations.FixedTimeEquals(HMACSHA256.HashData(key, data), given)) return null;
        return JsonSerializer.Deserialize<Purchase>(data);
    }
}
