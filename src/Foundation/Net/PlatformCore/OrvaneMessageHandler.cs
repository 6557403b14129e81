/*
 * Routes messages through one list of keyed handlers: outgoing ones by the snake-case form of
 * their namespace, incoming parcels by their MsgType. A handler of parcels does the whole
 * conversion itself. With a handler of envelopes, only the client part of its envelope is
 * serialized into the parcel, and on the way back the parcel's bytes are parsed as the server
 * part. Request ids come from one shared counter and travel as decimal text in ClientRequestId.
 */
using System.Globalization;
using System.Text;
using Dravik.UserProto;
using Foundation.Core;
using Google.Protobuf;
using Orvane.CommProto;

namespace Foundation.Net;

/// <summary>Numbers the parcels, and leads each message to the handler whose key occurs in the name of its package.</summary>
public sealed class OrvaneMessageHandler : IProtoMessageHandler<Parcel>
{
    // In the order of registration: the first match counts.
    private readonly List<(string Key, object Handler)> messageHandlers = [];
    /// <summary>
    /// The next id to give out, not the last one given. It starts at 1 because GetMessageId returns
    /// 0 for a parcel without a readable id.
    /// </summary>
    private ulong id = 1;

    /// <summary>
    /// Only equal keys are refused. Overlapping ones depend on order: with "a.b" registered before
    /// "a.b.c", a name containing both goes to "a.b".
    /// </summary>
    public void RegisterMessageHandler(string namespaceKey, object handler)
    {
        if (messageHandlers.Exists(known => known.Key == namespaceKey)) throw new ArgumentException($"\"{namespaceKey}\" has a handler already.", nameof(namespaceKey));
        messageHandlers.Add((namespaceKey, handler));
    }

    /// <summary>Null also when the first match is of another kind.</summary>
    public T? FindMessageHandler<T>(string name) where T : class =>
        messageHandlers.Find(known => name.Contains(known.Key, StringComparison.Ordinal)).Handler as T;

    public Parcel? Wrap(object message)
    {
        var package = StringUtils.ConvertNamespaceToSnakeCase(message.GetType().Namespace) ?? "";
        // Both lookups stop at the same first match, so its kind alone picks the branch; a later
        // handler with a fitting key is not tried.
        if (FindMessageHandler<IProtoMessageHandler<Parcel>>(package) is { } parcels) return parcels.Wrap(message);
        var backend = FindMessageHandler<IProtoMessageHandler<Envelope>>(package) ?? throw NotFound(package);
        return backend.Wrap(message)?.FromClientMsg is { } client
            ? new Parcel { MsgType = ((IMessage)message).GetFullyQualified(), EncodedMsg = client.ToByteString() }
            : null;
    }

    public object? Unwrap(Parcel? parcel)
    {
        if (parcel is null) return null;
        if (FindMessageHandler<IProtoMessageHandler<Parcel>>(parcel.MsgType) is { } parcels) return parcels.Unwrap(parcel);
        var backend = FindMessageHandler<IProtoMessageHandler<Envelope>>(parcel.MsgType) ?? throw NotFound(parcel.MsgType);
        return backend.Unwrap(new Envelope { FromServerMsg = FromServer.Parser.ParseFrom(parcel.EncodedMsg) });
    }

    public ulong AssignIdToEnvelope(Parcel envelope)
    {
        // Increment returns the raised value, so one is subtracted: a counter at 1 assigns 1 and
        // is left at 2.
        var assigned = Interlocked.Increment(ref id) - 1;
        envelope.ClientRequestId = ByteString.CopyFromUtf8(assigned.ToString(CultureInfo.InvariantCulture));
        return assigned;
    }

    /// <summary>
    /// Accepts plain digits only: "42" gives 42, while empty text, a sign, a space or an overflow
    /// gives 0.
    /// </summary>
    public ulong GetMessageId(Parcel envelope) =>
        ulong.TryParse(envelope.ClientRequestId.ToString(Encoding.UTF8), NumberStyles.None, CultureInfo.InvariantCulture, out var answered) ? answered : 0;

    public void SetNextMessageId(ulong id) => Interlocked.Exchange(ref this.id, id);

    public ulong GetNextMessageId() => Interlocked.Read(ref id);

    private static KeyNotFoundException NotFound(string name) => new($"No 'MessageHandler' was found for '{name}' namespace.");
}
