using System.Collections.Concurrent;
using Foundation.Core;
using Google.Protobuf;
using Orvane.CommProto;

namespace Foundation.Net;

/// <summary>Puts the platform core's own messages into parcels, and finds their classes by name.</summary>
public sealed class OrvaneProtoMessageHandler : IProtoMessageHandler<Parcel>
{
    private const string ParserProperty = "Parser";

    private static readonly ConcurrentDictionary<string, MessageParser> Parsers = new();

    public Parcel Wrap(object message)
    {
        var content = (IMessage)message;
        return new Parcel { MsgType = content.GetFullyQualified(), EncodedMsg = content.ToByteString() };
    }

    public object? Unwrap(Parcel? parcel) => parcel is null ? null : Parsers.GetOrAdd(parcel.MsgType, FindParser).ParseFrom(parcel.EncodedMsg);

    public ulong AssignIdToEnvelope(Parcel envelope) => 0;

    public ulong GetMessageId(Parcel envelope) => 0;

    public void SetNextMessageId(ulong id) => throw new NotImplementedException("The connection's own handler numbers the parcels.");

    public ulong GetNextMessageId() => throw new NotImplementedException("The connection's own handler numbers the parcels.");

    // The name comes from outside: it can mean a message of the protocols, and no other class.
    private static MessageParser FindParser(string name) =>
        typeof(Parcel).Assembly.GetType(StringUtils.ToNamespaceCase(name) ?? "")?.GetProperty(ParserProperty)?.GetValue(null) as MessageParser
        ?? throw new InvalidDataException($"No message is called \"{name}\".");
}
