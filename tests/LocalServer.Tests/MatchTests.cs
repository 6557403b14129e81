/*
 * Plays matches against a running server and checks who meets whom, how rounds and matches end,
 * and what is paid for them. A player logs in through TestClient, searches, reads his opponent and
 * his invitation, and then enters the match on a second connection, a MatchClient, with his
 * MatchTicket. Each test has a server of its own in the test field, and a test that changes its
 * settings restarts it before anybody logs in. Messages are read strictly in order, so a helper
 * that skips some of them loses them for later reads.
 */
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Accounts;
using Microsoft.Extensions.Time.Testing;
using Rules.Configuration;
using Rules.Tables;
using Zelmora.Dravik.UserProto;
using Zelmora.Gameplay.UserProto;
using FromClient = Dravik.UserProto.FromClient;
using Lobby = Brevane.UserProto;
using MatchCase = Zelmora.Gameplay.UserProto.FromServer.MsgOneofCase;
using Reason = Zelmora.Gameplay.UserProto.ConnectionError.Types.Reason;
using RerollReason = Zelmora.Gameplay.UserProto.RerollHandResponse.Types.Failure.Types.Reason;

namespace LocalServer.Tests;

public sealed class MatchTests : IAsyncLifetime
{
    private readonly List<IDisposable> clients = [];
    private TestServer test = null!;

    public async Task InitializeAsync() => test = await TestServer.StartAsync();

    /// <summary>
    /// Clients go before the server they are connected to. Some tests have closed a client already,
    /// so closing it again must do no harm.
    /// </summary>
    public async Task DisposeAsync()
    {
        foreach (var client in clients) client.Dispose();
        await test.DisposeAsync();
    }

    /// <summary>
    /// Plays one match through and recounts everything the server says about it: the score after
    /// each round, the winner and the coins.
    /// </summary>
    [Fact]
    public async Task AMatchAgainstABotIsPlayedToItsEndAndPaidOnce()
    {
        var (player, match) = await MeetBotAsync();
        var rounds = new List<Zelmora.Gameplay.UserProto.RoundResult>();
        var end = await match.PlayAsync(rounds.Add);

        Assert.InRange(rounds.Count, 3, 5);
        Assert.All(rounds, round => Assert.Equal(RoundEvent.EventOneofCase.KickoffEvent, round.Events[0].EventCase));
        // The scoreboard is a running total. If side 1 scores in the first and third rounds only,
        // its goals must read 1, 1, 2.
        Assert.All(rounds, (round, i) => Assert.Equal(new Scoreboard { Player1 = GoalsOf(1, i + 1), Player2 = GoalsOf(2, i + 1) }, round.Scoreboard));
        Assert.Equal(rounds[^1].Scoreboard, end.Scoreboard);
        // A draw has no Winner, and 0 stands for that on both sides of the comparison.
        var winner = end.Scoreboard.Player1.CompareTo(end.Scoreboard.Player2) switch { > 0 => 1u, < 0 => 2u, _ => 0u };
        Assert.Equal(winner, end.Winner?.WinnerPlayerId ?? 0);

        // He has it before he claims it: else he would claim no defeat.
        var wallet = await player.AskAsync(new FromClient { Wyx = new() { WyxOpaqueData = new Wyx.Proto.FromClient { GetStateReq = new() }.ToByteString() } });
        var pay = await CollectAsync(player, end.RewardToken);
        var coins = Wyx.Proto.FromServer.Parser.ParseFrom(pay.Success.WyxOpaqueData).WalletUpdate.WalletProductChanges[0];
        // A new account holds 100 coins, so the final value has to be 100 plus what the match has
        // paid.
        Assert.Equal(("coin", 100UL + (ulong)coins.Changes[0].Delta), (coins.ProductId, coins.Changes[0].FinalValue));
        Assert.Equal(coins.Changes[0].FinalValue, CoinsIn(wallet.Wyx.WyxOpaqueData));
        Assert.True(pay.Success.GetPointsBankResponse.Success.CurrentPoints < 60);
        // A second claim gets an equal answer, not an error, so a client may repeat it. With the
        // same token another account gets Invalid.
        Assert.Equal(pay, await CollectAsync(player, end.RewardToken));
        Assert.Equal(CollectMatchRewardResponse.Types.Failure.Types.Reason.Invalid, (await CollectAsync(await LogInAsync(), end.RewardToken)).Failure.Reason);

        // Only the last event of a round can be its goal. If that is no shot, ShootEvent is null
        // and the pattern doesn't match, so the round counts for neither side.
        uint GoalsOf(uint side, int played) => (uint)rounds.Take(played).Count(round => round.Events[^1].ShootEvent is { IsGoal: true } shot && shot.AttackerPlayerId == side);
    }

