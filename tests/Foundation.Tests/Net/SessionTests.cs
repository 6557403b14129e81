/*
 * Plays a login and what follows it on a DravikComm whose channel the test controls, so that
 * answers, refusals, silence and broken links come exactly when they are wanted. Open prepares the
 * deserializers and settings and opens the channel, CreateSession sends the login, and
 * Channel.Answer or Channel.Receive speaks for the server. The callbacks for success, refusal and
 * closing write to one shared log, and the tests compare its lines in order, so the sequence of
 * callbacks is checked along with their number. What reaches the backend outside a frame is sent
 * through OnReceiveThread, after which Loop.Step runs the next frame.
 */
using Dravik.UserProto;
using Foundation.Core;
using Foundation.Net;
using Google.Protobuf;
using Lobby = Brevane.UserProto;
using LobbyExtension = Zelmora.Brevane.UserProto;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Foundation.Tests.Net;

public class SessionTests : ConnectionStage
{
    /// <summary>
    /// xUnit creates an instance for each test case, so the log starts empty. A test that looks at
    /// two connections in turn clears it in between.
    /// </summary>
    private readonly List<string> log = [];

    /// <summary>
    /// Settings and relay mode have to be in place before the channel opens, so reconnecting goes
    /// through OpenAgain alone and keeps them.
    /// </summary>
    private DravikComm Open()
    {
        Begin(new ZelmoraDravikDeserializer());
        Comm.SetupCommSettings(new CommSettings { DefaultCallbackLifetimeBehaviour = CallbackLifetimeBehaviour.Permanent });
        Comm.ActivateBrevaneRelayMode(new ZelmoraBrevaneDeserializer(), useSignedUserProperties: true);
        OpenAgain();
        return Comm;
    }

    /// <summary>
    /// Registers the closing callback anew for each connection. The tests that reopen expect a
    /// single "closed" line for the second connection, so the earlier registration must not survive
    /// the first close. TrimEnd removes the space that is left when there is no error text, which
    /// gives "closed RequestedClose".
    /// </summary>
    private void OpenAgain()
    {
        Loop.Run(Comm.OpenChannelAsync());
        Comm.RegisterOnCommClosedCallback(reason => log.Add($"closed {reason.Cause} {reason.ErrorMsg}".TrimEnd()));
    }

    /// <summary>
    /// The name is put before both possible lines, so two overlapping attempts can be told apart:
    /// "old " yields "old refused InternalError".
    /// </summary>
    private void CreateSession(string name = "") => Comm.CreateSession(
        new CreateSessionRequest(), _ => log.Add($"{name}session"), error => log.Add($"{name}refused {error.Reason}"));

    /// <summary>
    /// Each ticket is a service name and becomes an entry without a signature. Without arguments
    /// the session simply has no tickets.
    /// </summary>
    private DravikComm LogIn(params string[] tickets)
    {
        Open();
        CreateSession();
        var response = new CreateSessionResponse();
        response.SignedUserPropertiesList.AddRange(tickets.Select(service => new SignedUserProperties { Service = service }));
        Channel.Answer(new FromServer { CreateSessionResponse = response });
        return Comm;
    }

    /// <summary>
    /// A message before the login is refused with id 0 and never reaches the channel, which is why
    /// Assert.Single finds the login alone afterwards.
    /// </summary>
    [Fact]
    public void OnlyTheLoginLeavesBeforeThereIsASession()
    {
        var backend = Open();
        var early = backend.SendMessage(new LinkAccountRequest());
        Assert.Equal((SendOperation.Status.FailedToSend, 0ul), (early.SendStatus, early.AssignedId));

        CreateSession();
        Assert.Equal(FromClient.ContentOneofCase.CreateSessionRequest, Assert.Single(Channel.Sent).ContentCase);
        Channel.Answer(new FromServer { CreateSessionResponse = new() });
        Assert.Equal(SendOperation.Status.Sent, backend.SendMessage(new LinkAccountRequest()).SendStatus);

        // A second login during a session is neither sent nor reported: the log keeps its one
        // line, and the channel still holds just the first login and the LinkAccountRequest.
        CreateSession();
        Assert.Equal(["session"], log);
        Assert.Equal(2, Channel.Sent.Count);
    }

