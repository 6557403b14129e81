/*
 * Runs the client over real sockets to a TLS server, with a proxy between them that delays,
 * splits, freezes, corrupts or cuts the stream. Start has to come first in a test, as it creates
 * the loop, server, proxy and client that the other helpers use. LogIn opens the channel and
 * creates a session, Ask sends a profile request, and Await runs the game loop in real time until
 * a task is done. Reasons for closing are collected in a list that the callback and HasClosed
 * access under a lock.
 */
using System.Diagnostics;
using Dravik.UserProto;
using Engine;
using Foundation.Net;

namespace Foundation.Tests.Net;

/// <summary>Sessions over a real connection with TLS, while the network between client and server misbehaves.</summary>
public class NetworkFaultTests : IDisposable
{
    private readonly List<CommCloseReason> closes = [];
    private GameLoop? loop;
    private TlsBackend? backend;
    private FaultyProxy? proxy;
    private DravikComm? comm;

    /// <summary>
    /// Goes from the client back to the loop, the reverse of the order of creation. The fields are
    /// null if the test failed before Start created them.
    /// </summary>
    public void Dispose()
    {
        comm?.Dispose();
        proxy?.Dispose();
        backend?.Dispose();
        loop?.Dispose();
    }

    private void Start(int readTimeout = 20_000)
    {
        loop = new GameLoop();
        // A login gets a session. Anything else is treated as a profile request and gets its own
        // user id back, so a test can tell the answers apart.
        backend = new TlsBackend
        {
            Answer = message => message.ContentCase == FromClient.ContentOneofCase.CreateSessionRequest
                ? new FromServer { CreateSessionResponse = new() { UserId = "u" } }
                : new FromServer { GetUserProfileResponse = new() { Success = new() { Id = message.GetUserProfileRequest.UserId } } },
        };
        proxy = new FaultyProxy(backend.Port);
        // The client dials the proxy but expects the fingerprint of the server, because the proxy
        // just passes the encrypted bytes on.
        comm = DravikComm.CreateDravikComm($"tls://localhost:{proxy.Port}#{backend.Fingerprint}", null, readTimeout);
    }

    /// <summary>Short frames: most of these tests wait for the network.</summary>
    private T Await<T>(Task<T> task)
    {
        loop!.RunUntil(() => task.IsCompleted, step: 0.001, realTime: true);
        return loop.Run(task);
    }

    /// <summary>
    /// False means that the channel did not open or that the server refused the session.
    /// </summary>
    private bool LogIn()
    {
        var session = new TaskCompletionSource<bool>();
        if (!Await(comm!.OpenChannelAsync()))
            return false;
        comm.RegisterOnCommClosedCallback(reason => { lock (closes) closes.Add(reason); });
        comm.CreateSession(new CreateSessionRequest(), _ => session.TrySetResult(true), _ => session.TrySetResult(false));
        return Await(session.Task);
    }

    private Task<GetUserProfileResponse?> Ask(string id) =>
        comm!.SendRequestWithReplyIdAsync<GetUserProfileResponse>(new GetUserProfileRequest { UserId = id }, out _);

    private bool HasClosed()
    {
        lock (closes) return closes.Count > 0;
    }

    /// <summary>
    /// The pieces range from 64 KB to a single byte. The id of 300 characters makes a message
    /// longer than a piece of 100 bytes, so it has to be put together from several reads.
    /// </summary>
    [Theory]
    [InlineData(20, 64 * 1024)]
    [InlineData(0, 1)]
    [InlineData(1, 100)]
    public void ASlowAndPiecemealStreamOnlyTakesLonger(int delay, int pieceLength)
    {
        Start();
        (proxy!.DelayInMilliseconds, proxy.PieceLength) = (delay, pieceLength);
        Assert.True(LogIn());
        var longId = new string('x', 300);
        var answers = new[] { "a", longId, "b" }.Select(Ask).ToArray();
        Assert.Equal(["a", longId, "b"], answers.Select(answer => Await(answer)!.Success.Id));
        Assert.Empty(closes);
    }

    [Theory]
    [InlineData("cut")]
    [InlineData("frozen")]
    [InlineData("corrupt")]
    public void ABrokenStreamIsReportedOnceAndTheNextSessionWorks(string fault)
    {
        // Only silence has to be waited for.
        Start(readTimeout: fault == "frozen" ? 3_000 : 20_000);
        // The fault starts after a working login, so it hits an open session and not the
        // handshake.
        Assert.True(LogIn());

        // No answer may get through before the link is cut.
        proxy!.IsFrozen = fault != "corrupt";
        proxy.IsCorrupting = fault == "corrupt";
        var request = Ask("a");
        if (fault == "cut")
            proxy.Cut();

        // The waiting request ends with null instead of an exception. The close is reported
        // through its own callback, so it is waited for separately.
        Assert.Null(Await(request));
        Assert.True(loop!.RunUntil(HasClosed, realTime: true));
        Assert.False(comm!.IsAuthenticated);
        proxy.Heal();
        Assert.True(LogIn());
        Assert.Equal("b", Await(Ask("b"))!.Success.Id);
        // Checked after the second session has worked, so that a late second report of the same
        // fault would also be noticed.
        Assert.Equal(CauseScope.SocketInternalError, Assert.Single(closes).Cause);
        Assert.NotEqual("", closes[0].ErrorMsg);
    }

    [Fact]
    public void AThousandConnectionsLeaveNothingBehind()
    {
        Start();
        Assert.True(LogIn());
        comm!.Close();
        // Counted after one complete login, so that what is set up once and kept is part of the
        // baseline.
        var listeners = comm.ListenerCount;
        var (threads, handles) = Count();

        for (var i = 0; i < 20; i++)
        {
            Assert.True(LogIn());
            comm.Close();
        }
        Assert.Equal(listeners, comm.ListenerCount);

        // Goes straight to the server, without the proxy, so that the client's channels are what
        // is measured.
        var address = new Uri($"tls://localhost:{backend!.Port}#{backend.Fingerprint}");
        // One thread or handle left by each of the 1,000 channels would exceed the allowance of
        // 500 below.
        loop!.Run(Parallel.ForAsync(0, 1_000, async (_, _) =>
        {
            using var channel = DravikComm.CreateTcpChannel(address, 20_000, useSsl: true);
            Assert.True(await channel.OpenAsync());
        }), limit: 200, realTime: true);
        // The pool keeps threads of its own for a while: only what grows with the connections counts.
        Assert.True(
            SpinWait.SpinUntil(() => Count().Threads < threads + 500 && Count().Handles < handles + 500, 30_000),
            $"{(threads, handles)} became {Count()}");

        static (int Threads, int Handles) Count()
        {
            // A Process object caches what it has read, so a new one is needed for fresh numbers.
            using var process = Process.GetCurrentProcess();
            return (process.Threads.Count, process.HandleCount);
        }
    }
}
