using System.Collections.Concurrent;
using System.Net.Sockets;
using System.Security.Cryptography;
using LocalServer.Connections;
using Rules.Tables;
using Zelmora.Gameplay.UserProto;
using Reason = Zelmora.Gameplay.UserProto.ConnectionError.Types.Reason;

namespace LocalServer.Matches;

/// <summary>Holds the rooms that are played in, and lets in whoever belongs there.</summary>
internal sealed class MatchServer : IAsyncDisposable
{
    private static readonly TimeSpan EntryTime = TimeSpan.FromSeconds(10);

    private readonly World world;
    private readonly Listener listener;
    private readonly ConcurrentDictionary<ulong, Room> rooms = new();
    private volatile bool isEnding;

    public MatchServer(World world)
    {
        this.world = world;
        listener = new Listener(world.Settings, world.Settings.MatchPort, ServeAsync);
    }

    public int Port => listener.Port;

    public void Start() => listener.Start();

    public ValueTask DisposeAsync()
    {
        isEnding = true;
        return listener.DisposeAsync();
    }

    /// <returns>The id by which players find the room.</returns>
    public ulong Open(TierInfoEntity tier, Contestant one, Contestant two)
    {
        var id = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(ulong)));
        var room = rooms[id] = new Room(world, tier, one, two);
        world.Background.Run(async ending =>
        {
            try
            {
                await room.RunAsync(ending);
            }
            finally
            {
                rooms.TryRemove(id, out _);
            }
        });
        return id;
    }

    /// <summary>Nobody plays two matches at a time: whoever enters one has left the former, and so has whoever signs in anew.</summary>
    public void LeaveOthers(string accountId, Room? entered = null)
    {
        foreach (var room in rooms.Values.Where(room => room != entered))
            if (room.SeatOf(accountId) is { IsTaken: true } former) room.Post(former, null);
    }

    private async Task ServeAsync(TcpClient client, RateLimit rate)
    {
        using var link = new MatchLink(client, rate, world.Clock);
        using var time = new CancellationTokenSource(EntryTime, world.Clock);
        if (await link.ReadAsync(time.Token) is not { MsgCase: FromClient.MsgOneofCase.EnterRoomRequest } entry) return;
        if (Admit(entry.EnterRoomRequest, link, out var room, out var seat) is { } refusal)
        {
            await link.SendAsync(new FromServer { ConnectionError = new() { Reason = refusal } });
            return;
        }
        LeaveOthers(seat!.AccountId, room);
        // First of all: a client that got an answer and no ping would wait for ever on a line that dies then.
        link.StartPings(world.Settings.PingPeriod);
        room!.Post(seat, entry);
        try
        {
            while (await link.ReadAsync() is { } message) room.Post(seat, message);
        }
        finally
        {
            // Nobody loses a match that the server breaks off.
            if (!isEnding) room.Post(seat, null);
        }
    }

    private Reason? Admit(EnterRoomRequest request, MatchLink link, out Room? room, out Seat? seat)
    {
        seat = null;
        if (!rooms.TryGetValue(request.RoomPublicationId, out room)) return Reason.RoomPublicationNotFound;
        if (world.Tickets.Verify(Accounts.Tickets.Gameplay, request.UserProperties, request.UserPropertiesSignature) is not { } account) return Reason.InvalidUserPropertiesSignature;
        seat = room.SeatOf(account);
        if (seat is null) return Reason.RoomNotFound;
        return seat.Take(link) ? null : Reason.GameHasAlreadyStarted;
    }
}
