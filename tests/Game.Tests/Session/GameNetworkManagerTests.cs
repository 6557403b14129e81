/*
 * Tests how GameNetworkManager opens the channel, creates a session, reports its end and fetches
 * profiles. Create sets up the stage's Comm and Channel and writes each of the manager's events to
 * a log, so a test can check their order as well as their number. AnswerLoginsWith plays the
 * server for logins only; any other request stays unanswered until it times out. Time is that of
 * the stage's loop, which the tests move on to let those waits run out.
 */
using Dravik.UserProto;
using Engine;
using Engine.Container;
using Foundation.Net;
using Game.Accounts;
using Game.Session;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Game.Tests.Session;

public class GameNetworkManagerTests : ConnectionStage
{
    private readonly List<string> log = [];

    private GameNetworkManager Create()
    {
        // Comm is used on the next line, so the stage has to begin first.
        Begin(new ZelmoraDravikDeserializer());
        var manager = new GameNetworkManager(Comm, new ZelmoraBrevaneDeserializer());
        manager.OnBeginSessionCreation += () => log.Add("begin");
        manager.OnSessionCreated += _ => log.Add("created");
        manager.OnSessionCreateFailure += error => log.Add($"refused {error.Reason}");
        manager.OnConnectionError += error => log.Add($"error {error.Reason}");
        manager.OnCommClosed += reason => log.Add(reason.UnexpectedClose ? "lost" : "closed");
        return manager;
    }

    /// <summary>
    /// Replaces the former handler, so a later call changes the answer to the logins that follow.
    /// Each login gets a clone of its own, and nothing set on one message is carried over to the
    /// next.
    /// </summary>
    private void AnswerLoginsWith(FromServer answer) => Channel.OnSent = message =>
    {
        if (message.ContentCase == FromClient.ContentOneofCase.CreateSessionRequest)
            Channel.Answer(answer.Clone());
    };

    [Theory]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void FiveAttemptsAreMadeToOpenTheChannel(int failing, bool success)
    {
        var manager = Create();
        Channel.FailingOpens = failing;
        AnswerLoginsWith(new FromServer { CreateSessionResponse = new() });

        // InternalError is expected with success too: the reason only means something when the
        // first value is false.
        Assert.Equal((success, Reason.InternalError), Loop.Run(manager.ConnectToDravikAndCreateSessionAsync()));

        Assert.Equal(5, Channel.Opens);
        Assert.Equal(success, manager.IsConnected);
        // With 4 failures the fifth attempt opens the channel and one login is sent. With 5
        // nothing is sent, and "begin" is still logged once and not for each attempt.
        Assert.Equal(success ? 1 : 0, Channel.Sent.Count);
        Assert.Equal(success ? ["begin", "created"] : ["begin"], log);
    }

    [Fact]
    public void AServerThatAcceptsAndStaysSilentIsNotAskedFiveTimes()
    {
        var manager = Create();
        Channel.FailingOpens = 5;
        // Eleven seconds pass inside the first attempt. That uses up the time for connecting, so
        // the four attempts left are not made.
        Channel.OnOpening = () => Loop.Step(11);
        Assert.False(Loop.Run(manager.ConnectToDravikAndCreateSessionAsync()).Success);
        Assert.Equal(1, Channel.Opens);
    }

    [Fact]
    public void TheTimeOutOfALostAttemptLeavesTheNextSessionAlone()
    {
        var manager = Create();
        // Not awaited: no handler is set yet, so this login is still waiting for its answer when
        // the channel breaks.
        var lost = manager.ConnectToDravikAndCreateSessionAsync();
        Channel.Break();
        AnswerLoginsWith(new FromServer { CreateSessionResponse = new() });
        Assert.True(Loop.Run(manager.ConnectToDravikAndCreateSessionAsync()).Success);

        // Runs on until the first login's time is up. The second session must survive that, and
        // the log must show no further close.
        Assert.False(Loop.Run(lost, limit: 11).Success);
        Assert.True(manager.IsConnected);
        Assert.Equal(["begin", "lost", "begin", "created"], log);
    }

