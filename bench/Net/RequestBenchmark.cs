using System.Net.Security;
using Dravik.UserProto;
using Engine;
using Foundation.Net;

namespace Bench.Net;

/// <summary>
/// One request after the other over one connection, beside the protocol runtime alone on the same kind of socket. A frame never waits
/// for the network: both read on a thread of their own, while the main thread steps on.
/// </summary>
internal sealed class RequestBenchmark : IBenchmark
{
    private static readonly GetUserProfileRequest Question = new() { UserId = "5f3a9c2e" };

    private int plainAnswers;

    public void Run(Measure measure)
    {
        using var loop = new GameLoop();
        using var server = new EchoServer();
        using var plain = server.Connect();
        using var comm = DravikComm.CreateDravikComm(server.Address, null, 20_000);
        loop.Run(comm.OpenChannelAsync(), realTime: true);
        comm.CreateSession(new CreateSessionRequest(), _ => { }, _ => { });
        loop.RunUntil(() => comm.IsAuthenticated, realTime: true);
        new Thread(() => ReadPlainAnswers(plain)) { IsBackground = true }.Start();

        measure.Compare("request and answer over TLS", () =>
        {
            var request = comm.SendRequestWithReplyIdAsync<GetUserProfileResponse>(Question, out _);
            while (!request.IsCompleted)
                loop.Step(1e-6);
        }, () =>
        {
            var answers = Volatile.Read(ref plainAnswers);
            BareProtocol.Write(new FromClient { ContextIdInteger = 1, GetUserProfileRequest = Question }, plain);
            while (Volatile.Read(ref plainAnswers) == answers)
                loop.Step(1e-6);
        }, timesPerRound: 2_000);
    }

    private void ReadPlainAnswers(SslStream stream)
    {
        try
        {
            while (FromServer.Parser.ParseFrom(BareProtocol.Read(stream)) is not null)
                Interlocked.Increment(ref plainAnswers);
        }
        catch (Exception failure) when (failure is IOException or ObjectDisposedException)
        {
            // The benchmark has ended.
        }
    }
}
