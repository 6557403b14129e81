/*
 * Starts the game's server inside this process and measures its first start, the entering of many
 * players, their memory and a question from all of them at once. Each client goes through the
 * asynchronous Enter, which connects and creates a session, while the main thread steps the loop
 * until the whole group is in. The visitors leave before the memory is first taken, and the
 * players stay connected until their questions are answered. The server is disposed before its
 * folder is deleted.
 */
using System.Diagnostics;
using Dravik.UserProto;
using Engine;
using Foundation.Net;
using LocalServer;

namespace Bench.Server;

/// <summary>Many players at once on the game's own server.</summary>
internal sealed class ServerBenchmark : IBenchmark
{
    private const int Players = 500, Visitors = 1000;

    public void Run(Measure measure)
    {
        // Clients hold a thread during their handshake. All of them in one process would keep the server from answering.
        ThreadPool.SetMinThreads(Players * 2, 100);
        using var loop = new GameLoop();
        var folder = Directory.CreateTempSubdirectory().FullName;
        var starting = Stopwatch.StartNew();
        // Task.Run starts the server without this thread's synchronization context, so its awaits
        // need not come back to a thread that is blocked here. All players connect from this one
        // machine, hence the high MostOfOneAddress.
        var server = Task.Run(() => GameServer.StartAsync(new ServerSettings(folder, loop.Assets.ContentFolder) { MostOfOneAddress = 100_000 })).GetAwaiter().GetResult();
        Console.WriteLine($"server: first start, with a new certificate        {starting.Elapsed.TotalMilliseconds,8:0} ms");

        var visitors = Stopwatch.StartNew();
        // Twenty groups of 50, each gone before the next enters. The figure printed is the whole
        // time divided by all visitors, not what one of them waits: 2,000 ms in total would show
        // as 2 ms each, though a group took 100.
        for (var i = 0; i < Visitors; i += 50) Leave(Enter(loop, server, 50));
        Console.WriteLine($"server: {Visitors} sessions, 50 at once                {visitors.Elapsed.TotalMilliseconds / Visitors,8:0.00} ms each");

        // Both readings force a collection first, so the difference is what the connected players
        // keep alive on the managed heap. Clients and server share this process, so it covers both
        // ends.
        var before = GC.GetTotalMemory(forceFullCollection: true);
        var players = Enter(loop, server, Players);
        Console.WriteLine($"server: {Players} players, both ends together           {(GC.GetTotalMemory(forceFullCollection: true) - before) / 1024.0 / Players,8:0} KB each");

        var asking = Stopwatch.StartNew();
        // ToArray sends all questions before the loop takes its first step, and the time runs
        // until the slowest answer is there.
        var answers = players.Select(player => player.Comm.SendRequestAsync<GetUserProfileResponse>(new GetUserProfileRequest { UserId = player.Id }, default)).ToArray();
        if (!loop.RunUntil(() => Array.TrueForAll(answers, answer => answer.IsCompleted), step: 0.001, realTime: true)) throw new TimeoutException("Some players got no answer.");
        Console.WriteLine($"server: one question of all {Players} at once            {asking.Elapsed.TotalMilliseconds,8:0} ms for all");

        Leave(players);
        Task.Run(() => server.DisposeAsync().AsTask()).GetAwaiter().GetResult();
        Directory.Delete(folder, true);
    }

    private static (DravikComm Comm, string Id)[] Enter(GameLoop loop, GameServer server, int count)
    {
        // ToArray starts all entries at once; without it, the lazy query would start them anew
        // with each enumeration.
        var entering = Enumerable.Range(0, count).Select(_ => Enter(server)).ToArray();
        if (!loop.RunUntil(() => Array.TrueForAll(entering, one => one.IsCompleted), step: 0.001, realTime: true)) throw new TimeoutException("Some players did not get in.");
        // All tasks are complete here, so Result does not block. If an entry failed, its exception
        // comes out at this point.
        return [.. entering.Select(one => one.Result)];
    }

    private static async Task<(DravikComm, string)> Enter(GameServer server)
    {
        var comm = DravikComm.CreateDravikComm($"tls://{server.Invitation}", null, 20_000);
        if (!await comm.OpenChannelAsync()) throw new IOException("The server took no further connection.");
        // Turns the two callbacks of CreateSession into one task: success yields the user's id, a
        // refusal becomes an IOException.
        var session = new TaskCompletionSource<string>();
        comm.CreateSession(
            new CreateSessionRequest { AccountCredentials = new() { UserStore = new() } },
            response => session.TrySetResult(response.UserId), error => session.TrySetException(new IOException($"Refused: {error.Reason}")));
        return (comm, await session.Task);
    }

    private static void Leave((DravikComm Comm, string Id)[] players)
    {
        foreach (var (comm, _) in players) comm.Dispose();
    }
}
