using System.Security.Cryptography;

namespace Foundation.Core;

/// <summary>Keeps casual readers out of save files: the password follows from the file's own path, so nothing has to be stored for it.</summary>
internal static class SaveFileCipher
{
    private const int SaltSize = 16, KeySize = 16, Iterations = 1000;

    /// <summary>The salt, then the ciphertext.</summary>
    public static byte[] Encrypt(ReadOnlySpan<byte> data, string pass)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltSize);
        using var aes = Create(pass, salt, out var iv);
        return [.. salt, .. aes.EncryptCbc(data, iv)];
    }

    public static byte[] Decrypt(ReadOnlySpan<byte> data, string pass)
    {
        if (data.Length < SaltSize) throw new CryptographicException("The file is too short.");
        using var aes = Create(pass, data[..SaltSize], out var iv);
        return aes.DecryptCbc(data[SaltSize..], iv);
    }

    private static Aes Create(string pass, ReadOnlySpan<byte> salt, out byte[] iv)
    {
        ArgumentException.ThrowIfNullOrEmpty(pass);
        var derived = Rfc2898DeriveBytes.Pbkdf2(pass, salt, Iterations, HashAlgorithmName.SHA1, KeySize * 2);
        iv = derived[KeySize..];
        var aes = Aes.Create();
        aes.Key = derived[..KeySize];
        return aes;
    }
}