    /// <summary>
    /// The keys of the dictionary are the types that must arrive before success is reported, and
    /// the values are the messages passed along for them.
    /// </summary>
    [Fact]
    public void ASessionCanWaitForFurtherMessagesOnceEach()
    {
        Open().IgnoreAuthentication = true;
        var further = new Dictionary<Type, IMessage> { [typeof(WYX)] = new WYX(), [typeof(GetUserProfileResponse)] = new GetUserProfileRequest() };
        Comm.CreateSession(new CreateSessionRequest(), further, _ => log.Add("session"), _ => { });
        Channel.Receive(new FromServer { ClientContextId = Channel.Sent[0].ContextId, CreateSessionResponse = new() });
        Channel.Receive(new FromServer { Wyx = new() });
        // The repeated message must not stand in for the missing one. Plain counting would reach
        // two here and report the session before the profile has come.
        Channel.Receive(new FromServer { Wyx = new() });
        Assert.Empty(log);
        Channel.Receive(new FromServer { GetUserProfileResponse = new() });
        Assert.Equal(["session"], log);
    }

    /// <summary>
    /// Switching closes the old connection as a requested close and drops the login together with
    /// its tickets, so asking for "gameplay" gives null.
    /// </summary>
    [Fact]
    public void AnotherEndpointKnowsNothingOfTheSession()
    {
        var backend = LogIn("gameplay");
        backend.SwitchChannel(new FakeChannel());
        Assert.False(backend.IsAuthenticated);
        Assert.Null(backend.GetSignedUserPropertiesByType("gameplay"));
        Assert.Equal(["session", "closed RequestedClose"], log);
    }

    [Fact]
    public void WhoListensBeforeTheFirstConnectionAlsoHearsAnotherEndpoint()
    {
        Begin(null);
        // The listener is added before anything has been opened and before the switch, so it has
        // to belong to the backend and not to the channel that was in place then.
        Comm.AddMessageListener<WYX>(_ => log.Add("wallet"));
        var other = new FakeChannel();
        Comm.SwitchChannel(other);
        Loop.Run(Comm.OpenChannelAsync());
        other.Receive(new FromServer { Wyx = new() });
        Assert.Equal(["wallet"], log);
    }

    /// <summary>
    /// A service nobody knows does not disturb the login that mentions it; just asking for it by
    /// name throws.
    /// </summary>
    [Fact]
    public void TicketsAreKeptByServiceAndUnknownOnesCostNothing()
    {
        var backend = LogIn("brevane", "chat", "gameplay");

        Assert.Equal(["session"], log);
        Assert.NotNull(backend.GetSignedUserPropertiesByType("brevane"));
        Assert.NotNull(backend.GetSignedUserPropertiesByType("gameplay"));
        Assert.Throws<ArgumentOutOfRangeException>(() => backend.GetSignedUserPropertiesByType("chat"));

        // An update replaces the whole entry of its service, signature included, while the session
        // goes on.
        var renewed = new SignedUserProperties { Service = "brevane", Signature = ByteString.CopyFromUtf8("new") };
        Channel.Receive(new FromServer { SignedUserPropertiesUpdate = renewed });
        Assert.Equal(renewed, backend.GetSignedUserPropertiesByType("brevane"));

        backend.Close();
        // A known service without a ticket gives null, unlike the unknown "chat", which throws.
        Assert.Null(backend.GetSignedUserPropertiesByType("brevane"));
    }

    /// <summary>
    /// Both ways of failing give the same order: first the refusal, then the close that the client
    /// itself requests.
    /// </summary>
    [Fact]
    public void ARefusalAndSilenceAreReportedThenTheConnectionCloses()
    {
        Open();
        CreateSession();
        Channel.Answer(new FromServer { ConnectionError = new() { Reason = Reason.BadClientVersion } });
        Assert.Equal(["refused BadClientVersion", "closed RequestedClose"], log);
        Assert.False(Channel.IsOpen);
        log.Clear();

        OpenAgain();
        CreateSession();
        // Nothing answers this login, so the attempt has to end by its own time limit, within the
        // 11 granted here.
        Loop.RunUntil(() => log.Count > 0, limit: 11);
        Assert.Equal(["refused InternalError", "closed RequestedClose"], log);
    }

