/*
 * Opens a TLS channel to the lobby and turns a backend ticket into a session on it. A caller
 * either uses ConnectToBrevane and then creates the session itself, or lets
 * ConnectToBrevaneAndAuthenticate do both in turn. The session request carries the ticket's
 * signature, and IsAuthenticated becomes true once the lobby has answered with a
 * CreateSessionResponse.
 */
using Brevane.UserProto;
using Protocols;
using Backend = Dravik.UserProto;

namespace Foundation.Net;

/// <summary>A connection of its own to the lobby, for clients that don't reach it through the backend. The backend's ticket opens its session.</summary>
public sealed class BrevaneComm : CommonNetworkComm<Envelope, CreateSessionRequest>
{
    /// <summary>
    /// Covers the wait for the session answer in AuthenticateAsync, not the time that opening the
    /// channel takes.
    /// </summary>
    private static readonly TimeSpan SessionTimeout = TimeSpan.FromSeconds(5);

    public BrevaneComm(IChannel channel, IProtoMessageHandler<Envelope> protoMessageHandler) : base(channel, protoMessageHandler)
    {
    }

    /// <summary>Connects nothing yet.</summary>
    /// <param name="endpoint">As the backend's: a fragment names the one certificate to trust.</param>
    public static BrevaneComm CreateBrevaneComm(string endpoint, IGameSpecificMessageExtensionDeserializer? lobbyDeserializer)
    {
        // For a TcpChannel 0 means no read timeout, so a quiet lobby is not taken for a dead one;
        // it also leaves the opening without a time limit.
        var channel = DravikComm.CreateTcpChannel(new Uri(endpoint), readStreamTimeoutInMilliseconds: 0, useSsl: true);
        // The serializer has to be in place before the channel opens, because the receive thread
        // reads with it from the start.
        channel.Serializer = CreateMessageSerializer();
        return new BrevaneComm(channel, new BrevaneMessageHandler(lobbyDeserializer));
    }

    public static DravikMessageSerializer CreateMessageSerializer() => new(Envelope.Parser, FromServer.Parser, PacketHeaderType.FourBytesBigEndian);

    /// <summary>Returns at once; the callbacks tell how the opening goes.</summary>
    public static BrevaneComm ConnectToBrevane(
        string endpoint, Action<bool> onChannelOpen, Action<ChannelState>? onChannelChanged, IGameSpecificMessageExtensionDeserializer? lobbyDeserializer)
    {
        var comm = CreateBrevaneComm(endpoint, lobbyDeserializer);
        comm.OpenChannel(onChannelOpen, onChannelChanged);
        return comm;
    }

    /// <exception cref="InvalidOperationException">There is no connection or no session; nothing stays open.</exception>
    public static async Task<BrevaneComm> ConnectToBrevaneAndAuthenticate(
        string endpoint, Backend.SignedUserProperties? signedUserProperties, IGameSpecificMessageExtensionDeserializer? lobbyDeserializer, Action<ChannelState>? onChannelChanged)
    {
        var comm = CreateBrevaneComm(endpoint, lobbyDeserializer);
        try
        {
            // A refused opening is turned into an exception so that it takes the same cleanup path
            // as a failed session.
            if (!await comm.OpenChannelAsync(onChannelChanged)) throw new InvalidOperationException("Failed to Connect to Brevane");
            await comm.AuthenticateAsync(signedUserProperties);
            return comm;
        }
        catch
        {
            // Nobody else could close it.
            comm.Close();
            comm.Dispose();
            throw;
        }
    }

    public void CreateSession(Action<CreateSessionResponse> onCreateSessionSuccess, Action<ConnectionError>? onCreateSessionFailure, Backend.SignedUserProperties signedUserProperties) =>
        CreateSession(RequestWith(signedUserProperties), onCreateSessionSuccess, onCreateSessionFailure);

    /// <summary>
    /// Sets no timeout of its own, unlike AuthenticateAsync: if neither answer comes, this method
    /// calls neither callback on account of time.
    /// </summary>
    public void CreateSession(CreateSessionRequest request, Action<CreateSessionResponse> onCreateSessionSuccess, Action<ConnectionError>? onCreateSessionFailure) =>
        CreateSendOperation(request)
            .WithResponse<CreateSessionResponse>(response =>
            {
                // Set before the callback runs, so that the callback already finds the comm
                // authenticated.
                IsAuthenticated = true;
                onCreateSessionSuccess(response);
            })
            .Or<ConnectionError>(error => onCreateSessionFailure?.Invoke(error))
            .SendAndRegister();

    public async Task AuthenticateAsync(Backend.SignedUserProperties? signedUserProperties)
    {
        // A missing ticket throws here, before anything is sent.
        var request = RequestWith(signedUserProperties ?? throw new InvalidOperationException("The backend has given no ticket for the lobby."));
        // Answer, error and timeout may compete to finish this; the TrySet calls let the first one
        // win and ignore the rest. Continuations run asynchronously so that the awaiting code does
        // not run inside a listener's callback.
        var session = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        CreateSendOperation(request)
            .WithResponse<CreateSessionResponse>(_ =>
            {
                IsAuthenticated = true;
                session.TrySetResult();
            })
            .Or<ConnectionError>(error => session.TrySetException(new InvalidOperationException($"$Failed to Create Session: {error.Reason}")))
            .WithTimeout(SessionTimeout, () => session.TrySetException(new InvalidOperationException("Timeout Triggered")))
            .SendAndRegister();
        await session.Task;
    }

    /// <summary>
    /// Clears the flag and sends nothing to the lobby.
    /// </summary>
    protected override void TerminateSession() => IsAuthenticated = false;

    // The lobby's pings are not answered here, so nobody asks for these.
    protected override uint GetPingId(object ping) => throw new NotImplementedException();

    protected override object GetPong(uint id) => throw new NotImplementedException();

    protected override Backend.ConnectionError.Types.Reason GetCommCloseReason(object connectionError) => throw new NotImplementedException();

    private static CreateSessionRequest RequestWith(Backend.SignedUserProperties ticket) => new() { UserPropertiesSignature = ticket.Signature };
}
