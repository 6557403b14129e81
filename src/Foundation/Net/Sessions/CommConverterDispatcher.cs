/*
 * Links two connections so that what one receives is dispatched on the other in translated form,
 * and what it sends is also sent translated through the other, under the same id. Each
 * registration adds listeners to the source connection. Received messages gather in one list
 * shared by all registrations until every type of a translation is there; sent messages are
 * translated singly, at once. When a linked channel closes, the whole list is emptied.
 */
using Engine;
using Google.Protobuf;

namespace Foundation.Net;

/// <summary>Translates the messages of one connection into those of another, in both directions.</summary>
public static class CommConverterDispatcher
{
    /// <summary>Received and waiting for the others of their translation.</summary>
    public static List<object> IncomingMessages { get; } = [];

    public static void RegisterTranslator<TFromMessage, TToMessage>(
        NetworkComm fromComm, NetworkComm toComm, Func<TFromMessage, TToMessage?> translatorDelegate)
        where TFromMessage : class, IMessage
        where TToMessage : class, IMessage
    {
        ArgumentNullException.ThrowIfNull(translatorDelegate);
        RegisterTranslator([typeof(TFromMessage)], fromComm, toComm, messages => translatorDelegate((TFromMessage)messages[typeof(TFromMessage)]));
    }

    /// <param name="fromMessage">The types that make up one translation. All of them must have come.</param>
    /// <param name="fromComm">Where they come from.</param>
    /// <param name="toComm">Where the translation goes, with the id of the latest.</param>
    /// <param name="translatorDelegate">Gives null when it cannot translate.</param>
    public static void RegisterTranslator(
        IReadOnlyList<Type> fromMessage,
        NetworkComm fromComm,
        NetworkComm toComm,
        Func<IReadOnlyDictionary<Type, object>, object?> translatorDelegate)
    {
        // The types must also differ from each other: Receive compares the number of gathered
        // messages with the length of this list, and keeps one message per type.
        if (fromMessage is null or [])
            throw new ArgumentNullException(nameof(fromMessage));
        ArgumentNullException.ThrowIfNull(fromComm);
        ArgumentNullException.ThrowIfNull(toComm);
        ArgumentNullException.ThrowIfNull(translatorDelegate);

        foreach (var comm in new[] { fromComm, toComm })
        {
            // Removing first keeps a single subscription per channel, however many translators
            // share the connection.
            comm.Channel.ChannelClosed -= ClearSessionMessagesOnChannelClose;
            comm.Channel.ChannelClosed += ClearSessionMessagesOnChannelClose;
        }
        foreach (var type in fromMessage)
            fromComm.AddMessageListener(type, Receive);
        fromComm.MessageSent += Send;

        void Receive(object message, ulong id)
        {
            // A newer message replaces the older one of its type, which also keeps the types
            // unique, as the dictionary in Translate requires.
            IncomingMessages.RemoveAll(other => other.GetType() == message.GetType());
            IncomingMessages.Add(message);
            // Others may wait for translations of their own.
            var parts = IncomingMessages.FindAll(other => fromMessage.Contains(other.GetType()));
            // With types A and B, A alone returns here and stays in the list; when B follows, both
            // are translated and go out with B's id. If the translator gives null, they stay as
            // well.
            if (parts.Count < fromMessage.Count || Translate(parts, translatorDelegate) is not { } translated)
                return;
            toComm.DispatchMessage(translated, id);
            IncomingMessages.RemoveAll(parts.Contains);
        }

        void Send(object message, ulong id)
        {
            // The translator gets only the message just sent, even if it was registered for
            // several types, so it must cope with the others being absent.
            if (fromMessage.Contains(message.GetType()) && Translate([message], translatorDelegate) is { } translated)
                SendMessageWithSameId(toComm, translated, id);
        }
    }

    private static object? Translate(IReadOnlyList<object> messages, Func<IReadOnlyDictionary<Type, object>, object?> translatorDelegate)
    {
        var translated = translatorDelegate(messages.ToDictionary(message => message.GetType()));
        if (translated is null)
            Log.Warning($"[CommConverterDispatcher] Could not convert message(s):\n{string.Join('\n', messages.Select(message => message.GetType()))}");
        return translated;
    }

    /// <summary>
    /// Sets the target's counter to the wanted id for one send. With id 7 and a counter at 12, the
    /// message takes 7 and the counter returns to 12. With id 20 it is not set back, since 12 would
    /// lead to 20 being given out again.
    /// </summary>
    private static void SendMessageWithSameId(NetworkComm comm, object message, ulong id)
    {
        var ids = comm.MessageIdAssigner ?? throw new InvalidOperationException("The target of a translation must give ids to its messages.");
        var next = ids.GetNextMessageId();
        ids.SetNextMessageId(id);
        comm.CreateSendOperation(message).AssignIdToMessage().Send();
        if (id < next)
            ids.SetNextMessageId(next);
    }

    private static void ClearSessionMessagesOnChannelClose(IChannel channel, ChannelCloseReason reason) => IncomingMessages.Clear();
}
