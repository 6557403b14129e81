/*
 * Represents one registration at a hub, with its filter for incoming messages and its counters.
 * The hub creates it, asks ShouldHandleMessage before it runs a callback, and calls End when the
 * listener goes; Unregister only leads back to the hub's RemoveListener. With a null comm it
 * belongs to no hub and just carries the id of a sent message.
 */
using Foundation.Core;

namespace Foundation.Net;

/// <summary>A registered listener.</summary>
public sealed class MessagesListenerHandle
{
    private readonly WeakReference<NetworkComm>? comm;
    private Action<NetworkComm.ReasonForUnregister>? onUnregister;

    internal MessagesListenerHandle(NetworkComm? comm, IReadOnlyCollection<Type> messagesType)
    {
        this.comm = comm is null ? null : new WeakReference<NetworkComm>(comm);
        MessagesType = messagesType;
    }

    public IReadOnlyCollection<Type> MessagesType { get; }

    public int NumberOfMessagesReceived { get; internal set; }

    public bool WasTimeoutTriggered { get; internal set; }

    public bool IsRegistered { get; private set; } = true;

    /// <summary>The id whose answer is expected; 0: none.</summary>
    public ulong MessageReplyId { get; internal set; }

    public CallbackLifetimeBehaviour? OverrideCallbackLifetimeBehaviour { get; internal init; }

    /// <summary>Takes messages whatever they answer.</summary>
    public bool IgnoreMessageReplyId { get; internal set; } = true;

    public bool WasMessageReceived => NumberOfMessagesReceived > 0;

    public bool IsReply => MessageReplyId != 0;

    /// <summary>Runs once, when the listener ends.</summary>
    public Action<NetworkComm.ReasonForUnregister>? OnUnregister { set => onUnregister = value; }

    public void Unregister(NetworkComm.ReasonForUnregister reason = NetworkComm.ReasonForUnregister.UserCancellation) =>
        comm?.GetTarget()?.RemoveListener(this, reason);

    internal void End(NetworkComm.ReasonForUnregister reason)
    {
        IsRegistered = false;
        // The exchange gives the callback out once, so a second End runs nothing and the first
        // reason counts.
        Interlocked.Exchange(ref onUnregister, null)?.Invoke(reason);
    }

    /// <summary>
    /// While MessageReplyId is 0 every id passes; once it is 7, a message with id 8 is refused
    /// unless IgnoreMessageReplyId is set. A sole type needs no check, because the hub subscribed
    /// for just that type.
    /// </summary>
    internal bool ShouldHandleMessage(Type type, ulong id) =>
        IsRegistered
        && (IgnoreMessageReplyId || MessageReplyId == 0 || MessageReplyId == id)
        && (MessagesType.Count == 1 || MessagesType.Contains(type));
}
