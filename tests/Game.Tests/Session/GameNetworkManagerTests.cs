using Dravik.UserProto;
using Engine;
using Foundation.Net;
using Game.Session;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Game.Tests.Session;

public class GameNetworkManagerTests : IDisposable
{
    private readonly FakeChannel channel = new();
    private readonly List<string> log = [];
    private GameLoop? loop;
    private DravikComm? comm;

    public void Dispose()
    {
        comm?.Dispose();
        loop?.Dispose();
    }

    private GameNetworkManager Create()
    {
        loop = new GameLoop();
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(new ZelmoraDravikDeserializer()));
        var manager = new GameNetworkManager(comm, new ZelmoraBrevaneDeserializer());
        manager.OnBeginSessionCreation += () => log.Add("begin");
        manager.OnSessionCreated += _ => log.Add("created");
        manager.OnSessionCreateFailure += error => log.Add($"refused {error.Reason}");
        manager.OnConnectionError += error => log.Add($"error {error.Reason}");
        manager.OnCommClosed += reason => log.Add(reason.UnexpectedClose ? "lost" : "closed");
        return manager;
    }

    private void AnswerLoginsWith(FromServer answer) => channel.OnSent = message =>
    {
        if (message.ContentCase == FromClient.ContentOneofCase.CreateSessionRequest)
            channel.Answer(answer.Clone());
    };

    [Theory]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void FiveAttemptsAreMadeToOpenTheChannel(int failing, bool success)
    {
        var manager = Create();
        channel.FailingOpens = failing;
        AnswerLoginsWith(new FromServer { CreateSessionResponse = new() });

        Assert.Equal((success, Reason.InternalError), loop!.Run(manager.ConnectToDravikAndCreateSessionAsync()));

        Assert.Equal(5, channel.Opens);
        Assert.Equal(success, manager.IsConnected);
        Assert.Equal(success ? 1 : 0, channel.Sent.Count);
        Assert.Equal(success ? ["begin", "created"] : ["begin"], log);
    }

    [Fact]
    public void AServerThatAcceptsAndStaysSilentIsNotAskedFiveTimes()
    {
        var manager = Create();
        channel.FailingOpens = 5;
        channel.OnOpening = () => loop!.Step(11);
        Assert.False(loop!.Run(manager.ConnectToDravikAndCreateSessionAsync()).Success);
        Assert.Equal(1, channel.Opens);
    }

    [Fact]
    public void TheTimeOutOfALostAttemptLeavesTheNextSessionAlone()
    {
        var manager = Create();
        var lost = manager.ConnectToDravikAndCreateSessionAsync();
        channel.Break();
        AnswerLoginsWith(new FromServer { CreateSessionResponse = new() });
        Assert.True(loop!.Run(manager.ConnectToDravikAndCreateSessionAsync()).Success);

        Assert.False(loop.Run(lost, limit: 11).Success);
        Assert.True(manager.IsConnected);
        Assert.Equal(["begin", "lost", "begin", "created"], log);
    }

    [Fact]
    public void AnOldClientIsRememberedUntilTheNextLogin()
    {
        var manager = Create();
        AnswerLoginsWith(new FromServer { ConnectionError = new() { Reason = Reason.BadClientVersion } });
        Assert.Equal((false, Reason.BadClientVersion), loop!.Run(manager.ConnectToDravikAndCreateSessionAsync()));
        Assert.True(manager.HasBadClientVersion);
        Assert.Contains("refused BadClientVersion", log);

        AnswerLoginsWith(new FromServer { CreateSessionResponse = new() });
        Assert.True(loop.Run(manager.ConnectToDravikAndCreateSessionAsync()).Success);
        Assert.False(manager.HasBadClientVersion);
    }

    [Fact]
    public void ALostConnectionAndAWantedCloseAreToldApart()
    {
        var manager = Create();
        AnswerLoginsWith(new FromServer { CreateSessionResponse = new() });
        loop!.Run(manager.ConnectToDravikAndCreateSessionAsync());
        channel.Break();
        Assert.False(manager.IsConnected);

        loop.Run(manager.ConnectToDravikAndCreateSessionAsync());
        Assert.True(manager.IsConnected);
        manager.CloseConnection();
        Assert.False(manager.IsConnected);
        Assert.Equal(["begin", "created", "lost", "begin", "created", "closed"], log);
    }

    [Fact]
    public void AProfileThatTheServerNeverSendsHoldsNothingUpForEver()
    {
        var manager = Create();
        AnswerLoginsWith(new FromServer { CreateSessionResponse = new() });
        loop!.Run(manager.ConnectToDravikAndCreateSessionAsync());
        var listeners = comm!.ListenerCount;

        Assert.Null(loop.Run(manager.UpdateProfileAsync("")));
        Assert.Single(channel.Sent);
        var request = manager.UpdateProfileAsync("u");
        Assert.Null(loop.Run(request, limit: 31));
        Assert.Equal(listeners, comm.ListenerCount);
    }

    [Fact]
    public void TheServersClockIsConvertedToThisDevices()
    {
        Create();
        var now = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        loop!.Clock.UtcNow = () => now;
        var local = new DateTimeOffset(now).ToUnixTimeSeconds();
        var converter = new ServerTimestampConverter(comm!);
        Assert.Equal(7, converter.ConvertServerToLocalTimestamp(7));

        channel.Receive(new FromServer { CreateSessionResponse = new() { UnixEpoch = local + 3600.5 } });

        Assert.Equal(0, converter.ConvertServerTimestampToTimeLeft(local + 3600.5));
        Assert.Equal(-60, converter.ConvertServerTimestampToTimeLeft(local + 3540.5));
        Assert.Equal(local, converter.ConvertServerToLocalTimestampAsLong(local + 3601));
    }
}
