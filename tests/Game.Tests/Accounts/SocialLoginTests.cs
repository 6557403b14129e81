/*
 * Tests how guest, Facebook and Apple logins are linked to a player's account, with a fake channel
 * in place of the server. The channel answers a session request with the session field and a link
 * request with the link field, as they stand when the message is sent. The constructor logs a
 * guest in as "p1", so tests begin with a session and a guest token. They then read the outcome
 * from the static UserService.UserData, the credentials and the messages in channel.Sent.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Core;
using Foundation.Net;
using Game.Accounts;
using Game.Session;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Game.Tests.Accounts;

public sealed class SocialLoginTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly FakeChannel channel = new();
    private readonly DravikComm comm;
    private readonly GameNetworkManager network;
    private readonly SocialServicesManager accounts;
    private readonly Popups popups = new();

    /// <summary>What the server answers to logins and links.</summary>
    private CreateSessionResponse session = new() { UserId = "p1", NewAccountCredentials = new() { UserStore = new() { AuthToken = "guest token" } } };
    /// <summary>
    /// While this is null, a link request gets no answer at all.
    /// </summary>
    private LinkAccountResponse? link;

    public SocialLoginTests()
    {
        LocalPersistenceService.SetBasePath();
        UserService.UserData = null;
        FacebookService.Sdk = new FakeSocialNetwork("ana");
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(new ZelmoraDravikDeserializer()));
        network = new GameNetworkManager(comm, new ZelmoraBrevaneDeserializer());
        accounts = new SocialServicesManager(comm);
        // Must be in place before the connection is made below, since the first session is asked
        // for and answered there.
        channel.OnSent = message =>
        {
            if (message.CreateSessionRequest is not null) channel.Answer(new FromServer { CreateSessionResponse = session });
            else if (message.LinkAccountRequest is not null && link is not null) channel.Answer(new FromServer { LinkAccountResponse = link });
        };
        loop.Run(accounts.InitializeAsync(7, "", [], popups));
        accounts.LoginGuest(_ => { });
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
    }

    public void Dispose()
    {
        // User data, SDK, plug-in and Apple credentials are static and would log the next test's
        // player in.
        UserService.UserData = null;
        FacebookService.Sdk = new UnavailableSocialNetwork();
        AppleSignInBindings.PlugIn = null;
        AppleSignInService.Implementation.ClearCredentials();
        comm.Dispose();
        loop.Dispose();
    }

    /// <summary>
    /// Asks anew on each use, so a test sees the credentials as they are at that moment.
    /// </summary>
    private static AccountCredentials Credentials => CreateSessionUtils.GetCredentials();

    private sealed class Popups : ILoginErrorResolver
    {
        public int Failures, Links;

        public Task ResolveLoginFailAsync(SocialLoginError error)
        {
            Failures++;
            return Task.CompletedTask;
        }

        public void ResolveLinkFail(LinkAccountResponse linkAccountResponse) => Links++;
    }

    private bool? LogInWithFacebook()
    {
        // Null means that the callback has not come, which is different from a refusal.
        bool? success = null, isShownAsConnected = null;
        // Looks at the connection inside the callback, because the settings window may ask for it
        // right then.
        accounts.LoginFacebook(result => (success, isShownAsConnected) = (result, accounts.IsLoggedInWithFacebook()));
        for (var i = 0; i < 5; i++) loop.Step();
        // Success must already show as connected and failure as not. Without a callback both are
        // null and agree.
        Assert.Equal(success, isShownAsConnected);
        return success;
    }

    [Fact]
    public void TheFirstAnswersTokenIsKeptAndLaterEmptyOnesLeaveIt()
    {
        // The server answers inside the call that opens the channel's first session: nobody may miss that.
        Assert.Equal(("guest token", "p1"), (Credentials.UserStore.AuthToken, UserService.UserData!.UserId));
        // The first answer has no credentials at all, the second has a user store without a token.
        // Neither may wipe what is stored.
        foreach (var later in new[] { new CreateSessionResponse(), new() { UserId = "p1", NewAccountCredentials = new() { UserStore = new() } } })
        {
            session = later;
            network.CloseConnection();
            loop.Run(network.ConnectToDravikAndCreateSessionAsync());
            // The last message sent is the new session request, which must carry the stored token.
            Assert.Equal("guest token", channel.Sent[^1].CreateSessionRequest.AccountCredentials.UserStore.AuthToken);
            Assert.Equal("guest token", Credentials.UserStore.AuthToken);
        }
        // Somebody else has played on this device meanwhile, and paid.
        UserService.UserData = new UserData(UserService.UserData!) { UserId = "p2", IsPayer = true };
        foreach (var (player, hasPaid) in new[] { ("p1", false), ("p2", true) })
        {
            session.UserId = player;
            network.CloseConnection();
            loop.Run(network.ConnectToDravikAndCreateSessionAsync());
            // The session for p1 must not inherit the payment of p2. When p2 returns after him,
            // his own mark must still be there.
            Assert.Equal((player, hasPaid), (UserService.UserData!.UserId!, UserService.UserData.IsPayer));
        }
    }

    [Theory]
    [InlineData(CreateSessionUtils.GuestRealm, null)]
    [InlineData(CreateSessionUtils.AppleRealm, "guest token")]
    public void InAConflictThePlayerMayTakeTheOtherAccount(string realm, string? guestToken)
    {
        UserService.UserData = new UserData(UserService.UserData!) { LoginRealm = realm };
        link = new() { Conflict = new() { NewAccountCredentials = new() { Facebook = new() { AlternateToken = "other" } } } };
        // A conflict leaves the result open until the player chooses, so the callback has not been
        // called.
        Assert.Null(LogInWithFacebook());
        Assert.Equal(1, popups.Links);

        Assert.True(accounts.UseCloudProgress(unlinkOtherAccount: true));
        Assert.Equal("other", Credentials.Facebook.AlternateToken);
        // Whoever was a guest gives up the guest token for the other account. Under the Apple
        // realm the token is not the account being left, so it stays.
        Assert.Equal(guestToken, UserService.UserData!.AuthToken);
    }

    [Theory]
    [InlineData(Reason.InternalError)]
    [InlineData(Reason.LoggedInElsewhere)]
    public void AChoiceThatComesTooLateCostsNobodyHisAccount(Reason reason)
    {
        link = new() { Conflict = new() { NewAccountCredentials = new() { Facebook = new() { AlternateToken = "other" } } } };
        LogInWithFacebook();
        // The session ends while the player still has the choice between two accounts before him.
        accounts.DiscardLogin(reason);
        // The Facebook token of the unfinished link is gone, and the player is a guest again.
        Assert.Equal((null, CreateSessionUtils.GuestRealm), (UserService.UserData!.FacebookToken, UserService.UserData.LoginRealm));

        // Without a pending conflict there is nothing to take over, so the late choice is turned
        // down and the guest token stays.
        Assert.False(accounts.UseCloudProgress(unlinkOtherAccount: true));
        accounts.SendForcedLinkRequest(_ => Assert.Fail("There is no link to force."));
        Assert.Equal("guest token", Credentials.UserStore.AuthToken);

        // The conflict is over: what happens later leaves a new login alone.
        link = new() { Success = new() { NewAccountCredentials = new() { Facebook = new() { AlternateToken = "own" } } } };
        Assert.True(LogInWithFacebook());
        accounts.DiscardLogin(Reason.PingTimeout);
        // This login is linked and not pending, so a lost connection takes neither of its tokens.
        Assert.Equal(("fake:ana", "own"), (Credentials.Facebook.AuthToken, Credentials.Facebook.AlternateToken));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALinkThatNobodyAnswersDoesNotStayPending(bool connectionBreaks)
    {
        bool? success = null;
        accounts.LoginFacebook(result => success = result);
        // Waits until the request has gone out. The link field is null, so it stays unanswered.
        Assert.True(loop.RunUntil(() => channel.Sent[^1].LinkAccountRequest is not null, limit: 1));
        if (connectionBreaks) channel.Break();
        // A silent server must lead to a result within 31. After a break the callback does not
        // come, and the wait runs out with false.
        Assert.Equal(!connectionBreaks, loop.RunUntil(() => success is not null, limit: 31));
        // Holds for false as well as for null, the two outcomes of the rows.
        Assert.NotEqual(true, success);
        Assert.False(accounts.UseCloudProgress(unlinkOtherAccount: false));
        // Nothing may say that the account is connected, and he may try again.
        Assert.Null(UserService.UserData!.FacebookToken);
        Assert.False(accounts.IsLoggedInWithFacebook());
        // Silence is reported to the player once. A broken connection raises no login popup here.
        Assert.Equal(connectionBreaks ? 0 : 1, popups.Failures);
        // The second try needs the connection, which this row has broken.
        if (connectionBreaks) return;
        link = new() { Success = new() { NewAccountCredentials = new() { Facebook = new() { AlternateToken = "own" } } } };
        Assert.True(LogInWithFacebook());
        Assert.True(accounts.IsLoggedInWithFacebook());
    }

    [Fact]
    public void ARefusedLinkLeavesTheAccountAndMayBeTriedAgain()
    {
        // Unlike silence, a refusal is an answer, so the callback comes with false.
        link = new() { Failure = LinkAccountResponse.Types.FailureReason.Unspecified };
        Assert.False(LogInWithFacebook());
        Assert.Equal(1, popups.Links);
        Assert.False(LogInWithFacebook());
        // The second try must reach the server too and not be stopped by what the first left
        // behind.
        Assert.Equal(2, channel.Sent.Count(message => message.LinkAccountRequest is not null));
        Assert.Equal("guest token", Credentials.UserStore.AuthToken);
    }

    /// <summary>The provider may end a login at any time. Without a link the next one would open another account.</summary>
    [Fact]
    public void WhoseLoginWasRevokedMayLinkHisAccountAgain()
    {
        link = new() { Success = new() { NewAccountCredentials = new() { Facebook = new() { AlternateToken = "own" } } } };
        Assert.True(LogInWithFacebook());
        // Goes to the Facebook service directly, so the accounts manager is not the one that ends
        // the login.
        SocialServicesManager.FacebookService!.Logout();
        Assert.False(accounts.IsLoggedInWithFacebook());
        Assert.True(LogInWithFacebook());
        // One request for each login: the earlier link does not spare the second.
        Assert.Equal(2, channel.Sent.Count(message => message.LinkAccountRequest is not null));
    }

    /// <summary>Each link that the server makes takes the token of the one before away.</summary>
    [Fact]
    public void WhomAppleStillKnowsIsLinkedOnce()
    {
        AppleSignInBindings.PlugIn = new FakeAppleSignIn("ana");
        AppleSignInService.Implementation = new DefaultAppleSignInService(PersistenceService.Implementation);
        // Completed before the accounts manager is asked, so LoginApple meets somebody who is
        // signed in already.
        loop.Run(AppleSignInService.Implementation.SignIn());
        link = new() { Success = new() { NewAccountCredentials = new() { Apple = new() { AlternateToken = "own" } } } };
        accounts.LoginApple(_ => { });
        for (var i = 0; i < 5; i++) loop.Step();
        Assert.True(accounts.IsLoggedInWithApple());
        Assert.Single(channel.Sent, message => message.LinkAccountRequest is not null);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoPlaysAfterALostSessionIsNotTakenForItsPlayer(bool isAccountGone)
    {
        link = new() { Success = new() { NewAccountCredentials = new() { Facebook = new() { AlternateToken = "own" } } } };
        Assert.True(LogInWithFacebook());
        AppleSignInBindings.PlugIn = new FakeAppleSignIn("ana");
        AppleSignInService.Implementation = new DefaultAppleSignInService(PersistenceService.Implementation);
        // Replaces the Facebook answer, since the next link request is the one for Apple.
        link = new() { Success = new() { NewAccountCredentials = new() { Apple = new() { AlternateToken = "own", SignedRefreshToken = "later" } } } };
        accounts.LoginApple(_ => { });
        Assert.True(loop.RunUntil(accounts.IsLoggedInWithApple, limit: 1));

        // The two ways to lose the session, by deleting the account and by a login elsewhere, must
        // both forget the providers.
        if (isAccountGone) accounts.DeleteUserData();
        else accounts.DiscardLogin(Reason.LoggedInElsewhere);
        accounts.LoginGuest(_ => { });
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        // A token left in the SDK would tie the guest who plays now to the Facebook user before
        // him.
        Assert.Null(FacebookService.Sdk.CurrentAccessToken);
        Assert.False(accounts.IsLoggedInWithApple());
    }

    /// <summary>On a computer that several people share.</summary>
    [Fact]
    public void WhoseAccountIsDeletedLeavesTheGuestHis()
    {
        // Puts a Facebook player on the device whose guest token belongs to somebody else.
        UserService.UserData = new UserData(UserService.UserData!) { UserId = "p2", LoginRealm = CreateSessionUtils.FacebookRealm, FacebookToken = "fake:bea" };
        accounts.DeleteUserData();
        // Deleting p2 takes his realm and Facebook token but not the guest's token, which is the
        // way back to the other account.
        Assert.Equal(("guest token", null, null), (Credentials.UserStore.AuthToken, UserService.UserData!.LoginRealm, UserService.UserData.FacebookToken));

        accounts.LoginGuest(_ => { });
        // Only his own clock says that the days are over. It may have been set wrong.
        new UserAccountDeletionImplementation(accounts).OnAccountDeletionDeadlineSurpassed();
        // The passed deadline logs the guest out, so the realm is null, but his token stays and he
        // can come back.
        Assert.Equal(("guest token", null), (Credentials.UserStore.AuthToken, UserService.UserData.LoginRealm));

        accounts.LoginGuest(_ => { });
        accounts.DeleteUserData();
        // Now the guest himself asks for the deletion, so nothing is kept.
        Assert.Null(UserService.UserData);
    }

    [Fact]
    public void ALinkThatAKillCutOffDoesNotLookLikeOne()
    {
        network.CloseConnection();
        // Facebook data is stored although no link has succeeded, as if the game had ended between
        // storing the login and hearing the answer.
        UserService.UserData = new UserData(UserService.UserData!) { FacebookToken = "fake:ana", FacebookUserId = "ana", FacebookAlternateToken = "other" };
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        Assert.False(accounts.IsLoggedInWithFacebook());
        // Opening the session clears the half-made link and goes on with the guest token.
        Assert.Equal(("guest token", null), (Credentials.UserStore.AuthToken, UserService.UserData!.FacebookUserId));
    }

    [Fact]
    public void AnAnswerToACancelledLinkChangesNothing()
    {
        // The link field is null, so the request is still open when the login is discarded.
        LogInWithFacebook();
        accounts.DiscardLogin(Reason.InternalError);
        // The success comes by hand, after the link it answers has been called off.
        channel.Answer(new FromServer { LinkAccountResponse = new() { Success = new() { NewAccountCredentials = new() { Facebook = new() { AlternateToken = "own" } } } } });
        for (var i = 0; i < 5; i++) loop.Step();
        Assert.Equal("guest token", Credentials.UserStore.AuthToken);
    }

    [Fact]
    public void SettingsThatTheServerDidNotTakeGoWithTheNextOnes()
    {
        var settings = new ProfileUserSettings(network);
        // The channel has no answer for settings, so what is sent from here on stays unconfirmed.
        settings.SetUserSetting("ftue", "one").SetUserSetting("other", "old").StoreSettingsOnServer();
        settings.SetUserSetting("ftue", "two").StoreSettingsOnServer();
        // Set but not stored, so this value has not been sent when the channel breaks.
        settings.SetUserSetting("other", "new");
        channel.Break();
        // Gives the break a frame to be noticed before the new connection is made.
        loop.Step();
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        settings.StoreSettingsOnServer();
        // Each key goes once with its latest value: "new" replaces "old" and "two" replaces "one".
        Assert.Equal(["other new", "ftue two"], Sent());

        // They are not the next player's.
        channel.Break();
        loop.Step();
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        // Another user id makes the open settings somebody else's, so they are dropped and "ftue
        // own" goes alone.
        UserService.UserData = new UserData { UserId = "next" };
        settings.SetUserSetting("ftue", "own").StoreSettingsOnServer();
        Assert.Equal(["ftue own"], Sent());

        // Reads the last message sent, so it must be called right after the settings are stored.
        IEnumerable<string> Sent() => channel.Sent[^1].UpdateUserSettingsRequest.SettingsUpdates.Select(kv => $"{kv.Key} {kv.String}");
    }
}
