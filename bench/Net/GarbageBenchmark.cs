/*
 * Spoils valid frames at random and has each end read a million of them, counting those it
 * refuses. Run lets the server's serializer write the client's frames and the client's write the
 * server's, so each end reads what the other would send. What the client can read goes on through
 * MemoryChannel to the DravikComm and its handlers, while on the server's side the test ends with
 * the reading. Report does the damage, the counting and the timing for both.
 */
using System.Diagnostics;
using Dravik.UserProto;
using Engine;
using Foundation.Net;
using Google.Protobuf;
using Protocols;
using Zelmora.Dravik.UserProto;
using Lobby = Brevane.UserProto;

namespace Bench.Net;

/// <summary>A million damaged frames for each end. Whatever they hold, they may cost the frame or the connection, never the program.</summary>
internal sealed class GarbageBenchmark : IBenchmark
{
    private const int Frames = 1_000_000;

    private static readonly DravikMessageSerializer Client = DravikComm.CreateProtoMessageSerializer();

    private static readonly DravikServerSerializer Server =
        new(Envelope.Parser, FromClient.Parser, enableCompression: true, PacketHeaderType.FourBytesBigEndian);

    /// <summary>
    /// Two of these carry another serialized message as plain bytes. Damage there can leave the
    /// envelope readable and still spoil the inner message, which is parsed separately.
    /// </summary>
    private static readonly FromServer[] Answers =
    [
        new() { Ping = new() { Id = 7 } },
        new() { ContextIdInteger = 5, GetUserProfileResponse = new() { Success = new() { Id = "u", Fields = { new KV { Ns = "a", Key = "b", Int = 3 } } } } },
        new() { GameSpecific = new() { GameOpaqueData = new FromServerExtension { GetDeckResponse = new() { Success = new() { Deck = new() } } }.ToByteString() } },
        new() { BrevaneMsg = new Lobby.FromServer { LobbyUpdate = new() { NewMember = new() { MemberId = 3 } } }.ToByteString() },
        new() { Wyx = new() { WyxOpaqueData = ByteString.CopyFrom(new byte[400]) } },
    ];

    public void Run(Measure measure)
    {
        using var loop = new GameLoop();
        // The fixed seed makes the choices of frames and damage repeat from run to run. Both
        // reports draw from the same Random, so the server's damage depends on how much the
        // client's report has drawn before.
        var (channel, random, dropped) = (new MemoryChannel(), new Random(20_261_222), 0);
        // Counts each log entry, whatever its level or text. The delegate is kept in a variable
        // because the same one must be taken off the static event after the client's report.
        Action<LogLevel, string> count = (_, _) => dropped++;
        Log.Written += count;
        using var comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(new ZelmoraDravikDeserializer(), new ZelmoraBrevaneDeserializer()));

        var frames = Answers.Select(answer => Server.WriteObject(new Envelope { FromServerMsg = answer })).ToArray();
        Report("client", frames, random, frame => channel.Receive(Client.ReadObject(frame)));
        Console.WriteLine($"  of these, {dropped} messages were dropped");
        Log.Written -= count;

        var requests = new[] { new FromClient { ContextIdInteger = 1, CreateSessionRequest = new() { ClientVersion = "1.0" } }, new FromClient { Wyx = Answers[^1].Wyx } };
        Report("server", requests.Select(request => Client.WriteObject(new Envelope { FromClientMsg = request })).ToArray(), random, frame => Server.ReadObject(frame));
    }

    private static void Report(string end, byte[][] frames, Random random, Action<byte[]> read)
    {
        // The time includes making the damaged copies, not the reading alone.
        var (refused, watch) = (0, Stopwatch.StartNew());
        for (var i = 0; i < Frames; i++)
        {
            try
            {
                // Refusing a frame with one of the two exceptions below is an accepted outcome. An
                // exception of another kind is not caught here and ends the benchmark, which is
                // how a failure shows.
                read(Damage(frames[random.Next(frames.Length)], random));
            }
            catch (Exception failure) when (failure is InvalidDataException or InvalidProtocolBufferException)
            {
                refused++;
            }
        }
        Console.WriteLine($"garbage for the {end}: {Frames} frames, {refused} refused, {watch.Elapsed.TotalSeconds:0.0} s");
    }

    private static byte[] Damage(byte[] frame, Random random)
    {
        // One frame in four is cut to a random length, from nothing up to its full size. ToArray
        // copies, so the frame in the array stays whole for later rounds.
        var damaged = frame.AsSpan(0, random.Next(4) == 0 ? random.Next(frame.Length + 1) : frame.Length).ToArray();
        // Overwrites up to three bytes. With no cut (3 of 4) and no overwriting (1 of 4), 3 of 16
        // frames pass unharmed, so valid ones are mixed in. An empty frame has no byte to
        // overwrite, and indexing it would throw.
        for (var i = random.Next(4); i > 0 && damaged.Length > 0; i--)
            damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
        return damaged;
    }

    private sealed class MemoryChannel : AbstractChannel
    {
        public override bool IsOpen => true;

        /// <summary>
        /// Stands in for the network: raises the event for an arrived message. When the serializer
        /// yields null there is nothing to deliver.
        /// </summary>
        public void Receive(object? message)
        {
            if (message is not null)
                InvokeMessageReceivedEvent(message);
        }

        public override void Open(OpenResultCallback callback) => InvokeCallback(callback, true);

        public override Task<bool> OpenAsync() => Task.FromResult(true);

        public override void Close() { }

        public override void Send(object message, SendResultCallback? callback) => InvokeCallback(callback, message, true);
    }
}
