using System.Security.Cryptography;
using Engine;

namespace Foundation.Core;

/// <summary>Stands beside a save file with the same content and a checksum: what a disk has damaged is noticed, and can be replaced.</summary>
internal static class SaveFileCopy
{
    private const string Suffix = ".copy";

    public static void Write(string save, byte[] bytes) => SafeFile.WriteAllBytes(save + Suffix, [.. SHA256.HashData(bytes), .. bytes]);

    public static void Delete(string save) => File.Delete(save + Suffix);

    /// <summary>What the save file should hold; null when there is no copy, or that is damaged itself.</summary>
    public static byte[]? Read(string save)
    {
        if (!File.Exists(save + Suffix)) return null;
        var bytes = File.ReadAllBytes(save + Suffix);
        return bytes.Length > SHA256.HashSizeInBytes && SHA256.HashData(bytes.AsSpan(SHA256.HashSizeInBytes)).AsSpan().SequenceEqual(bytes.AsSpan(0, SHA256.HashSizeInBytes))
            ? bytes[SHA256.HashSizeInBytes..]
            : null;
    }

    /// <summary>Somebody has written the save file since, such as an older version of the game: then it is right.</summary>
    public static bool IsOlderThan(string save) => File.GetLastWriteTimeUtc(save + Suffix) < File.GetLastWriteTimeUtc(save);
}
