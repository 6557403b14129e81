using System.IO.Compression;

namespace Protocols;

public static class Compression
{
    /// <summary>No zlib stream holds more than so many times its own length.</summary>
    internal const long MaxRatio = 1032;

    public static byte[] ZLibCompress(byte[] input)
    {
        using var output = new MemoryStream(input.Length);
        using (var deflater = new ZLibStream(output, CompressionLevel.Optimal, leaveOpen: true))
            deflater.Write(input);
        return output.ToArray();
    }

    /// <summary>Gives exactly <paramref name="uncompressedSize"/> bytes. Those that the input does not fill stay zero, and no
    /// message can be read out of them.</summary>
    public static byte[] ZLibDecompress(byte[] input, int uncompressedSize)
    {
        using var inflater = new ZLibStream(new MemoryStream(input, writable: false), CompressionMode.Decompress);
        var output = new byte[uncompressedSize];
        try
        {
            inflater.ReadAtLeast(output, uncompressedSize, throwOnEndOfStream: false);
        }
        catch (IOException damage)
        {
            throw new InvalidDataException("The compressed message is damaged.", damage);
        }
        return output;
    }
}
