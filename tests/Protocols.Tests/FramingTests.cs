/*
 * Checks how envelopes are framed, compressed and read back, with a client and a server serializer
 * facing each other. Frames carry a four-byte big-endian length, except in the test that goes
 * through the header types. EnvelopeOfSize makes payloads that hit a size exactly, Bytes turns
 * spaced hex into raw frames, and TricklingStream cuts the reads short. A frame that is empty or
 * ends early must give null, while a damaged one must throw.
 */
using Dravik.UserProto;
using Google.Protobuf;
using Protocols;

public class FramingTests
{
    /// <summary>
    /// Compression is left at its default, and the test of the 90-byte limit relies on that being
    /// on.
    /// </summary>
    private static readonly DravikMessageSerializer Client = new(Envelope.Parser, FromServer.Parser, PacketHeaderType.FourBytesBigEndian);

    private static readonly DravikServerSerializer Server =
        new(Envelope.Parser, FromClient.Parser, enableCompression: true, PacketHeaderType.FourBytesBigEndian);

    /// <summary>
    /// 300 is 0x012C, which gives the two fixed headers. As a varint it is 2 * 128 + 44: the low
    /// seven bits with the continuation bit are AC, then comes 02.
    /// </summary>
    [Theory]
    [InlineData(PacketHeaderType.FourBytesBigEndian, "0000012C")]
    [InlineData(PacketHeaderType.FourBytesLittleEndian, "2C010000")]
    [InlineData(PacketHeaderType.ProtoDefault, "AC02")]
    public void TheLengthStandsInFront(PacketHeaderType header, string expected)
    {
        var serializer = new DravikMessageSerializer(Envelope.Parser, FromServer.Parser, enableCompression: false, header);
        var envelope = EnvelopeOfSize(300);

        var frame = serializer.WriteObject(envelope);

        // Two hex digits make a byte, so the header has 4 or 2 bytes and the frame 304 or 302.
        Assert.Equal(expected, Convert.ToHexString(frame[..(expected.Length / 2)]));
        Assert.Equal(300 + (expected.Length / 2), frame.Length);
        Assert.NotNull(serializer.ReadObject(frame));
    }

    [Fact]
    public void OnlyEnvelopesAbove90BytesThatShrinkAreCompressed()
    {
        Assert.False(Written(EnvelopeOfSize(90)).HasCompressedPayload());
        // Random bytes do not shrink, so this one stays uncompressed although it is far above the
        // limit.
        Assert.False(Written(new Envelope { FromClientMsg = new FromClient { BrevaneMsg = RandomBytes(500) } }).HasCompressedPayload());

        var compressed = Written(EnvelopeOfSize(91));
        Assert.True(compressed.HasCompressedPayload());
        // The claimed size is that of the message alone: 91 bytes less one for the tag and one for
        // the length.
        Assert.Equal(89u, compressed.ZlibCompressed!.UncompressedSize);

        static Envelope Written(Envelope envelope) => Envelope.Parser.ParseFrom(Client.WriteObject(envelope)[4..]);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(20_000)]
    public async Task BothEndsUnderstandEachOtherHoweverTheStreamIsCut(int length)
    {
        var request = new FromClient { ContextIdInteger = 5, BrevaneMsg = ByteString.CopyFrom(new byte[length]) };
        var frame = Client.WriteObject(new Envelope { FromClientMsg = request });
        // Two frames in one stream show that a read stops at the end of its own frame; the third
        // read finds the end and gives null.
        var twoFrames = new TricklingStream([.. frame, .. frame]);
        Assert.Equal(request, ((Envelope)Server.ReadObject(twoFrames)!).FromClientMsg);
        Assert.Equal(request, (await Server.ReadObjectAsync(twoFrames, default))!.FromClientMsg);
        Assert.Null(await Server.ReadObjectAsync(twoFrames, default));

        var answer = new FromServer { ContextIdInteger = 5, BrevaneMsg = request.BrevaneMsg };
        var received = (Envelope)Client.ReadObject(new TricklingStream(Server.WriteObject(new Envelope { FromServerMsg = answer })))!;
        Assert.Equal(answer, received.FromServerMsg);
    }

