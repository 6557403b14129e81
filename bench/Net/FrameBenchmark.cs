/*
 * Times the round trip of a client's frame through a MemoryStream in two ways: with the game's own
 * serializers, and with BareProtocol, which does the same by hand. Run builds a small message and
 * a large one, and gives both ways to measure.Compare. The two share one stream, so each rewinds
 * it before it writes and again before it reads. BareProtocol also serves RequestBenchmark, there
 * over a TLS stream.
 */
using System.Buffers.Binary;
using Dravik.UserProto;
using Google.Protobuf;
using Protocols;

namespace Bench.Net;

/// <summary>A frame written and read again, beside the protocol runtime alone with the same envelope and compression.</summary>
internal sealed class FrameBenchmark : IBenchmark
{
    /// <summary>
    /// Each end gets the parser for what it receives. Both need the same header type, since the
    /// server reads what this client writes.
    /// </summary>
    private readonly DravikMessageSerializer client = new(Envelope.Parser, FromServer.Parser, PacketHeaderType.FourBytesBigEndian);

    private readonly DravikServerSerializer server =
        new(Envelope.Parser, FromClient.Parser, enableCompression: true, PacketHeaderType.FourBytesBigEndian);

    public void Run(Measure measure)
    {
        var small = new FromClient { ContextIdInteger = 7, GetUserProfileRequest = new() { UserId = "5f3a9c2e" } };
        var large = new FromClient { ContextIdInteger = 7, UpdateUserSettingsRequest = new() };
        // Each setting brings at least 16 bytes of namespace and key, so forty of them take the
        // envelope far past the 90 bytes at which BareProtocol tries compression.
        for (var i = 0; i < 40; i++)
            large.UpdateUserSettingsRequest.SettingsUpdates.Add(new KV { Ns = "settings", Key = $"setting{i}", String = $"value {i * 7919}" });

        foreach (var (name, message) in new[] { ("small", small), ("compressed", large) })
        {
            var stream = new MemoryStream();
            measure.Compare($"frame, {name}: write and read", () =>
            {
                stream.Position = 0;
                client.WriteObject(new Envelope { FromClientMsg = message }, stream);
                stream.Position = 0;
                server.ReadObject(stream);
            }, () =>
            {
                stream.Position = 0;
                BareProtocol.Write(message, stream);
                stream.Position = 0;
                FromClient.Parser.ParseFrom(BareProtocol.Read(stream));
            }, timesPerRound: 20_000);
        }
    }
}

/// <summary>What one would write with nothing but the protocol runtime.</summary>
internal static class BareProtocol
{
    public static void Write(IMessage message, Stream stream)
    {
        var payload = message.ToByteString();
        var envelope = new Envelope { Uncompressed = payload };
        // The envelope is measured, not the payload alone. One of exactly 90 bytes stays
        // uncompressed.
        if (envelope.CalculateSize() > 90)
        {
            var compressed = Compression.ZLibCompress(payload.ToByteArray());
            // Compression that gains nothing is thrown away. Both fields belong to one oneof, so
            // setting ZlibCompressed clears Uncompressed. Read needs the size from before
            // compression to unpack the data.
            if (compressed.Length <= envelope.CalculateSize())
                envelope.ZlibCompressed = new() { CompressedData = ByteString.CopyFrom(compressed), UncompressedSize = (uint)payload.Length };
        }
        var bytes = envelope.ToByteArray();
        var frame = new byte[bytes.Length + 4];
        // The length leaves out its own four bytes: an envelope of 300 bytes is announced as 00 00
        // 01 2C, and the frame has 304.
        BinaryPrimitives.WriteInt32BigEndian(frame, bytes.Length);
        bytes.CopyTo(frame, 4);
        stream.Write(frame);
    }

    public static byte[] Read(Stream stream)
    {
        var header = new byte[4];
        // Blocks until the header is complete. If the stream ends first, it throws an
        // EndOfStreamException, an IOException, which is how the reading thread of
        // RequestBenchmark comes to its end.
        stream.ReadExactly(header);
        var bytes = new byte[BinaryPrimitives.ReadInt32BigEndian(header)];
        stream.ReadExactly(bytes);
        var envelope = Envelope.Parser.ParseFrom(bytes);
        return envelope.MsgCase == Envelope.MsgOneofCase.ZlibCompressed
            ? Compression.ZLibDecompress(envelope.ZlibCompressed.CompressedData.ToByteArray(), (int)envelope.ZlibCompressed.UncompressedSize)
            : envelope.Uncompressed.ToByteArray();
    }
}
