/*
 * Sends each parcel in a packet of its own and hands received parcels out singly. A read first
 * serves parcels left in the queue and touches the stream only when none wait. Otherwise it takes
 * one frame, unpacks its bag, queues the parcels in their order and returns the first. Instances
 * therefore carry state between reads and belong to one incoming stream.
 */
using Google.Protobuf;
using Orvane.CommProto;
using Orvane.PackerProto;

namespace Protocols;

/// <summary>Frames of the platform core: a packet with a bag of parcels, compressed where that is no longer.</summary>
public sealed class OrvaneMessageSerializer() : CommonMessageSerializer(PacketHeaderType.FourBytesBigEndian)
{
    // Only the thread that receives touches it.
    private readonly Queue<Parcel> parcelQueue = new();

    protected override void WriteObjectInternal(IMessage? message, Stream stream)
    {
        // Anything but a parcel is dropped without a frame or an error.
        if (message is not Parcel parcel)
            return;
        var bag = new Bag { Parcels = { parcel } }.ToByteArray();
        var packet = GetCompressedPayload(bag) is { } payload ? new Packet { ZlibCompressed = payload } : new Packet { Uncompressed = ByteString.CopyFrom(bag) };
        SendMessageBytes(stream, packet);
    }

    /// <summary>One parcel at a time: those that came in the same bag are next.</summary>
    protected override IMessage? ReadObjectInternal(Stream stream)
    {
        if (parcelQueue.TryDequeue(out var waiting))
            return waiting;
        if (GetMessageBytes(stream, out _) is not { } bytes)
            return null;
        foreach (var parcel in ReadBag(Packet.Parser.ParseFrom(bytes)).Parcels)
            parcelQueue.Enqueue(parcel);
        // A bag without parcels gives null, just as an ended stream does.
        return parcelQueue.TryDequeue(out var first) ? first : null;
    }

    private static ZLibCompressedPayload? GetCompressedPayload(byte[] bag)
    {
        var compressed = Compression.ZLibCompress(bag);
        // Compression is tried at any size, and a result of equal length is still used; only a
        // longer one is discarded.
        return compressed.Length > bag.Length
            ? null
            : new ZLibCompressedPayload { CompressedData = ByteString.CopyFrom(compressed), UncompressedSize = (uint)bag.Length };
    }

    /// <summary>
    /// A packet with no content set reads as an empty bag rather than as an error.
    /// </summary>
    private Bag ReadBag(Packet packet) => packet.ContentCase switch
    {
        Packet.ContentOneofCase.None or Packet.ContentOneofCase.Uncompressed => Bag.Parser.ParseFrom(packet.Uncompressed),
        Packet.ContentOneofCase.ZlibCompressed =>
            Bag.Parser.ParseFrom(DecompressPayload(packet.ZlibCompressed.CompressedData, packet.ZlibCompressed.UncompressedSize)),
        _ => throw new InvalidDataException($"Unable to unpack incoming message, unknown content type: \"{packet.ContentCase}\""),
    };
}
