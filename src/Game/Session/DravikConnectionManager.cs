using Dravik.UserProto;
using Engine;
using Foundation.Net;
using Game.Accounts;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Game.Session;

/// <summary>Owns the connection to the backend: opens it, logs in, and knows whether the game is connected.</summary>
public class DravikConnectionManager
{
    public const int MaxRetriesOnDravikCommOpenChannel = 5;

    /// <summary>How long the game may stay in the background before the server may end the session, in milliseconds.</summary>
    public const int DefaultHeartbeatTimeout = 30_000;

    /// <summary>The same while the player pays in the platform's store.</summary>
    public const int ExtendedHeartbeatTimeout = 6_000_000;

    private int attempts;

    public DravikConnectionManager(
        DravikComm dravikComm, IGameSpecificMessageExtensionDeserializer gameSpecificDeserializer, bool useSignedUserProperties)
    {
        DravikComm = dravikComm;
        dravikComm.ActivateBrevaneRelayMode(gameSpecificDeserializer, useSignedUserProperties);
        ResetHeartbeatTimeout();
    }

    public DravikComm DravikComm { get; }

    /// <summary>The last login was refused because this client is too old.</summary>
    public bool HasBadClientVersion { get; private set; }

    /// <summary>Whoever answers at the server's address is somebody else: no further attempt helps.</summary>
    public bool IsServerForeign => DravikComm.Channel is TcpChannel { IsPeerForeign: true };

    public bool IsConnected { get; private set; }

    /// <summary>The reason means something only when there is no success.</summary>
    public async Task<(bool Success, Reason Reason)> ConnectToDravikAndCreateSessionAsync()
    {
        // A session left from before would swallow the new login.
        if (DravikComm.IsAuthenticated)
            DravikComm.Close();

        if (!await TryOpenChannel())
        {
            OnDravikCommFailedToConnect();
            return (false, Reason.InternalError);
        }
        DravikComm.RegisterOnCommClosedCallback(OnDravikCommClosed);

        var attempt = ++attempts;
        var session = new TaskCompletionSource<(bool, Reason)>();
        DravikComm.CreateSession(CreateSessionUtils.CreateSessionRequestInstance(), response =>
        {
            HasBadClientVersion = false;
            OnCreateSessionSuccess(response);
            session.TrySetResult((true, Reason.InternalError));
        }, error =>
        {
            // The time of an attempt that was lost may run out when a later one stands.
            if (attempt != attempts)
            {
                session.TrySetResult((false, error.Reason));
                return;
            }
            HasBadClientVersion = error.Reason == Reason.BadClientVersion;
            OnCreateSessionFailure(error);
            session.TrySetResult((false, error.Reason));
        });
        return await session.Task;
    }

    public void CloseConnection()
    {
        IsConnected = false;
        DravikComm.Close();
    }

    public void LeaveLobby() => DravikComm.SendMessage(new Brevane.UserProto.LeaveLobbyIntent());

    /// <summary>Listeners then outlive a close, so that those of the start-up also hear the next session.</summary>
    public void SetupCommSettings() =>
        DravikComm.SetupCommSettings(new CommSettings { DefaultCallbackLifetimeBehaviour = CallbackLifetimeBehaviour.Permanent });

    public void ResetHeartbeatTimeout() => DravikComm.SetHeartbeatTimeout(DefaultHeartbeatTimeout);

    public void ExtendHeartbeatTimeout() => DravikComm.SetHeartbeatTimeout(ExtendedHeartbeatTimeout);

    /// <summary>Called on the thread that closed the connection.</summary>
    protected virtual void OnDravikCommClosed(CommCloseReason closeReason)
    {
        if (!closeReason.UnexpectedClose)
            return;
        IsConnected = false;
        Log.Info($"[GameNetworkServicesManager] Dravik comm closed, {closeReason.ErrorMsg}, "
            + $"cause:{closeReason.Cause}, reason:{closeReason.ServerErrorReason}");
    }

    protected virtual void OnDravikCommFailedToConnect()
    {
        IsConnected = false;
        Log.Info("[GameNetworkServicesManager] Failed to connect to Dravik");
    }

    protected virtual void OnCreateSessionSuccess(CreateSessionResponse response)
    {
        IsConnected = true;
        Log.Info("[GameNetworkServicesManager] Success in creating session");
    }

    protected virtual void OnCreateSessionFailure(ConnectionError error)
    {
        IsConnected = false;
        Log.Info($"[GameNetworkServicesManager] Failed to create session {error.Reason}");
    }

    private async Task<bool> TryOpenChannel()
    {
        var start = Time.RealNow;
        for (var attempt = 0; attempt < MaxRetriesOnDravikCommOpenChannel && Time.RealNow - start < 10; attempt++)
        {
            if (await DravikComm.OpenChannelAsync())
                return true;
            if (IsServerForeign)
                return false;
        }
        return false;
    }
}
