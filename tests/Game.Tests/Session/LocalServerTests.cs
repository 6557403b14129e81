/*
 * Runs the game's DravikComm against a GameServer over a real connection, to check logins, stored
 * accounts, decks, linked logins and web pages. Each test has a server of its own that keeps its
 * data in a temporary folder; a server started again on that folder finds the same accounts. The
 * usual path is Connect, then LogIn, then Ask, and all three wait through Await. The client side
 * only moves while the loop is run, and in real time, because the server works outside the loop.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Net;
using LocalServer;
using Rules.Configuration;
using Zelmora.Dravik.UserProto;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Game.Tests.Session;

/// <summary>The game's own connection against the real server.</summary>
public class LocalServerTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<DravikComm> clients = [];
    private GameServer server;

    public LocalServerTests() => server = Start(TimeSpan.FromSeconds(30));

    /// <summary>
    /// The clients go before the server, and the folder last, when no server uses it any more.
    /// </summary>
    public void Dispose()
    {
        foreach (var client in clients) client.Dispose();
        Stop();
        loop.Dispose();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Task.Run starts the server on the thread pool. Its continuations then need no
    /// synchronization context of the calling thread, which GetResult blocks until the server is
    /// up. Stop does the same.
    /// </summary>
    private GameServer Start(TimeSpan loginTime) =>
        Task.Run(() => GameServer.StartAsync(new ServerSettings(folder, loop.Assets.ContentFolder) { LoginTime = loginTime })).GetAwaiter().GetResult();

    private void Stop() => Task.Run(() => server.DisposeAsync().AsTask()).GetAwaiter().GetResult();

    private T Await<T>(Task<T> task)
    {
        // A task that failed or was cancelled counts as completed too; the Run below then brings
        // its exception into the test. Only a task still open at the limit of 60 seconds fails
        // here.
        Assert.True(loop.RunUntil(() => task.IsCompleted, limit: 60, step: 0.001, realTime: true));
        return loop.Run(task);
    }

    /// <summary>
    /// Goes to the server that the field holds now, so after a restart a test has to connect again.
    /// The client is listed before it opens, so Dispose reaches it even when opening fails.
    /// </summary>
    private DravikComm Connect()
    {
        var comm = DravikComm.CreateDravikComm($"tls://{server.Invitation}", new ZelmoraDravikDeserializer(), 20_000);
        clients.Add(comm);
        Assert.True(Await(comm.OpenChannelAsync()));
        return comm;
    }

    /// <summary>
    /// Turns the two callbacks into one result in which either the session or the refusal is null.
    /// TrySetResult lets the first callback win and ignores a later one.
    /// </summary>
    private (CreateSessionResponse? Session, Reason? Refusal) LogIn(DravikComm comm, AccountCredentials credentials, string version = "")
    {
        var done = new TaskCompletionSource<(CreateSessionResponse?, Reason?)>();
        comm.CreateSession(new CreateSessionRequest { AccountCredentials = credentials, ClientVersion = version }, session => done.TrySetResult((session, null)), error => done.TrySetResult((null, error.Reason)));
        return Await(done.Task);
    }

    /// <summary>
    /// The token that an earlier login gave out opens the same guest's account again.
    /// </summary>
    private static AccountCredentials Guest(string token = "") => new() { UserStore = new() { AuthToken = token } };

    /// <summary>
    /// The server accepts tokens that begin with "fake:" and takes the rest as the user; the tests
    /// use "stolen", without it, for a login that must fail.
    /// </summary>
    private static AccountCredentials Social(string user) => new() { Facebook = new() { AuthToken = "fake:" + user } };

    /// <summary>
    /// T has to be the type that answers the request. An answer that is missing passes as null and
    /// only fails where the test reads it.
    /// </summary>
    private T Ask<T>(DravikComm comm, object request) where T : class => Await(comm.SendRequestAsync<T>(request, default))!;

    [Fact]
    public void AGameThatIsOlderThanTheTablesAllowIsSentAway()
    {
        // They allow 0.0.0.
        Assert.Equal(Reason.BadClientVersion, LogIn(Connect(), Guest(), "-1.0.0").Refusal);
        // The lowest version allowed is itself let in.
        Assert.NotNull(LogIn(Connect(), Guest(), "0.0.0").Session);
    }

    [Fact]
    public void AGuestFindsHisAccountAgainAfterTheServerWasRestarted()
    {
        var comm = Connect();
        var first = LogIn(comm, Guest()).Session!;
        // The only key to a guest's account, so it is kept for the login after the restart.
        var token = first.NewAccountCredentials.UserStore.AuthToken;
        Assert.Equal((1u, 2), (first.SharedConfigInfos[0].Named.Version, first.SignedUserPropertiesList.Count));
        // The wallet travels as the bytes of another protocol's message inside the login's answer
        // and is parsed on its own.
        var wallet = Wyx.Proto.FromServer.Parser.ParseFrom(first.WyxOpaqueData).State.Wallet;
        Assert.Contains(wallet.WalletProducts, product => product.ProductId == "coin" && product.Properties[0].Value == 100);

        // A new account has no deck until one is stored, and says so with a failure of its own.
        Assert.Equal(GetDeckResponse.Types.Failure.Types.Reason.NoDeck, Ask<GetDeckResponse>(comm, new GetDeckRequest()).Failure.Reason);
        var tables = new Rules.Configuration.TableFolder(Path.Combine(loop.Assets.ContentFolder, "Configurations"));
        // Built from the same tables that the server reads, so it holds only footballers that a
        // new player owns.
        var deck = Rules.Footballers.StartDecks.Create(tables.Get<Rules.Tables.StartDeck>());
        var stored = new Deck { Goalkeeper = deck.GetGoalKeeper(), Footballers = { deck.GetFootballers() } };
        Assert.NotNull(Ask<UpdateDeckResponse>(comm, new UpdateDeckRequest { Deck = stored }).Success);
        Ask<UpdateUserSettingsResponse>(comm, new UpdateUserSettingsRequest { SettingsUpdates = { new KV { Ns = "settings", Key = "ftue", String = "{}" } } });

        // Ends the first server before another opens the same folder. The old connection ends with
        // it, hence the new Connect.
        Stop();
        server = Start(TimeSpan.FromSeconds(30));
        comm = Connect();
        var second = LogIn(comm, Guest(token)).Session!;
        Assert.Equal((first.UserId, ""), (second.UserId, second.NewAccountCredentials.UserStore.AuthToken));
        // Protobuf messages are compared by their contents, so this checks the goalkeeper and
        // every footballer in order.
        Assert.Equal(stored, Ask<GetDeckResponse>(comm, new GetDeckRequest()).Success.Deck);
        var profile = Ask<GetUserProfileResponse>(comm, new GetUserProfileRequest { UserId = second.UserId }).Success;
        Assert.Contains(profile.Fields, field => field is { Key: "ftue", String: "{}" });
    }

    /// <summary>The first player has the footballers 1 (a goalkeeper), 7, 9 to 11, 21, 23, 25, 35, 37 and 39.</summary>
    [Theory]
    [InlineData("everything at once", 1, 2, 2, 3, 4, 5, 6, 7)]
    [InlineData("somebody twice", 1, 7, 7, 9, 21, 23, 35, 37)]
    [InlineData("somebody else's", 1, 7, 9, 21, 23, 35, 36)]
    [InlineData("too few", 1, 7, 9, 21, 23, 35)]
    [InlineData("a goalkeeper on the field", 1, 1, 7, 9, 21, 23, 35)]
    [InlineData("nobody who can keep the goal", 39, 7, 9, 21, 23, 35, 37)]
    public void WhatADeckMayNotHoldIsRefused(string _, int goalkeeper, params int[] footballers)
    {
        var comm = Connect();
        LogIn(comm, Guest());
        // The first value only names the case. "Everything at once" has 2 twice, five footballers
        // he does not own and one too many; "too few" puts five on the field where the case before
        // it has six. The answer is InvalidDeck each time, so the test does not tell which rule
        // refused a deck.
        var response = Ask<UpdateDeckResponse>(comm, new UpdateDeckRequest { Deck = new Deck { Goalkeeper = goalkeeper, Footballers = { footballers } } });
        Assert.Equal(UpdateDeckResponse.Types.Failure.Types.Reason.InvalidDeck, response.Failure.Reason);
    }

    [Fact]
    public void TwoPlayersAreServedAtOnceAndTheSecondLoginOfOneEndsHisFirst()
    {
        // Both connections are open before either logs in, so the server has to keep their
        // sessions apart.
        var (one, other) = (Connect(), Connect());
        var session = LogIn(one, Guest()).Session!;
        Assert.NotEqual(session.UserId, LogIn(other, Guest()).Session!.UserId);
        var profile = Ask<GetUserProfileResponse>(other, new GetUserProfileRequest { UserId = session.UserId }).Success;
        Assert.DoesNotContain(profile.Fields, field => field.Key == "ftue");

        CommCloseReason? closed = null;
        // Registered before the second login, since the close may arrive while that login is still
        // being awaited.
        one.RegisterOnCommClosedCallback(reason => closed = reason);
        Assert.NotNull(LogIn(Connect(), Guest(session.NewAccountCredentials.UserStore.AuthToken)).Session);
        Assert.True(loop.RunUntil(() => closed is not null, limit: 30, step: 0.001, realTime: true));
        Assert.Equal(Reason.LoggedInElsewhere, closed!.ServerErrorReason);
        // Ending one player's first session leaves the other's connection in use.
        Assert.NotNull(Ask<GetUserProfileResponse>(other, new GetUserProfileRequest { UserId = session.UserId }).Success);
    }

    [Fact]
    public void ALinkedLoginOpensTheAccountAndATakenOneAsks()
    {
        var comm = Connect();
        var session = LogIn(comm, Guest()).Session!;
        Assert.Equal(LinkAccountResponse.Types.FailureReason.InvalidCredentials,
            Ask<LinkAccountResponse>(comm, new LinkAccountRequest { AccountCredentials = new() { Facebook = new() { AuthToken = "stolen" } } }).Failure);
        // The second time he has only signed out there meanwhile.
        for (var i = 0; i < 2; i++) Assert.NotNull(Ask<LinkAccountResponse>(comm, new LinkAccountRequest { AccountCredentials = Social("ana") }).Success);

        var second = Connect();
        LogIn(second, Guest());
        // The login belongs to the first account. Instead of moving it, the server names that
        // account's profile, so the player can be asked which one to keep.
        Assert.Equal(session.UserId, Ask<LinkAccountResponse>(second, new LinkAccountRequest { AccountCredentials = Social("ana") }).Conflict.OtherUserProfile.Id);
        // He has a login of his own: she may go back to her account, but not take his.
        Assert.NotNull(Ask<LinkAccountResponse>(second, new LinkAccountRequest { AccountCredentials = Social("ben") }).Success);
        Assert.Equal(session.UserId, Ask<LinkAccountResponse>(second, new LinkAccountRequest { AccountCredentials = Social("ana") }).Conflict.OtherUserProfile.Id);
        // The second account now has "ben". Forcing "ana" onto it is refused, and so is "cleo",
        // which belongs to nobody: an account takes one such login.
        foreach (var (user, isForced) in ((string, bool)[])[("ana", true), ("cleo", false)])
            Assert.Equal(LinkAccountResponse.Types.FailureReason.AlreadyLinked, Ask<LinkAccountResponse>(
                second, new LinkAccountRequest { AccountCredentials = Social(user), ForceIfDomainAccountAlreadyLinked = isForced }).Failure);
        // After all the refused attempts "ana" still opens the first account.
        Assert.Equal(session.UserId, LogIn(Connect(), Social("ana")).Session!.UserId);
        // The token that gives InvalidCredentials when linking gives BadAccountCredentials at a
        // login.
        Assert.Equal(Reason.BadAccountCredentials, LogIn(Connect(), new() { Facebook = new() { AuthToken = "stolen" } }).Refusal);
    }

    [Fact]
    public void ARefusalIsGivenOnceAndASilentClientHasToGo()
    {
        // Holds for one login only: the next one, from a new connection, gets its session.
        server.RefuseNextSession((int)Reason.UserInDeletion);
        Assert.Equal(Reason.UserInDeletion, LogIn(Connect(), Guest()).Refusal);
        Assert.NotNull(LogIn(Connect(), Guest()).Session);

        Stop();
        // With 30 seconds for the login, as in the other tests, the wait below could end before
        // the server closes the connection.
        server = Start(TimeSpan.FromSeconds(3));
        // Opens the channel and never logs in, so the server has to close it.
        var silent = Connect();
        Assert.True(loop.RunUntil(() => !silent.Channel.IsOpen, limit: 30, step: 0.01, realTime: true));
    }

    [Fact]
    public void PagesAreServedAndNothingOutsideTheirFolders()
    {
        // Pages are served over plain HTTP requests at an address of their own, apart from the
        // game's connection.
        using var http = new HttpClient { BaseAddress = new Uri(server.WebAddress) };
        Assert.Contains("Privacy", Await(http.GetStringAsync("privacy")));
        // The escaped dots stand for a step up out of the profiles folder. The answer has to be
        // NotFound and not the contents of a table.
        Assert.Equal(System.Net.HttpStatusCode.NotFound, Await(http.GetAsync("profiles/%2e%2e/economy.json")).StatusCode);
    }
}