    [Fact]
    public void AnOldClientIsRememberedUntilTheNextLogin()
    {
        var manager = Create();
        AnswerLoginsWith(new FromServer { ConnectionError = new() { Reason = Reason.BadClientVersion } });
        Assert.Equal((false, Reason.BadClientVersion), Loop.Run(manager.ConnectToDravikAndCreateSessionAsync()));
        Assert.True(manager.HasBadClientVersion);
        Assert.Contains("refused BadClientVersion", log);

        AnswerLoginsWith(new FromServer { CreateSessionResponse = new() });
        Assert.True(Loop.Run(manager.ConnectToDravikAndCreateSessionAsync()).Success);
        // The flag is cleared by a new login, so an updated game is not held back by the former
        // refusal.
        Assert.False(manager.HasBadClientVersion);
    }

    [Fact]
    public void ALostConnectionAndAWantedCloseAreToldApart()
    {
        var manager = Create();
        AnswerLoginsWith(new FromServer { CreateSessionResponse = new() });
        Loop.Run(manager.ConnectToDravikAndCreateSessionAsync());
        Channel.Break();
        Assert.False(manager.IsConnected);

        Loop.Run(manager.ConnectToDravikAndCreateSessionAsync());
        Assert.True(manager.IsConnected);
        manager.CloseConnection();
        Assert.False(manager.IsConnected);
        // A break arrives with UnexpectedClose set and is logged as "lost"; CloseConnection
        // arrives without it.
        Assert.Equal(["begin", "created", "lost", "begin", "created", "closed"], log);
    }

    [Fact]
    public void AProfileThatTheServerNeverSendsHoldsNothingUpForEver()
    {
        var manager = Create();
        AnswerLoginsWith(new FromServer { CreateSessionResponse = new() });
        Loop.Run(manager.ConnectToDravikAndCreateSessionAsync());
        // Counted after the login, so that a listener left behind by the timed-out request would
        // show below.
        var listeners = Comm.ListenerCount;

        // An empty id gives null at once; the login remains the only message sent.
        Assert.Null(Loop.Run(manager.UpdateProfileAsync("")));
        Assert.Single(Channel.Sent);
        var request = manager.UpdateProfileAsync("u");
        Assert.Null(Loop.Run(request, limit: 31));
        Assert.Equal(listeners, Comm.ListenerCount);

        var profiles = new ProfileManager(null!, DataAsset.Create<CountryInfoCollection>(), DataAsset.Create<CoachInfo>());
        // An old name has to be there first, or the check at the end could not tell a cleared
        // profile from one that was never filled.
        profiles.OpponentUserProfileManager.UpdateFields(new DisplayNameField { Value = "the last opponent" });
        var services = new DiContainer();
        services.Bind<ProfileManager>().FromInstance(profiles);
        services.Inject(manager);
        var left = manager.UpdateOpponentProfileAsync("left");
        // Takes the context id from the last message sent, so it has to be built before the next
        // request goes out.
        var late = new FromServer { ClientContextId = Channel.Sent[^1].ContextId, GetUserProfileResponse = new() { Success = new() { DisplayName = "who has left" } } };
        var next = manager.UpdateOpponentProfileAsync("next");
        // The answer for the opponent who left arrives while the next one is awaited. It must not
        // fill the next one's profile, which gets no answer and so ends without a name.
        Channel.Receive(late);
        Loop.Run(Task.WhenAll(left, next), limit: 31);
        Assert.True(profiles.OpponentUserProfileManager.TryGetField<DisplayNameField>(out var name));
        Assert.True(string.IsNullOrEmpty(name!.Value), name.Value);
    }

    [Fact]
    public void TheServersClockIsConvertedToThisDevices()
    {
        Create();
        var now = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        Loop.Clock.UtcNow = () => now;
        var local = new DateTimeOffset(now).ToUnixTimeSeconds();
        var converter = new ServerTimestampConverter(Comm);
        // Before a session has told the server's time there is no offset, and 7 stays 7.
        Assert.Equal(7, converter.ConvertServerToLocalTimestamp(7));

        Channel.Receive(new FromServer { CreateSessionResponse = new() { UnixEpoch = local + 3600.5 } });

        // The server is 3600.5 seconds ahead, so its present moment leaves 0 seconds. A moment 60
        // seconds earlier gives -60: time that has passed is not cut off at zero.
        Assert.Equal(0, converter.ConvertServerTimestampToTimeLeft(local + 3600.5));
        Assert.Equal(-60, converter.ConvertServerTimestampToTimeLeft(local + 3540.5));
        // 3601 - 3600.5 leaves half a second, which is not rounded up to the next whole one.
        Assert.Equal(local, converter.ConvertServerToLocalTimestampAsLong(local + 3601));
    }
}