    /// <summary>
    /// The ready request carries no level, so the 5 in the answer can come only from the stored
    /// wallet that was changed before the server started again.
    /// </summary>
    [Fact]
    public async Task FootballersPlayAtTheLevelThatTheirPlayerHasPaidFor()
    {
        var player = await ComeBackAsync(record => record.Economy.Wallet["ludo"]["level"] = 5);
        await player.SearchAsync(isBotTier: true);
        var match = await EnterAsync(await player.NextInvitationAsync(), player);
        await NextAsync(match, MatchCase.RoundStarted);
        await match.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { ReadyRequest = new() });
        var keeper = Assert.Single((await NextAsync(match, MatchCase.ReadyResponse)).ReadyResponse.TeamState.Footballers);
        Assert.Equal((1u, 5u), (keeper.FootballerId, keeper.FootballerLevel));
    }

    /// <summary>
    /// Follows two players from the search into one room, turns away those who don't belong there,
    /// and then lets one of them quit.
    /// </summary>
    [Fact]
    public async Task TwoPlayersMeetAndWhoeverQuitsLoses()
    {
        var (one, two) = (await LogInAsync(), await LogInAsync());
        await one.SearchAsync(isBotTier: false);
        await two.SearchAsync(isBotTier: false);
        Assert.Equal((two.Session.UserId, one.Session.UserId), (await one.NextOpponentAsync(), await two.NextOpponentAsync()));
        var (first, second) = (await one.NextInvitationAsync(), await two.NextInvitationAsync());
        Assert.Equal(first.RoomPublicationId, second.RoomPublicationId);

        // Nobody else gets in, and nobody twice.
        var stranger = await LogInAsync();
        // The stranger's ticket is genuine but not for this room, and he is told only that there
        // is no such room.
        Assert.Equal(Reason.RoomNotFound, (await (await EnterAsync(first, stranger)).ReadAsync()).ConnectionError.Reason);
        // The properties are those of an invited player and only the signature is wrong, so
        // nothing else can be the reason for the refusal.
        var forged = new SignedUserProperties { GameOpaqueData = one.MatchTicket.GameOpaqueData, Signature = ByteString.CopyFrom(1) };
        Assert.Equal(Reason.InvalidUserPropertiesSignature, (await Keep(await MatchClient.EnterAsync(first, forged)).ReadAsync()).ConnectionError.Reason);

        var (staying, quitting) = (await EnterAsync(first, one), await EnterAsync(second, two));
        // Not awaited yet: this side has to go on reading and answering while the test acts for
        // the other one.
        var playing = staying.PlayAsync();
        Assert.NotNull((await quitting.ReadAsync()).EnterRoomResponse);
        Assert.NotNull((await quitting.ReadAsync()).RoundStarted);
        await quitting.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { QuitRoomRequest = new() });
        var end = await playing;
        Assert.Equal((staying.PlayerId, one.Session.UserId), (end.Winner.WinnerPlayerId, end.Winner.WinnerUserId));
        // Whoever quits is told the result as well, and it names the same winner.
        Assert.Equal(staying.PlayerId, (await quitting.PlayAsync()).Winner.WinnerPlayerId);
    }

    [Fact]
    public async Task ABeginnerDoesNotMeetWhoeverPlaysInALaterStadium()
    {
        // This has to come before the beginner logs in, because it restarts the server and would
        // cut his connection.
        var champion = await ComeBackAsync(record => record.Economy.Trophies = 1300);
        var beginner = await LogInAsync();
        await champion.SearchAsync(isBotTier: false);
        await beginner.SearchAsync(isBotTier: false);
        Assert.StartsWith("bot-", await beginner.NextOpponentAsync());
    }

    [Fact]
    public async Task NobodyIsLedToAPlayerWhoHasTurnedBackAtOnce()
    {
        // The restart makes the server run with the changed settings. It also ends the connections
        // there are, so players log in only afterwards.
        test.Settings = test.Settings with { PauseLength = 1 };
        await test.RestartAsync();
        var (waiting, fickle) = (await LogInAsync(), await LogInAsync());
        await waiting.SearchAsync(isBotTier: false);
        // By now he can be found.
        await Task.Delay(900);
        await fickle.SearchAsync(isBotTier: false);
        await fickle.SendAsync(new FromClient { BrevaneMsg = new Lobby.FromClient { LeaveLobby = new() }.ToByteString() });
        Assert.StartsWith("bot-", await waiting.NextOpponentAsync());
    }

    [Fact]
    public async Task WhoseOpponentsKeepLeavingMeetsABot()
    {
        test.Settings = test.Settings with { PauseLength = 0.5 };
        await test.RestartAsync();
        var (waiting, fickle) = (await LogInAsync(), await LogInAsync());
        await waiting.SearchAsync(isBotTier: false);
        // He is let down twice. On the third search the same player is available again, yet the
        // waiting one must get a bot.
        for (var i = 0; i < 2; i++)
        {
            await fickle.SearchAsync(isBotTier: false);
            Assert.Equal(fickle.Session.UserId, await waiting.NextOpponentAsync());
            await fickle.SendAsync(new FromClient { BrevaneMsg = new Lobby.FromClient { LeaveLobby = new() }.ToByteString() });
            // Reading this before the next search makes sure that the server has dealt with the
            // departure. It also takes the message out of the way of the next NextOpponentAsync.
            Assert.NotNull(Lobby.FromServer.Parser.ParseFrom((await waiting.NextPushAsync()).BrevaneMsg).LobbyUpdate.MemberLeft);
        }
        await fickle.SearchAsync(isBotTier: false);
        Assert.StartsWith("bot-", await waiting.NextOpponentAsync());
    }

    [Fact]
    public async Task WhoIsReadyBeforeTheFirstRoundIsAsGoodAsSilent()
    {
        var ((one, first), (two, second)) = await MeetAsync();
        var hasty = await EnterAsync(first, one);
        // Sent while the second player is still missing. The next two messages must be the answer
        // to entering and the start of the round, with neither a ready answer nor an error between
        // them.
        await hasty.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { ReadyRequest = new() });
        Assert.NotNull((await hasty.ReadAsync()).EnterRoomResponse);
        await EnterAsync(second, two);
        Assert.Equal(MatchCase.RoundStarted, (await hasty.ReadAsync()).MsgCase);
    }

    /// <summary>
    /// One player gets ready at once and the other takes his time. What the slow one is told about
    /// the field of the hasty one is read twice: before he is ready himself, when it must be empty,
    /// and after that, when it must not be.
    /// </summary>
    [Fact]
    public async Task WhoeverIsStillPreparingSeesNoMoreThanTheLastRoundHasShown()
    {
        var ((hasty, first), (slow, second)) = await MeetAsync();
        // Left running without being awaited, so that the hasty player gets ready on his own while
        // the test speaks for the slow one.
        _ = (await EnterAsync(first, hasty)).PlayAsync();
        var match = await EnterAsync(second, slow);
        var id = (await match.ReadAsync()).EnterRoomResponse.PlayerId;
        await match.ReadAsync();
        await match.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { RerollHandRequest = new() });
        Assert.Empty(await NextFieldPlayersAsync());
        await match.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { ReadyRequest = new() });
        Assert.NotEmpty(await NextFieldPlayersAsync());

        async Task<IEnumerable<PlayerState>> NextFieldPlayersAsync()
        {
            // Ready answers about himself are skipped, for they may show his own footballers. Only
            // those with a position above 0 count as being on the field.
            while (true)
                if ((await match.ReadAsync()).ReadyResponse is { } ready && ready.PlayerId != id) return ready.TeamState.Footballers.Where(footballer => footballer.Position > 0);
        }
    }

    /// <summary>Clients tell neither when their countdown begins nor when it is over.</summary>
    [Fact]
    public async Task TheTimeToPrepareEndsAfterTheCountdownAndLaterForWhoeverStillActs()
    {
        var (time, _, match) = await BeginWhileTimeStandsAsync();
        var countdown = TestServer.Tables.Get<TierInfo>().Values.First().PreparationPhaseClientDuration;
        await NextAsync(match, MatchCase.RoundStarted);
        // Advance sets off the timers that fall due on the way, whereas AdjustTime below moves the
        // clock without touching them.
        time.Advance(TimeSpan.FromSeconds(countdown + 3));
        // The server's computer sleeps: on Windows its time stamps go on, and its alarms don't.
        time.AdjustTime(time.GetUtcNow().AddHours(8));
        // It took his computer six seconds to load the pitch.
        for (var i = 0; i < 3; i++)
        {
            // Three rerolls, each followed by 1.5 seconds, take 4.5 seconds together. Each has to
            // put off the end of the preparation, else a later one would be refused with
            // AlreadyReady. Another failure would be accepted here.
            await match.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { RerollHandRequest = new() });
            Assert.NotEqual(RerollReason.AlreadyReady, (await NextAsync(match, MatchCase.RerollHandResponse)).RerollHandResponse.Failure?.Reason);
            time.Advance(TimeSpan.FromSeconds(1.5));
        }
        // No ready request has been sent, so the server itself must end the preparation once
        // enough time has passed.
        await PassTimeUntilAsync(MatchCase.RoundResult);

        await match.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { RoundAnimationFinished = new() });
        await NextAsync(match, MatchCase.RoundStarted);
        await PassTimeUntilAsync(MatchCase.RoundResult);

        // The server may set its next alarm a moment after the clock has moved.
        async Task PassTimeUntilAsync(MatchCase kind)
        {
            // The read is started once and kept. As long as it has nothing after 10 real
            // milliseconds, the server's clock moves on by half a second, so minutes of game time
            // pass in moments.
            for (var next = NextAsync(match, kind); await Task.WhenAny(next, Task.Delay(10)) != next;) time.Advance(TimeSpan.FromSeconds(0.5));
        }
    }

    /// <summary>His computer may be slow, or his line broken.</summary>
    [Theory]
    [InlineData(true, MatchCase.RoundStarted)]
    [InlineData(false, MatchCase.GameFinished)]
    public async Task WhoeverDoesNothingIsGoneOnlyWhenHisGameIsSilent(bool answers, MatchCase afterRound)
    {
        // Nothing is ever sent on the match connection. The two cases differ only in whether the
        // player's other connection still gets its requests answered.
        var (time, player, match) = await BeginWhileTimeStandsAsync();

        foreach (var expected in (MatchCase[])[MatchCase.RoundStarted, MatchCase.RoundResult, afterRound])
        {
            // Waits for all three kinds, so that a match which ends too early fails the comparison
            // below instead of being passed over.
            var next = NextAsync(match, MatchCase.RoundStarted, MatchCase.RoundResult, MatchCase.GameFinished);
            while (await Task.WhenAny(next, Task.Delay(10)) != next)
            {
                // A harmless question that serves as a sign of life. It goes out before each
                // second that passes, so his game is never silent for long.
                if (answers) await player.AskAsync(new FromClient { GetUserProfileRequest = new() { UserId = player.Session.UserId } });
                time.Advance(TimeSpan.FromSeconds(1));
            }
            Assert.Equal(expected, (await next).MsgCase);
        }
    }

    /// <summary>
    /// Whether the opponent never enters or leaves right after entering, the one who is there must
    /// be able to play to the end and receive a token for his pay.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task ABotPlaysForWhoeverDoesNotComeOrGoesAtOnce(bool comes)
    {
        test.Settings = test.Settings with { EntryTime = TimeSpan.FromSeconds(4) };
        await test.RestartAsync();
        var ((one, match), (other, same)) = await MeetAsync();
        if (comes)
        {
            // Closed at the end of this block, hence before the other player enters.
            using var passing = await EnterAsync(same, other);
            await passing.ReadAsync();
        }
        Assert.NotEmpty((await (await EnterAsync(match, one)).PlayAsync()).RewardToken);
    }

    /// <summary>
    /// Pay has to reach the account when the match ends, whether or not the player's main
    /// connection is still open then. The match connection stays open in both cases.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task WhoseGameDiesBeforeHeClaimsHisPayHasItWhenHeComesBack(bool isThereAtTheEnd)
    {
        var (player, match) = await MeetBotAsync();
        if (!isThereAtTheEnd) player.Dispose();
        var end = await match.PlayAsync();
        player.Dispose();
        using var back = await TestClient.LogInAsync(test.Server.Invitation, player.Session.NewAccountCredentials.UserStore.AuthToken);
        var coins = CoinsOf(back);
        // A new account starts with 100 coins, so anything above that is pay, even if he has lost.
        Assert.True(coins > 100);
        // Should he claim it then, it is not paid twice.
        await CollectAsync(back, end.RewardToken);
        using var again = await TestClient.LogInAsync(test.Server.Invitation, player.Session.NewAccountCredentials.UserStore.AuthToken);
        Assert.Equal(coins, CoinsOf(again));
    }

    /// <summary>Few routers lead those behind them back to themselves.</summary>
    [Fact]
    public async Task WhoIsNearMeetsNoRouter()
    {
        // The address of the router belongs in the invitation for players outside. This one logs
        // in with the local invitation and must be sent to the server's own address for his match
        // too.
        test.Settings = test.Settings with { PublicAddress = "router.example" };
        await test.RestartAsync();
        Assert.StartsWith($"router.example:{test.Server.Port}#", test.Server.PublicInvitation);
        var player = await LogInAsync();
        await player.SearchAsync(isBotTier: true);
        Assert.Equal(test.Server.Address, (await player.NextInvitationAsync()).ServerEndpoint.HostAndPort.Host);
    }

    [Fact]
    public async Task WhoPullsThePlugHasLost()
    {
        var ((one, first), (two, second)) = await MeetAsync();
        var (staying, leaving) = (await EnterAsync(first, one), await EnterAsync(second, two));
        // Makes sure that both are in and the round is running, so that the broken line counts as
        // leaving a match and not as failing to come.
        await NextAsync(leaving, MatchCase.RoundStarted);
        leaving.Dispose();
        // A round result is waited for as well. Should it come first, GameFinished is null and the
        // test fails: the win must not wait for the round to be played out.
        Assert.Equal(one.Session.UserId, (await NextAsync(staying, MatchCase.GameFinished, MatchCase.RoundResult)).GameFinished?.Winner.WinnerUserId);
    }

    [Fact]
    public async Task AMatchThatTheServerBreaksOffIsLostByNobody()
    {
        var (player, match) = await MeetBotAsync();
        // The player never gets ready here, so this answer is the bot's. It shows that the match
        // is under way before the server stops.
        while ((await match.ReadAsync()).ReadyResponse is null) { }
        await test.RestartAsync();
        using var back = await TestClient.LogInAsync(test.Server.Invitation, player.Session.NewAccountCredentials.UserStore.AuthToken);
        // The first number dates from his first login and the second from the new one, so the
        // broken match has neither given nor taken coins.
        Assert.Equal(CoinsOf(player), CoinsOf(back));
    }

    /// <summary>Else the goal that decides the match would never be seen.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task WhoseOpponentLeavesInTheLastRoundSeesItToTheEnd(bool quits)
    {
        var ((one, first), (two, second)) = await MeetAsync();
        var (staying, leaving) = (await EnterAsync(first, one), await EnterAsync(second, two));
        // Counts down the rounds of the first tier. With three, the animation is reported as
        // finished after the first two, and the loop breaks off in the last while it would still
        // be running.
        for (var left = TestServer.Tables.Get<TierInfo>().Values.First().NumberOfRounds; left > 0; left--)
        {
            foreach (var match in (MatchClient[])[staying, leaving])
            {
                await NextAsync(match, MatchCase.RoundStarted);
                await match.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { ReadyRequest = new() });
            }
            // Only the staying player's result is read. That of the other one waits in his
            // connection until a later NextAsync skips it.
            await NextAsync(staying, MatchCase.RoundResult);
            if (left == 1) break;
            foreach (var match in (MatchClient[])[staying, leaving]) await match.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { RoundAnimationFinished = new() });
        }
        if (quits)
        {
            await leaving.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { QuitRoomRequest = new() });
            await NextAsync(leaving, MatchCase.GameFinished);
        }
        else leaving.Dispose();
        var end = NextAsync(staying, MatchCase.GameFinished);
        // For a whole second after the opponent has left, the end must not be told. It may come
        // only once the animation is reported as finished.
        Assert.NotSame(end, await Task.WhenAny(end, Task.Delay(1000)));
        await staying.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { RoundAnimationFinished = new() });
        // The score stands as it was played: leaving after the last round doesn't turn a draw into
        // a defeat.
        Assert.NotNull((await end).GameFinished.Draw);
    }

    /// <summary>His opponent plays on the computer that runs the server, and had closed it for a while. Whoever plays on can still give up.</summary>
    [Theory]
    [InlineData("vanishes", MatchCase.GameCancelled)]
    [InlineData("signs in anew", MatchCase.GameCancelled)]
    [InlineData("quits", MatchCase.GameFinished)]
    public async Task OnlyWhoQuitsLosesAMatchInWhichTheServerHasSlept(string what, MatchCase end)
    {
        // Three ways to leave after the server's clock has jumped ahead by ten minutes. A broken
        // line or a new login cancels the match, and only an explicit quit decides it.
        var ((host, same), (friend, match)) = await MeetAsync();
        var (staying, leaving) = (await EnterAsync(same, host), await EnterAsync(match, friend));
        await NextAsync(leaving, MatchCase.RoundStarted);
        test.Clock.Ahead += TimeSpan.FromMinutes(10);
        if (what == "vanishes") leaving.Dispose();
        else if (what == "quits") await leaving.SendAsync(new Zelmora.Gameplay.UserProto.FromClient { QuitRoomRequest = new() });
        else Keep(await TestClient.LogInAsync(test.Server.Invitation, friend.Session.NewAccountCredentials.UserStore.AuthToken));
        // Either end is accepted by the wait, so a wrong one shows up in the comparison at once.
        Assert.Equal(end, (await NextAsync(staying, MatchCase.GameCancelled, MatchCase.GameFinished)).MsgCase);
        if (end == MatchCase.GameFinished) return;
        using var back = await TestClient.LogInAsync(test.Server.Invitation, friend.Session.NewAccountCredentials.UserStore.AuthToken);
        // Nobody is paid for a cancelled match, so his coins are those of his earlier login.
        Assert.Equal(CoinsOf(friend), CoinsOf(back));
    }

    /// <summary>Both had closed their laptops, and the other one still has.</summary>
    [Fact]
    public async Task NobodyLosesToAnOpponentWhoIsGoneAsWell()
    {
        test.Settings = test.Settings with { PingPeriod = TimeSpan.FromSeconds(0.1) };
        await test.RestartAsync();
        var ((one, first), (two, second)) = await MeetAsync();
        // Nothing is read from the sleeping player's match while the pings go by. When the other
        // one vanishes, the server must hold both for gone and cancel instead of naming a winner.
        var (sleeping, vanishing) = (await EnterAsync(first, one), await EnterAsync(second, two));
        await NextAsync(sleeping, MatchCase.RoundStarted);
        // Three pings without an answer.
        await Task.Delay(500);
        vanishing.Dispose();
        Assert.Equal(MatchCase.GameCancelled, (await NextAsync(sleeping, MatchCase.GameCancelled, MatchCase.GameFinished)).MsgCase);
    }

    /// <summary>His old line may hang for minutes. Trophies are told only when he asks for them, and he does that once.</summary>
    [Fact]
    public async Task WhoSignsInAnewHasLeftHisMatchAndHearsAtOnceWhatItHasPaid()
    {
        var ((one, first), (two, second)) = await MeetAsync();
        var (staying, leaving) = (await EnterAsync(first, one), await EnterAsync(second, two));
        await NextAsync(leaving, MatchCase.RoundStarted);
        // Neither of his old connections is closed. The new login alone must end the match for
        // him.
        var back = Keep(await TestClient.LogInAsync(test.Server.Invitation, two.Session.NewAccountCredentials.UserStore.AuthToken));
        // The 100 coins of a new account and 15 for the lost match. They come as a push, without
        // his asking.
        Assert.Equal(115UL, CoinsIn((await back.NextPushAsync()).Wyx.WyxOpaqueData));
        Assert.Equal(one.Session.UserId, (await NextAsync(staying, MatchCase.GameFinished, MatchCase.RoundResult)).GameFinished?.Winner.WinnerUserId);
    }

    [Fact]
    public async Task WhoEntersAnotherMatchHasLostTheFormer()
    {
        // The former match stays open and unread while he enters the next one. Its messages are
        // read only afterwards, up to the end that names the bot as winner.
        var (player, former) = await MeetBotAsync();
        await player.SearchAsync(isBotTier: true);
        await EnterAsync(await player.NextInvitationAsync(), player);
        GameFinished? end = null;
        while (end is null) end = (await former.ReadAsync()).GameFinished;
        Assert.StartsWith("bot-", end.Winner.WinnerUserId);
    }

    [Fact]
    public async Task WhoFindsNobodyMeetsABotThatHasAProfile()
    {
        var player = await LogInAsync();
        await player.SearchAsync(isBotTier: false);
        var opponent = await player.NextOpponentAsync();
        // The id of a bot must work in a profile request just as a player's does, with a name that
        // isn't empty.
        var profile = (await player.AskAsync(new FromClient { GetUserProfileRequest = new() { UserId = opponent } })).GetUserProfileResponse.Success;
        Assert.Equal((opponent, true), (profile.Id, profile.DisplayName.Length > 0));
        using var http = new HttpClient();
        // The profile gives the address of the picture without its ending, so .png is added before
        // it is fetched.
        Assert.NotEmpty(await http.GetByteArrayAsync(profile.Fields.Single(field => field.Key == "profilePicture").String + ".png"));
        Assert.NotNull(await player.NextInvitationAsync());
    }

    /// <summary>
    /// The wallet as it was sent at login. It doesn't follow later pay, so tests that look for a
    /// change have to log in again.
    /// </summary>
    private static ulong CoinsOf(TestClient player) => CoinsIn(player.Session.WyxOpaqueData);

    /// <summary>
    /// Reads a message that carries the whole State, not a WalletUpdate. Single throws if the
    /// wallet has no coin entry or more than one.
    /// </summary>
    private static ulong CoinsIn(ByteString wallet) => Wyx.Proto.FromServer.Parser.ParseFrom(wallet)
        .State.Wallet.WalletProducts.Single(product => product.ProductId == "coin").Properties[0].Value;

    private async Task<TestClient> LogInAsync() => Keep(await TestClient.LogInAsync(test.Server.Invitation));

    /// <summary>Somebody who has come further than a new player.</summary>
    private async Task<TestClient> ComeBackAsync(Action<AccountRecord> progress)
    {
        // The account must exist before it can be changed, and it is changed only while the server
        // is stopped. The auth token of the first login then leads the new client back to the same
        // account.
        var player = await LogInAsync();
        await test.StopAsync();
        StoredAccounts.Change(test.Folder, player.Session.UserId, progress);
        await test.RestartAsync();
        return Keep(await TestClient.LogInAsync(test.Server.Invitation, player.Session.NewAccountCredentials.UserStore.AuthToken));
    }

    /// <summary>Two players who are invited to the same match.</summary>
    private async Task<((TestClient Player, Lobby.GameplayMatchInfo Match), (TestClient Player, Lobby.GameplayMatchInfo Match))> MeetAsync()
    {
        // Both search before either waits for an opponent, since each is to be the other's. The
        // opponents are read first to clear the way to the invitations.
        var (one, two) = (await LogInAsync(), await LogInAsync());
        await one.SearchAsync(isBotTier: false);
        await two.SearchAsync(isBotTier: false);
        await one.NextOpponentAsync();
        await two.NextOpponentAsync();
        return ((one, await one.NextInvitationAsync()), (two, await two.NextInvitationAsync()));
    }

    /// <summary>A match against a bot, on a server whose time passes only as the test says.</summary>
    private async Task<(FakeTimeProvider Time, TestClient Player, MatchClient Match)> BeginWhileTimeStandsAsync()
    {
        // Starts at the present time and then stands still until a test moves it. The server has
        // to be restarted with it before the player logs in.
        var time = new FakeTimeProvider(TimeProvider.System.GetUtcNow());
        // Nothing may wait for its turn.
        test.Settings = test.Settings with { Clock = time, PauseLength = 0, MostOfOneAddress = 100_000_000 };
        await test.RestartAsync();
        var (player, match) = await MeetBotAsync();
        return (time, player, match);
    }

    /// <summary>
    /// Nothing has been read from the match yet, so the answer to entering is still the first
    /// message that the caller gets.
    /// </summary>
    private async Task<(TestClient Player, MatchClient Match)> MeetBotAsync()
    {
        var player = await LogInAsync();
        await player.SearchAsync(isBotTier: true);
        return (player, await EnterAsync(await player.NextInvitationAsync(), player));
    }

    /// <summary>
    /// A refusal doesn't show here. It comes as a ConnectionError in the first message read.
    /// </summary>
    private async Task<MatchClient> EnterAsync(Lobby.GameplayMatchInfo match, TestClient player) =>
        Keep(await MatchClient.EnterAsync(match, player.MatchTicket));

    /// <summary>
    /// Returns the client itself, so a call can be wrapped where it stands. The client then lives
    /// until DisposeAsync, even if the test keeps no variable for it.
    /// </summary>
    private T Keep<T>(T client) where T : IDisposable
    {
        clients.Add(client);
        return client;
    }

    /// <summary>Passes over messages of other kinds.</summary>
    private static async Task<Zelmora.Gameplay.UserProto.FromServer> NextAsync(MatchClient match, params MatchCase[] kinds)
    {
        // Sets no time limit of its own, so a test should also name the kinds that would mean
        // failure. Two reads of the same match must not run at once, or each could take messages
        // meant for the other.
        while (true)
            if (await match.ReadAsync() is var message && kinds.Contains(message.MsgCase)) return message;
    }

    private static async Task<CollectMatchRewardResponse> CollectAsync(TestClient player, ByteString token) =>
        (await player.AskAsync(new FromClientExtension { CollectMatchRewardRequest = new() { RewardToken = token } })).CollectMatchRewardResponse;
}
