using Foundation.Core;

namespace Foundation.Net;

/// <summary>A hub over a channel: every received message goes to the listeners of its type, and requests find their answers.</summary>
public partial class NetworkComm : IDisposable
{
    private readonly EventDispatcher<Type, IChannel?, object, ulong> messageEventDispatcher = new();
    private CommSettings commSettings = new();

    public NetworkComm(IChannel channel, IMessageIdAssigner? messageIdAssigner = null)
    {
        Channel = channel;
        MessageIdAssigner = messageIdAssigner;
        channel.MessageReceived += BroadCastMessage;
        Application.Quitting += Close;
    }

    /// <summary>Tells what has left, without its envelope, and the id that it carries; 0: none.</summary>
    internal event Action<object, ulong>? MessageSent;

    public IChannel Channel { get; private set; }

    public IMessageIdAssigner? MessageIdAssigner { get; protected init; }

    /// <summary>Kept, because it can no longer be asked for while the application quits.</summary>
    protected ApplicationEvents Application { get; } = ApplicationEvents.Instance;

    public void SetupCommSettings(CommSettings settings) => commSettings = settings;

    /// <summary>Closes the current channel and goes on with another one.</summary>
    public virtual void SwitchChannel(IChannel channel)
    {
        Channel.Close();
        Channel.MessageReceived -= BroadCastMessage;
        Channel = channel;
        channel.MessageReceived += BroadCastMessage;
    }

    /// <param name="stateCallback">Stays subscribed for the channel's life.</param>
    public virtual void OpenChannel(Action<bool> openCallback, Action<ChannelState>? stateCallback = null)
    {
        Follow(stateCallback);
        Channel.Open((_, success) => openCallback(success));
    }

    public virtual Task<bool> OpenChannelAsync(Action<ChannelState>? stateCallback = null)
    {
        Follow(stateCallback);
        return Channel.IsOpen ? Task.FromResult(true) : Channel.OpenAsync();
    }

    public virtual void Close()
    {
        RemoveListenersOfClosedComm();
        if (Channel.IsOpen)
            Channel.Close();
    }

    public virtual void Dispose()
    {
        Application.Quitting -= Close;
        Channel.MessageReceived -= BroadCastMessage;
        Channel.Dispose();
        GC.SuppressFinalize(this);
    }

    public SendHandle SendMessage(object message) => CreateSendOperation(message).Send();

    public SendOperation CreateSendOperation(object message) => new(this, message);

    /// <summary>Hands out a message as if it had been received.</summary>
    public void DispatchMessage(object message, ulong id) => Publish(null, message, id);

    public virtual ulong GetMessageId(object message) =>
        throw new NotImplementedException($"{GetType().Name} reads no ids out of messages.");

    protected virtual void BroadCastMessage(IChannel channel, object message) =>
        Publish(channel, message, MessageIdAssigner?.GetMessageId(message) ?? 0);

    protected void Publish(IChannel? channel, object message, ulong id) =>
        messageEventDispatcher.Publish(message.GetType(), channel, message, id);

    /// <param name="responseHandler">Given: the message gets an id, and the handler learns it.</param>
    protected internal virtual SendHandle SendMessageInternal(SendOperation operation, MessagesListenerHandle? responseHandler)
    {
        var handle = new SendHandle();
        if (responseHandler is not null)
            responseHandler.MessageReplyId = handle.AssignedId = MessageIdAssigner?.AssignIdToMessage(operation.Message) ?? 0;
        Channel.Send(operation.Message, (_, _, success) =>
            handle.SendStatus = success ? SendOperation.Status.Sent : SendOperation.Status.FailedToSend);
        if (handle.SendStatus == SendOperation.Status.Sent)
            MessageSent?.Invoke(operation.Content, handle.AssignedId);
        return handle;
    }

    private void Follow(Action<ChannelState>? stateCallback)
    {
        if (stateCallback is not null)
            Channel.ChannelStateChanged += (_, state) => stateCallback(state);
    }
}
