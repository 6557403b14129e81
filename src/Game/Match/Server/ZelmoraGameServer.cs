using Engine;
using Foundation.Core;
using Foundation.Net;
using Google.Protobuf;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>The game's one access to match servers: each match has a connection of its own.</summary>
public sealed class ZelmoraGameServer
{
    private const double LongestOpeningInSeconds = 10;

    /// <summary>The connection that is wanted and works.</summary>
    private ZelmoraGameServerComm? open;

    /// <summary>The connection has ended without being asked to. Raised on the main thread, after everything that had arrived.</summary>
    public event Action? OnConnectionLost;

    /// <summary>Of the current match, or else of the last one. Null before the first.</summary>
    public ZelmoraGameServerComm? GameServerComm { get; private set; }

    /// <summary>Closes what was open before.</summary>
    public async Task<bool> Connect(string host, uint port)
    {
        CloseConnection();
        var comm = GameServerComm = new ZelmoraGameServerComm(host, (int)port);
        comm.Channel.ChannelClosed += (_, reason) => EngineThreadDispatcher.Invoke(() => OnClosed(comm, reason), false);
        comm.AddMessageListener<ConnectionError>(error => Log.Warning($"The match server refuses: {error.Reason}."));
        try
        {
            if (!await comm.OpenChannelAsync().WithTimeout(LongestOpeningInSeconds, TimeKind.Unscaled)) return false;
        }
        catch (TimeoutException)
        {
            comm.Dispose();
            return false;
        }
        open = comm;
        return comm.Channel.IsOpen;
    }

    /// <summary>Null when the server closes instead of answering.</summary>
    public Task<EnterRoomResponse?> EnterRoom(ulong roomPublicationId, ByteString userProperties, ByteString userPropertiesSignature) =>
        GameServerComm!.SendRequestAsync<EnterRoomResponse>(new EnterRoomRequest
        {
            RoomPublicationId = roomPublicationId, UserProperties = userProperties, UserPropertiesSignature = userPropertiesSignature,
        });

    /// <summary>Nothing waits for an answer: those that there are come as messages of their own.</summary>
    public void Send(IMessage message) => GameServerComm!.SendMessage(message);

    public void CloseConnection()
    {
        open = null;
        GameServerComm?.Close();
        GameServerComm?.Dispose();
    }

    private void OnClosed(ZelmoraGameServerComm comm, ChannelCloseReason reason)
    {
        if (comm != open) return;
        open = null;
        Log.Warning($"The match server is gone: {reason.ErrorMessage}");
        OnConnectionLost?.Invoke();
    }
}