    /// <summary>
    /// The first attempt is still waiting when its link breaks, and its time runs out during the
    /// second session. That late refusal may be reported, but it must not close the new connection.
    /// </summary>
    [Fact]
    public void AnAttemptWhoseLinkWasLostDoesNotHarmTheNextSession()
    {
        Open();
        CreateSession("old ");
        Channel.Break();
        OpenAgain();
        CreateSession("new ");
        Channel.Answer(new FromServer { CreateSessionResponse = new() });

        // The condition is never true, so the loop runs to its full limit and the old attempt
        // certainly expires.
        Loop.RunUntil(() => false, limit: 11);

        Assert.Equal(["closed SocketInternalError broken", "new session", "old refused InternalError"], log);
        Assert.True(Comm.IsAuthenticated);
    }

    [Fact]
    public void AnAnswerThatIsReadAfterTheLinkWasLostOpensNoSession()
    {
        Open();
        CreateSession();

        // As it happens on the receive thread: the answer waits for the next frame, and the end of the stream comes at once.
        OnReceiveThread(() =>
        {
            Channel.Answer(new FromServer { CreateSessionResponse = new() });
            Channel.Break();
        });
        // The frame finds both the answer and the lost link. The loss wins: the attempt is
        // refused, although a valid answer had arrived.
        Loop.Step();
        Assert.Equal(["closed SocketInternalError broken", "refused InternalError"], log);

        // The answer left over from the broken connection must not get in the way of a new login.
        OpenAgain();
        CreateSession();
        Channel.Answer(new FromServer { CreateSessionResponse = new() });
        Assert.Equal("session", log[^1]);
    }

    /// <summary>
    /// A refusal followed at once by the end of the stream counts as a refusal. The close is
    /// therefore reported as requested and not as a socket error, here ahead of the refusal itself.
    /// </summary>
    [Fact]
    public void AServerThatRefusesAndHangsUpIsNotLost()
    {
        Open();
        CreateSession();
        OnReceiveThread(() =>
        {
            Channel.Answer(new FromServer { ConnectionError = new() { Reason = Reason.BadClientVersion } });
            Channel.Break();
        });
        Loop.Step();
        Assert.Equal(["closed RequestedClose", "refused BadClientVersion"], log);

        // That leniency ends with its connection: a link that breaks during the next attempt,
        // without any refusal, is a socket error again.
        OpenAgain();
        CreateSession();
        Channel.Break();
        Assert.Equal("closed SocketInternalError broken", log[^1]);
    }

    /// <summary>
    /// With a session open, the reason sent by the server takes precedence over the broken stream
    /// that follows it and appears in the text of the close.
    /// </summary>
    [Fact]
    public void AServerThatSaysWhyItHangsUpIsHeard()
    {
        LogIn();
        OnReceiveThread(() =>
        {
            Channel.Receive(new FromServer { ConnectionError = new() { Reason = Reason.LoggedInElsewhere } });
            Channel.Break();
        });
        Loop.Step();
        Assert.Equal(["session", "closed ServerConnectionError Connection Error: LoggedInElsewhere"], log);
    }

    [Fact]
    public void TheServerEndsASessionOnceAndARefusedReturnIsNoSecondEnd()
    {
        LogIn();
        Channel.Receive(new FromServer { ConnectionError = new() { Reason = Reason.LoggedInElsewhere } });
        // The session is already over, so this second error adds no line.
        Channel.Receive(new FromServer { ConnectionError = new() { Reason = Reason.PingTimeout } });
        Assert.Equal(["session", "closed ServerConnectionError Connection Error: LoggedInElsewhere"], log);
        Assert.False(Comm.IsAuthenticated);
        log.Clear();

        OpenAgain();
        CreateSession();
        // An error that answers a login is a refusal, so the close is a requested one and not
        // another ServerConnectionError.
        Channel.Answer(new FromServer { ConnectionError = new() { Reason = Reason.Unauthorized } });
        Assert.Equal(["refused Unauthorized", "closed RequestedClose"], log);
    }

    /// <summary>
    /// The pings arrive on another thread and no Loop.Step follows, so pong 1 can only have been
    /// sent outside a frame. Pings 2 and 3 come during too long a pause and are held until it ends,
    /// then answered in their order.
    /// </summary>
    [Fact]
    public void PingsAreAnsweredWithoutAFrameUnlessThePauseWasTooLong()
    {
        var backend = LogIn();
        Ping(1);
        Assert.Equal([1u], Pongs());

        // Pauses of less than a millisecond do not exist here, so every longer one is too long.
        backend.SetHeartbeatTimeout(1);
        ApplicationPause(true);
        Thread.Sleep(5);
        Ping(2);
        Ping(3);
        Assert.Equal([1u], Pongs());
        ApplicationPause(false);
        Assert.Equal([1u, 2u, 3u], Pongs());

        void Ping(uint id) => OnReceiveThread(() => Channel.Receive(new FromServer { Ping = new() { Id = id } }));

        // Skips the login, which is the first message sent. Everything after it has to be a pong
        // without a context id.
        IEnumerable<uint> Pongs()
        {
            Assert.All(Channel.Sent.Skip(1), message => Assert.True(message.ContextId.IsEmpty));
            return Channel.Sent.Skip(1).Select(message => message.Pong.Id);
        }
    }

