using System.IO.Compression;

namespace Protocols;

public static class Compression
{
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
        inflater.ReadAtLeast(output, uncompressedSize, throwOnEndOfStream: false);
        return output;
    }
}
