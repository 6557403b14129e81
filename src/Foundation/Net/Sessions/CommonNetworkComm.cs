using Dravik.UserProto;
using Google.Protobuf;

namespace Foundation.Net;

/// <summary>A hub that carries a login session: only its request may leave before the session stands, the server's pings are answered,
/// and one callback learns why the connection closed.</summary>
/// <typeparam name="TEnvelope">The protocol's envelope.</typeparam>
/// <typeparam name="TCreateSessionMessage">The request that opens a session.</typeparam>
public abstract partial class CommonNetworkComm<TEnvelope, TCreateSessionMessage> : ProtoNetworkComm<TEnvelope>
    where TEnvelope : class
    where TCreateSessionMessage : IMessage
{
    /// <summary>In milliseconds.</summary>
    public const int DefaultReadTimeoutForChannel = 20_000;

    private readonly ReplyContexts replyContexts = new();
    private readonly ApplicationPauseState pauseState = new();
    private readonly NetworkReachabilityMonitor reachabilityMonitor;
    private volatile bool isAuthenticated;
    private volatile bool ignoreAuthentication;

    protected CommonNetworkComm(IChannel channel, IProtoMessageHandler<TEnvelope> protoMessageHandler) : base(channel, protoMessageHandler)
    {
        reachabilityMonitor = new NetworkReachabilityMonitor(
            OnNetworkReachabilityLoss, () => InternetReachability.CanReach((Channel as TcpChannel)?.Hostname));
        Application.Paused += pauseState.OnAppPause;
    }

    public bool IsAuthenticated { get => isAuthenticated; protected set => isAuthenticated = value; }

    /// <summary>Lets every message out, with or without a session.</summary>
    public bool IgnoreAuthentication { get => ignoreAuthentication; set => ignoreAuthentication = value; }

    public override void OpenChannel(Action<bool> openCallback, Action<ChannelState>? channelStateChangedCallback = null)
    {
        FollowChannel();
        base.OpenChannel(openCallback, channelStateChangedCallback);
    }

    public override Task<bool> OpenChannelAsync(Action<ChannelState>? channelStateChangedCallback = null)
    {
        FollowChannel();
        return base.OpenChannelAsync(channelStateChangedCallback);
    }

    /// <summary>Ends the session, too: the new channel's other end knows nothing of it.</summary>
    public override void SwitchChannel(IChannel channel)
    {
        // Before the first connection nothing ends, and whoever listens already goes on doing so.
        if (IsAuthenticated || Channel.IsOpen)
            Close();
        LeaveChannel();
        base.SwitchChannel(channel);
    }

    public override void Dispose()
    {
        Application.Paused -= pauseState.OnAppPause;
        Application.Paused -= OnAppPause;
        reachabilityMonitor.Cleanup();
        base.Dispose();
    }

    /// <summary>Sends a message; its answer will know the context.</summary>
    public SendHandle SendMessage(object message, object? context)
    {
        var handle = CreateSendOperation(message).AssignIdToMessage().Send();
        AddMessageContext(handle.AssignedId, context);
        return handle;
    }

    public void AddMessageContext(MessagesListenerHandle responseHandler, object? context) =>
        AddMessageContext(responseHandler.MessageReplyId, context);

    public void AddMessageContext(ulong id, object? context) => replyContexts.Add(id, context);

    /// <summary>What was attached to the request that this received message answers, or null.</summary>
    public object? GetContextForMessage(object message) => replyContexts.Find(message);

    /// <summary>Ends what belongs to the session. Called on every close.</summary>
    protected abstract void TerminateSession();

    protected abstract uint GetPingId(object ping);

    protected abstract object GetPong(uint id);

    protected abstract ConnectionError.Types.Reason GetCommCloseReason(object connectionError);

    protected override void BroadCastMessage(IChannel channel, object message)
    {
        if (TryUnwrap((TEnvelope)message, out var id) is not { } content)
            return;
        if (id != 0)
            replyContexts.Received(content, id);
        Publish(channel, content, id);
    }

    protected internal override SendHandle SendMessageInternal(SendOperation operation, MessagesListenerHandle? responseHandler) =>
        CheckAuthentication(operation.Message)
            ? base.SendMessageInternal(operation, responseHandler)
            : new SendHandle { SendStatus = SendOperation.Status.FailedToSend };

    private bool CheckAuthentication(object message) =>
        IgnoreAuthentication || IsAuthenticated || message.GetType() == typeof(TCreateSessionMessage);
}
