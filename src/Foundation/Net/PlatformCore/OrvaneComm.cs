/*
 * Speaks the platform core's protocol on top of the shared hub: it builds the channel with its
 * serializer, logs in and answers the base class's questions about pings. The factory methods pair
 * a channel with an OrvaneMessageHandler, to which RegisterMessageHandler adds handlers for parts
 * of the protocol. CreateSession sends the login request, and only a successful response marks the
 * connection as authenticated and starts the heartbeat.
 */
using Orvane.CommProto;
using Orvane.ConfigurationProto;
using Orvane.RttProto;
using Orvane.User.AuthProto;
using Protocols;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Foundation.Net;

/// <summary>
/// Timeout arises on this side when no response comes in time; the other values are translated from
/// the server's error by ReasonOf.
/// </summary>
public enum PrimaryLoginErrorReason { WrongCredentials, ProtocolMismatch, ServiceUnavailable, Timeout, Unknown }

public sealed class OrvaneCommSettings : CommonCommSettings
{
    /// <summary>
    /// Read at each CreateSession, so a change counts from the next login on. Zero switches the
    /// limit off.
    /// </summary>
    public TimeSpan TimeoutWhenCreatingSession { get; set; } = TimeSpan.FromSeconds(10);
}

/// <summary>
/// A connection to the platform core, whose messages travel in parcels under their full names. Register who wraps and unwraps them
/// (<see cref="RegisterMessageHandler"/>) before anything is sent.
/// </summary>
public sealed class OrvaneComm : CommonNetworkComm<Parcel, PrimaryLoginRequest>, IProtoNetworkHandler
{
    public OrvaneComm(IChannel channel, IProtoMessageHandler<Parcel> protoMessageHandler) : base(channel, protoMessageHandler)
    {
    }

    public OrvaneCommSettings CommSettings { get; set; } = new();

    public Action<int>? OnNewContentVersion { get; private set; }

    /// <summary>
    /// Null when the constructor was given another kind of handler; RegisterMessageHandler then
    /// throws, while sending and receiving do not depend on it.
    /// </summary>
    private OrvaneMessageHandler? messageHandler => protoMessageHandler as OrvaneMessageHandler;

    /// <summary>Connects nothing yet.</summary>
    public static OrvaneComm CreateDravikComm(string endpoint, int readStreamTimeoutInMilliseconds) =>
        CreateOrvaneComm(CreateTcpChannel(new Uri(endpoint), readStreamTimeoutInMilliseconds));

    public static OrvaneComm CreateOrvaneComm(IChannel channel) => new(channel, new OrvaneMessageHandler());

    public static TcpChannel CreateTcpChannel(Uri uri, int readStreamTimeoutInMilliseconds)
    {
        var channel = DravikComm.CreateTcpChannel(uri, readStreamTimeoutInMilliseconds, useSsl: true);
        // Replaces whatever serializer DravikComm chose, before anyone else gets hold of the
        // channel.
        channel.Serializer = CreateProtoMessageSerializer();
        return channel;
    }

    public static OrvaneMessageSerializer CreateProtoMessageSerializer() => new();

    /// <summary>Closes the connection; the next one goes to another endpoint.</summary>
    public void SetEndPoint(string endpoint, int readStreamTimeoutInMilliseconds) =>
        SwitchChannel(CreateTcpChannel(new Uri(endpoint), readStreamTimeoutInMilliseconds));

    /// <param name="namespaceKey">A part of the protocol packages that the handler takes. The first registered one that fits counts.</param>
    public void RegisterMessageHandler(string namespaceKey, IProtoMessageHandler<Parcel> handler) => RegisterIn(messages => messages.RegisterMessageHandler(namespaceKey, handler));

    public void RegisterMessageHandler(string namespaceKey, IProtoMessageHandler<Dravik.UserProto.Envelope> handler) =>
        RegisterIn(messages => messages.RegisterMessageHandler(namespaceKey, handler));

    /// <summary>
    /// Returns at once and reports through one of the callbacks. A response in time silences the
    /// timeout, and after a timeout the listener is gone, so a late response is ignored. A send
    /// that fails without an exception is not reported as such: the caller learns of it as Timeout.
    /// </summary>
    public void CreateSession(
        PrimaryLoginRequest request, Action<PrimaryLoginResponse>? onCreateSessionSuccess, Action<PrimaryLoginErrorReason>? onCreateSessionFailure)
    {
        EmptyPingsIdQueue();
        CreateSendOperation(request)
            .WithResponse<PrimaryLoginResponse>(OnResponse)
            .WithTimeout(CommSettings.TimeoutWhenCreatingSession, () => onCreateSessionFailure?.Invoke(PrimaryLoginErrorReason.Timeout))
            .SendAndRegister();

        void OnResponse(PrimaryLoginResponse response)
        {
            // Tests for success rather than for an error, so a response with no result set counts
            // as a failure too.
            if (response.ResultCase != PrimaryLoginResponse.ResultOneofCase.Success)
            {
                onCreateSessionFailure?.Invoke(ReasonOf(response.Error));
                return;
            }
            // Set before the callback, so that the callback already finds an authenticated
            // connection. Should the callback throw, the hub logs it and the session stands.
            IsAuthenticated = true;
            SetupHeartBeat<Ping>();
            onCreateSessionSuccess?.Invoke(response);
        }
    }

    /// <summary>To be called once: the callback learns each content version that the server names.</summary>
    public void RegisterToNewContentVersion(Action<int> callback)
    {
        OnNewContentVersion = callback;
        // The property is read at each message, so the listener follows its current value. As an
        // anonymous listener it has no lifetime override: the default behaviour alone decides
        // whether it outlives a close.
        AddMessageListener<ConfigInfo>(info => OnNewContentVersion?.Invoke((int)info.Version));
    }

    /// <summary>
    /// Only the local flag changes; the server is told nothing here.
    /// </summary>
    protected override void TerminateSession() => IsAuthenticated = false;

    /// <summary>
    /// Anything but a Ping, null included, throws instead of passing for id 0.
    /// </summary>
    protected override uint GetPingId(object ping) =>
        ping is Ping { Id: var id } ? id : throw new ArgumentException($"Ping message '{ping}' is not of expected type '{typeof(Ping)}'", nameof(ping));

    /// <summary>
    /// Carries the given id back unchanged: 5 gives a Pong with id 5.
    /// </summary>
    protected override object GetPong(uint id) => new Pong { Id = id };

    // This protocol has no such message.
    protected override Reason GetCommCloseReason(object connectionError) => throw new NotImplementedException();

    /// <summary>
    /// The last arm takes in values that this client does not know, so a new error from the server
    /// still reaches the failure callback.
    /// </summary>
    private static PrimaryLoginErrorReason ReasonOf(PrimaryLoginError error) => error switch
    {
        PrimaryLoginError.PrimaryLoginErrInvalidCredentials => PrimaryLoginErrorReason.WrongCredentials,
        PrimaryLoginError.PrimaryLoginErrProtocolMismatch => PrimaryLoginErrorReason.ProtocolMismatch,
        PrimaryLoginError.PrimaryLoginErrServiceUnavailable => PrimaryLoginErrorReason.ServiceUnavailable,
        _ => PrimaryLoginErrorReason.Unknown,
    };

    private void RegisterIn(Action<OrvaneMessageHandler> register) =>
        register(messageHandler ?? throw new InvalidOperationException($"Only an {nameof(OrvaneMessageHandler)} leads messages to others."));
}
