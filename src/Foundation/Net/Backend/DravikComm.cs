using Dravik.CommonProto;
using Dravik.UserProto;

namespace Foundation.Net;

/// <summary>Tells which version of the content the backend wants.</summary>
public interface IProtoNetworkHandler
{
    void RegisterToNewContentVersion(Action<int> callback);
}

/// <summary>The game's one connection to its backend.</summary>
public sealed partial class DravikComm : CommonNetworkComm<Envelope, CreateSessionRequest>, IProtoNetworkHandler
{
    private readonly ServicesPropertyManager servicesProperties = new();

    public DravikComm(IChannel channel, IProtoMessageHandler<Envelope> protoMessageHandler) : base(channel, protoMessageHandler)
    {
    }

    public DravikCommSettings CommSettings { get; set; } = new();

    public Action<int>? OnNewContentVersion { get; private set; }

    private DravikMessageHandler? DravikMessageHandlerInstance => protoMessageHandler as DravikMessageHandler;

    /// <summary>Closes the connection; the next one goes to another endpoint.</summary>
    public void SetEndPoint(string endpoint, bool useSsl = true) =>
        SwitchChannel(CreateTcpChannel(new Uri(endpoint), DefaultReadTimeoutForChannel, useSsl));

    /// <summary>Sends and receives the lobby's messages over this connection too.</summary>
    public void ActivateBrevaneRelayMode(IGameSpecificMessageExtensionDeserializer? lobbyDeserializer, bool useSignedUserProperties)
    {
        var handler = DravikMessageHandlerInstance
            ?? throw new InvalidOperationException($"Only a {nameof(DravikMessageHandler)} can relay the lobby's messages.");
        CommSettings.RelayBrevaneMessages = true;
        CommSettings.UseSignedUserProperties = useSignedUserProperties;
        handler.ActivateBrevaneRelayMode(lobbyDeserializer);
    }

    /// <summary>The ticket for "brevane" or "gameplay"; null before the session has brought it.</summary>
    public SignedUserProperties? GetSignedUserPropertiesByType(string serviceType) =>
        servicesProperties.GetSignedUserPropertiesByType(serviceType);

    /// <summary>Opens a connection of its own to the lobby, without a session.</summary>
    public static BrevaneComm ConnectToBrevane(string endpoint) => BrevaneComm.ConnectToBrevane(endpoint, _ => { }, _ => { }, null);

    /// <summary>Opens a connection of its own to the lobby, with the ticket that this session has brought.</summary>
    public Task<BrevaneComm> ConnectToBrevaneAndAuthenticate(
        string endpoint, IGameSpecificMessageExtensionDeserializer? lobbyDeserializer, Action<ChannelState>? onChannelChanged) =>
        BrevaneComm.ConnectToBrevaneAndAuthenticate(endpoint, servicesProperties.BrevaneSignedUserProperties, lobbyDeserializer, onChannelChanged);

    /// <summary>To be called once: every session then tells the callback the content version that the backend names.</summary>
    public void RegisterToNewContentVersion(Action<int> callback)
    {
        OnNewContentVersion = callback;
        AddMessageListener<CreateSessionResponse>(ReportContentVersion);
    }

    public override ulong GetMessageId(object message) => message is Envelope envelope ? protoMessageHandler.GetMessageId(envelope) : 0;

    protected override void TerminateSession()
    {
        Interlocked.Increment(ref sessionAttempt);
        IsAuthenticated = false;
        servicesProperties.ClearSignedProperties();
    }

    protected override uint GetPingId(object ping) => Expect<Ping>(ping, "Ping").Id;

    protected override object GetPong(uint id) => new Pong { Id = id };

    protected override ConnectionError.Types.Reason GetCommCloseReason(object connectionError) =>
        Expect<ConnectionError>(connectionError, "ConnectionError").Reason;

    private static T Expect<T>(object message, string what) where T : class =>
        message as T ?? throw new ArgumentException($"{what} message '{message.GetType()}' is not of expected type '{typeof(T)}'", nameof(message));

    private void ReportContentVersion(CreateSessionResponse response)
    {
        if (response.SharedConfigInfos.FirstOrDefault(info => info.Named is not null) is { } info)
            OnNewContentVersion?.Invoke((int)info.Named.Version);
    }
}