    /// <summary>
    /// The request has id 0 and an empty context id, and so does what is sent. The reply names no
    /// request either, so it is found by its type.
    /// </summary>
    [Fact]
    public void LobbyMessagesTravelInsideThoseOfTheBackendWithoutAnId()
    {
        var backend = LogIn();
        var answer = backend.SendRequestWithReplyIdAsync<Lobby.EnterLobbyResponse>(new Lobby.EnterLobbyRequest { Matchmaking = new() }, out var id);
        Assert.Equal(0ul, id);
        Assert.True(Channel.Sent[^1].ContextId.IsEmpty);
        Assert.NotNull(Lobby.FromClient.Parser.ParseFrom(Channel.Sent[^1].BrevaneMsg).EnterLobbyRequest);

        Receive(new Lobby.FromServer { EnterLobbyResponse = new() { YourMemberId = 5 } });
        Assert.Equal(5u, Loop.Run(answer)!.YourMemberId);

        var tiers = new List<string>();
        backend.AddMessageListener<LobbyExtension.PlayWithServerBot>(message => tiers.Add(message.TierId));
        // Two wrappings: the extension becomes the opaque data of a lobby message, and that
        // becomes the bytes of a backend message. The listener receives the innermost one.
        var extension = new LobbyExtension.FromServer { PlayWithServerBot = new() { TierId = "t1" } };
        Receive(new Lobby.FromServer { GameSpecific = new() { GameOpaqueData = extension.ToByteString() } });
        Assert.Equal(["t1"], tiers);

        void Receive(Lobby.FromServer message) => Channel.Receive(new FromServer { BrevaneMsg = message.ToByteString() });
    }

    /// <summary>
    /// The entry of the other kind with version 1 is passed over, 42 is the first named one, and 43
    /// is no longer reported.
    /// </summary>
    [Fact]
    public void TheFirstNamedVersionOfEverySessionIsReported()
    {
        var versions = new List<int>();
        Open().RegisterToNewContentVersion(versions.Add);
        CreateSession();
        Channel.Answer(new FromServer
        {
            CreateSessionResponse = new()
            {
                SharedConfigInfos =
                {
                    new SharedConfigInfo { Wyx = new() { Version = 1 } },
                    new SharedConfigInfo { Named = new() { Version = 42 } },
                    new SharedConfigInfo { Named = new() { Version = 43 } },
                },
            },
        });
        Assert.Equal([42], versions);
    }

    [Fact]
    public void LostInternetClosesOnce()
    {
        var (losses, reachable) = (0, true);
        // The check and the callback run outside the test's thread, hence the Volatile and
        // Interlocked access to the two shared locals. At one check per millisecond, 20
        // milliseconds leave room for several.
        var monitor = new NetworkReachabilityMonitor(() => Interlocked.Increment(ref losses), TimeSpan.FromMilliseconds(1), () => Volatile.Read(ref reachable));
        monitor.Start();
        Thread.Sleep(20);
        Assert.Equal(0, Volatile.Read(ref losses));

        Volatile.Write(ref reachable, false);
        Assert.True(SpinWait.SpinUntil(() => Volatile.Read(ref losses) > 0, 30_000));
        // The network stays away during this pause, so a monitor that reported at each check would
        // count further than one.
        Thread.Sleep(20);
        Assert.Equal(1, losses);
    }

    /// <summary>
    /// Join waits until the action is done. The test thus keeps a fixed order although the work
    /// happens on a foreign thread.
    /// </summary>
    private static void OnReceiveThread(Action action)
    {
        var receiving = new Thread(() => action());
        receiving.Start();
        receiving.Join();
    }

    /// <summary>
    /// The handler is addressed by its name as text, so this string has to follow if the handler is
    /// renamed.
    /// </summary>
    private static void ApplicationPause(bool paused) => ApplicationEvents.Instance.Owner.SendMessage("OnAppPause", paused);
}