    [Theory]
    [InlineData("", "the stream ended")]
    [InlineData("0000", "it ended in the header")]
    [InlineData("00000005 0A", "it ended in the message")]
    [InlineData("00000000", "an empty frame")]
    public void NothingComesOutOf(string hex, string _) => Assert.Null(Client.ReadObject(Bytes(hex)));

    /// <summary>
    /// The sizes lie just past the limits: 01000001 is 16 MiB plus one, and the varint 81808020 is
    /// 1 + 32 * 2^21, or 64 MiB plus one. The second argument only names the case.
    /// </summary>
    [Theory]
    [InlineData("FFFFFFFF", "a negative length")]
    [InlineData("01000001", "more than 16 MiB")]
    [InlineData("00000008 1206 10 FFFFFFFF0F", "a message of 4 GiB")]
    [InlineData("0000000D 120B 0A04 78DA0102 10 81808020", "a message above 64 MiB")]
    [InlineData("0000000A 1208 0A04 FFFFFFFF 1005", "no zlib stream")]
    public void DamagedFramesAreRefused(string hex, string _)
    {
        var error = Record.Exception(() => Client.ReadObject(Bytes(hex)));
        // Without an exception error is null, which matches neither type and fails too.
        Assert.True(error is InvalidDataException or InvalidProtocolBufferException, $"{error}");
    }

    [Fact]
    public void ACompressedMessageHasTheSizeThatItClaims()
    {
        var message = new FromServer { Ping = new() { Id = 7 } }.ToByteArray();

        // Nine bytes that claim seven: reading stops at the claim and the two extra bytes are
        // ignored. The reverse, seven that claim nine, must throw.
        var longer = Compressed([.. message, 0xFF, 0xFF], message.Length);
        Assert.Equal(new FromServer { Ping = new() { Id = 7 } }, ((Envelope)Client.ReadObject(longer)!).FromServerMsg);
        Assert.Throws<InvalidProtocolBufferException>(() => Client.ReadObject(Compressed(message, message.Length + 2)));

        static byte[] Compressed(byte[] payload, int claimed) => Client.WriteObject(new Envelope
        {
            ZlibCompressed = new()
            {
                CompressedData = ByteString.CopyFrom(Compression.ZLibCompress(payload)),
                UncompressedSize = (uint)claimed,
            },
        });
    }

    private static Envelope EnvelopeOfSize(int size)
    {
        // Tags and lengths take room, so the search goes down from the full size: for 90 it stops
        // at 85 content bytes. Some sizes cannot be reached, such as 130, where a length prefix
        // grows to two bytes.
        for (var length = size; length > 0; length--)
        {
            var message = new FromClient { BrevaneMsg = ByteString.CopyFrom(new byte[length]) };
            if (new Envelope { Uncompressed = message.ToByteString() }.CalculateSize() == size)
                return new Envelope { FromClientMsg = message };
        }
        throw new ArgumentException($"No envelope has {size} bytes.", nameof(size));
    }

    private static ByteString RandomBytes(int length)
    {
        var bytes = new byte[length];
        new Random(1).NextBytes(bytes);
        return ByteString.CopyFrom(bytes);
    }

    private static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    /// <summary>Gives a few bytes at a time, as a network does.</summary>
    private sealed class TricklingStream(byte[] bytes) : MemoryStream(bytes)
    {
        /// <summary>
        /// With three bytes at most, not even the four-byte header arrives in one read, so a reader
        /// must loop until it has enough.
        /// </summary>
        public override int Read(Span<byte> buffer) => base.Read(buffer[..Math.Min(3, buffer.Length)]);

        public override int Read(byte[] buffer, int offset, int count) => base.Read(buffer, offset, Math.Min(3, count));

        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default) =>
            ValueTask.FromResult(Read(buffer.Span));
    }
}
