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

    /// <summary>Cancelled when the connection is no longer wanted, or has ended.</summary>
    private CancellationTokenSource closed = new();

    /// <summary>The connection has ended without being asked to. Raised on the main thread, after everything that had arrived.</summary>
    public event Action? OnConnectionLost;

    /// <summary>Of the current match, or else of the last one. Null before the first.</summary>
    public ZelmoraGameServerComm? GameServerComm { get; private set; }

    /// <summary>Closes what was open before.</summary>
    public async Task<bool> Connect(string host, uint port)
    {
        CloseConnection();
        var comm = GameServerComm = new ZelmoraGameServerComm(host, (int)port);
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
        Follow(comm);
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
        closed.Cancel();
        GameServerComm?.Close();
        GameServerComm?.Dispose();
    }

    private void Follow(ZelmoraGameServerComm comm)
    {
        closed = new CancellationTokenSource();
        var wanted = closed.Token;
        var channel = (TcpChannel)comm.Channel;
        // A line that is dead but not closed shows only by its silence. Pings come as often as from the backend.
        comm.CreateMessageListener<Ping>(_ => channel.GiveUpAfter(DravikComm.DefaultReadTimeoutForChannel)).OnBackgroundThread().Register();
        channel.ChannelClosed += (_, reason) => EngineThreadDispatcher.Invoke(() => Lose(reason.ErrorMessage), false);

        void Lose(string? why)
        {
            if (wanted.IsCancellationRequested) return;
            Log.Warning($"The match server is gone: {why}.");
            CloseConnection();
            OnConnectionLost?.Invoke();
        }
    }
}
