/*
 * Pins down how messages behave beyond their plain fields: unknown content, malformed bytes, ids,
 * the message objects held by an envelope, and repeated oneof cases. Each test stands alone and
 * shares only the hex helper. The bytes are bare messages, with no frame length in front.
 */
using Dravik.CommonProto;
using Dravik.UserProto;
using Google.Protobuf;

public class MessageTests
{
    /// <summary>
    /// The tag D201 is 210, or 26 * 8 + 2, so four bytes of content follow. They must be kept as
    /// unknown data, written back unchanged and counted in comparisons, although no content case is
    /// set.
    /// </summary>
    [Fact]
    public void WhatANewerServerAddsSurvivesARoundTrip()
    {
        // Content case 26, which this schema does not have.
        var unknownCase = Convert.FromHexString("D2010401020304");
        var message = FromServer.Parser.ParseFrom(unknownCase);
        Assert.Equal(FromServer.ContentOneofCase.None, message.ContentCase);
        Assert.Equal(unknownCase, message.ToByteArray());
        Assert.NotEqual(new FromServer(), message);

        var error = ConnectionError.Parser.ParseFrom([0x08, 0x09]);
        Assert.Equal(9, (int)error.Reason);
        Assert.Equal([0x08, 0x09], error.ToByteArray());

        Assert.Equal([], new FromServer().ToByteArray());
        Assert.Equal(FromServer.ContentOneofCase.None, FromServer.Parser.ParseFrom([]).ContentCase);
    }

    /// <summary>
    /// Random bytes can happen to be a valid message, so only one refusal is demanded. What matters
    /// is that another kind of exception is not caught and fails the test. The fixed seed makes a
    /// failure repeatable.
    /// </summary>
    [Fact]
    public void MalformedBytesGiveTheRuntimesOwnError()
    {
        var random = new Random(1);
        var refused = 0;
        for (var i = 0; i < 5_000; i++)
        {
            var bytes = new byte[random.Next(1, 60)];
            random.NextBytes(bytes);
            try
            {
                FromServer.Parser.ParseFrom(bytes);
            }
            catch (InvalidProtocolBufferException)
            {
                refused++;
            }
        }
        Assert.InRange(refused, 1, 5_000);
    }

    /// <summary>
    /// The id is read little-endian from the first eight bytes, so the ninth byte, 09, does not
    /// count and the result is 1. An absent id reads as zero, a zero that is set still takes eight
    /// bytes, and three bytes are too few.
    /// </summary>
    [Fact]
    public void AMessageIdIsEightBytesAndNoneIsZero()
    {
        Assert.Equal(0ul, new FromClient().ContextIdInteger);
        Assert.Equal(ulong.MaxValue, new FromClient { ContextId = Bytes("FFFFFFFFFFFFFFFF") }.ContextIdInteger);
        Assert.Equal(1ul, new FromServer { ClientContextId = Bytes("010000000000000009") }.ContextIdInteger);
        Assert.Equal(8, new FromClient { ContextIdInteger = 0 }.ContextId.Length);
        Assert.Throws<ArgumentException>(() => new FromServer { ClientContextId = Bytes("010203") }.ContextIdInteger);
    }

    [Fact]
    public void AnEnvelopeCarriesOnlyMessagesOfItsOwnProtocolAndNeverCopiesThem()
    {
        var backend = new Envelope { FromClientMsg = new FromClient(), FromServerMsg = new FromServer() };
        Assert.NotNull(backend.FromClientMsg);
        Assert.Null(backend.Clone().FromClientMsg);
        Assert.Null(backend.Clone().FromServerMsg);
        // The attached messages are no part of the schema's data: comparison, size and Clone pass
        // over them.
        Assert.Equal(new Envelope(), backend);
        Assert.Equal(0, backend.CalculateSize());

        // A message of the wrong type reads as null, and the FromClient set earlier does not show
        // through.
        backend.FromClientMsg = new FromServer();
        Assert.Null(backend.FromClientMsg);

        // Both protocols have types of the same simple names; the namespace decides which one is
        // accepted.
        var lobby = new Brevane.UserProto.Envelope { FromServerMsg = new FromServer(), FromClientMsg = new Brevane.UserProto.FromClient() };
        Assert.Null(lobby.FromServerMsg);
        Assert.NotNull(lobby.FromClientMsg);
    }

    /// <summary>
    /// Joined bytes parse as if the messages were merged in turn. The url gives way to the host,
    /// and the port then joins the host instead of replacing it.
    /// </summary>
    [Fact]
    public void TheLastOfTwoCasesWinsAndTheSameCaseTwiceMerges()
    {
        var endpoint = new NetworkEndpoint { Url = "u" }.ToByteArray()
            .Concat(new NetworkEndpoint { HostAndPort = new() { Host = "h" } }.ToByteArray())
            .Concat(new NetworkEndpoint { HostAndPort = new() { Port = 5 } }.ToByteArray());

        Assert.Equal(
            new NetworkEndpoint { HostAndPort = new() { Host = "h", Port = 5 } },
            NetworkEndpoint.Parser.ParseFrom(endpoint.ToArray()));
    }

    private static ByteString Bytes(string hex) => ByteString.CopyFrom(Convert.FromHexString(hex));
}
