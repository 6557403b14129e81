/*
 * Plays one side of a match over plain TCP, in frames of a length and a protobuf envelope.
 * EnterAsync connects and asks for the room; PlayAsync then reads one message after another,
 * answers where the match needs it, and returns when the game is finished. In each round
 * PrepareAsync sends the placements and then the ready message. The pitch carries what the server
 * has confirmed from one round to the next.
 */
using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net.Sockets;
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer;
using Zelmora.Gameplay.UserProto;
using FromClient = Zelmora.Gameplay.UserProto.FromClient;
using FromServer = Zelmora.Gameplay.UserProto.FromServer;

namespace Shared;

/// <summary>A player in a match who places what he can pay and is ready.</summary>
public sealed class MatchClient : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly TcpClient tcp = new();
    /// <summary>
    /// From footballer to node. PlayAsync enters a placement only when the server reports success,
    /// so a refused request leaves no trace here.
    /// </summary>
    private readonly Dictionary<uint, uint> pitch = [];

    public uint PlayerId { get; private set; }

    /// <summary>Where his footballers stand, by their ids.</summary>
    public IReadOnlyDictionary<uint, uint> Pitch => pitch;

    /// <summary>The opponent's line-up of each round, as he was told it.</summary>
    public ConcurrentQueue<TeamState> LineUps { get; } = [];

    /// <summary>
    /// On return the server's reply is still unread: PlayAsync takes it and learns the PlayerId
    /// from it.
    /// </summary>
    public static async Task<MatchClient> EnterAsync(Brevane.UserProto.GameplayMatchInfo match, SignedUserProperties ticket)
    {
        var client = new MatchClient();
        await client.tcp.ConnectAsync(match.ServerEndpoint.HostAndPort.Host, (int)match.ServerEndpoint.HostAndPort.Port);
        await client.SendAsync(new FromClient
        {
            EnterRoomRequest = new() { RoomPublicationId = match.RoomPublicationId, UserProperties = ticket.GameOpaqueData, UserPropertiesSignature = ticket.Signature },
        });
        return client;
    }

    /// <summary>Plays on; what is done with the results is the test's business.</summary>
    public async Task<GameFinished> PlayAsync(Action<RoundResult>? onResult = null)
    {
        while (true)
        {
            var message = await ReadAsync();
            switch (message.MsgCase)
            {
                case FromServer.MsgOneofCase.EnterRoomResponse:
                    PlayerId = message.EnterRoomResponse.PlayerId;
                    break;
                case FromServer.MsgOneofCase.RoundStarted:
                    await PrepareAsync(message.RoundStarted);
                    break;
                case FromServer.MsgOneofCase.PlaceFootballerResponse when message.PlaceFootballerResponse.Success?.UpdatedFootballer is { } placed:
                    pitch[placed.FootballerId] = placed.Position;
                    break;
                // Both sides are told apart by PlayerId, which is 0 until the EnterRoomResponse
                // has been read.
                case FromServer.MsgOneofCase.ReadyResponse when message.ReadyResponse.PlayerId != PlayerId:
                    LineUps.Enqueue(message.ReadyResponse.TeamState);
                    break;
                case FromServer.MsgOneofCase.RoundResult:
                    onResult?.Invoke(message.RoundResult);
                    await SendAsync(new FromClient { RoundAnimationFinished = new() });
                    break;
                case FromServer.MsgOneofCase.GameFinished:
                    return message.GameFinished;
            }
        }
    }

    /// <summary>Passes over pings.</summary>
    public async Task<FromServer> ReadAsync()
    {
        // One limit for the whole loop: pings do not renew it, so a server that sends nothing else
        // ends the call with a cancellation after 60 seconds.
        using var time = new CancellationTokenSource(Patience);
        while (true)
        {
            var header = new byte[4];
            await tcp.GetStream().ReadExactlyAsync(header, time.Token);
            // The length leaves out the four header bytes themselves: 00 00 01 2C announces 300
            // more bytes.
            var bytes = new byte[BinaryPrimitives.ReadInt32BigEndian(header)];
            await tcp.GetStream().ReadExactlyAsync(bytes, time.Token);
            var message = Zelmora.Gameplay.UserProto.Envelope.Parser.ParseFrom(bytes).MsgFromServer;
            if (message.Ping is null) return message;
        }
    }

    public async Task SendAsync(FromClient message)
    {
        var bytes = new Zelmora.Gameplay.UserProto.Envelope { MsgFromClient = message }.ToByteArray();
        var frame = new byte[4 + bytes.Length];
        BinaryPrimitives.WriteInt32BigEndian(frame, bytes.Length);
        bytes.CopyTo(frame, 4);
        await tcp.GetStream().WriteAsync(frame);
    }

    public void Dispose() => tcp.Dispose();

    private async Task PrepareAsync(RoundStarted round)
    {
        // Nodes 1 to 6 without the occupied ones, lowest first: with 1 and 3 taken, 2, 4, 5 and 6
        // remain. New cards get different nodes because each dequeues its own; the pitch changes
        // only later, when PlayAsync reads the answers.
        var free = new Queue<uint>(Enumerable.Range(1, 6).Select(i => (uint)i).Where(node => !pitch.ContainsValue(node)));
        foreach (var card in round.DrawnHand)
        {
            // A card that already stands on the pitch is sent to its own node again; a new one is
            // left out once no node is free.
            if (!pitch.TryGetValue(card, out var node) && !free.TryDequeue(out node)) continue;
            await SendAsync(new FromClient { PlaceFootballerRequest = new() { FootballerId = card, Position = node } });
        }
        await SendAsync(new FromClient { ReadyRequest = new() });
    }
}
