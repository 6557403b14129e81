using Dravik.UserProto;
using Engine;
using Foundation.Core;
using Foundation.Promotions;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Accounts;
using Game.App;
using Game.Footballers;
using Game.Match.Matchmaking;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace EndToEnd.Tests;

public sealed class AccountTests : WholeGame
{
    /// <summary>
    /// The bindings are static and outlive the test, so without this reset the next test in the
    /// process would start with the last player's network.
    /// </summary>
    public override void Dispose()
    {
        (FacebookService.Sdk, AppleSignInBindings.PlugIn) = (new UnavailableSocialNetwork(), null);
        base.Dispose();
    }

    /// <summary>
    /// Looks the offer up anew on each use and gives null until the promotions have arrived, so
    /// tests wait for it after every new session.
    /// </summary>
    private static Offer? Offer => PromoSystem.Instance.GetOffer("kickoff_bundle");

    private static LoginManager Logins => GameInstaller.ResolveDependency<LoginManager>();

    /// <summary>
    /// Logins.Update works as a switch in this test: it connects the realm when it is free, and
    /// disconnects it when the account already has it. The test calls it three times: to connect,
    /// to run into the conflict on the second device, and to disconnect.
    /// </summary>
    [Theory]
    [InlineData(CreateSessionUtils.FacebookRealm)]
    [InlineData(CreateSessionUtils.AppleRealm)]
    public void WhoHasConnectedHisAccountFindsItAgainOnAnotherDevice(string realm)
    {
        (FacebookService.Sdk, AppleSignInBindings.PlugIn) = (new FakeSocialNetwork("ana"), new FakeAppleSignIn("ana"));
        SignIn();
        var account = UserService.UserData!.UserId;
        Assert.True(Loop.RunUntil(() => Offer is not null, limit: 30, realTime: true));
        // The count of 1 serves as a mark. Finding it after the new session shows that connecting
        // kept the player's progress as well as his id.
        Offer!.IncreaseActionCount("buy");
        Logins.Update(realm);
        WaitForReturn();
        Assert.True(Loop.RunUntil(() => Offer is not null, limit: 30, realTime: true));
        Assert.Equal(1, Offer!.GetActionCount("buy"));
        Assert.True(IsConnected());
        Assert.Equal(account, UserService.UserData!.UserId);

        // Another device: nobody is known there.
        SocialServicesManager.AppleService.Logout();
        // The stored user data and the user held in memory both have to go. Otherwise the next
        // sign-in would find the old account, and the check for a different id below would fail.
        GameInstaller.ResolveDependency<SocialServicesManager>().DeleteUserData();
        UserService.UserData = null;
        States.TransitionTo<LoginState>();
        SignIn();
        Assert.NotEqual(account, UserService.UserData!.UserId);
        // The realm already belongs to the first account, so this call ends in the conflict popup
        // instead of a plain connection.
        Logins.Update(realm);
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(LoginConflictPopup)), limit: 30, realTime: true));
        // The last button takes the account that is connected to the realm, as the check of the id
        // shows after the return. The first one would keep the account of this device.
        Loop.Scenes.FindFirst<LoginConflictPopup>()!.Owner.GetComponentsInChildren<Button>().Last().Click();
        WaitForReturn();
        Assert.Equal(account, UserService.UserData!.UserId);

        // The account is connected again by now, so the same call disconnects it and leads to the
        // login.
        Logins.Update(realm);
        WaitFor<LoginState>();
        Assert.False(IsConnected());
        Assert.Empty(Errors);

        bool IsConnected() => realm == CreateSessionUtils.FacebookRealm ? Logins.IsLoggedFacebook() : Logins.IsLoggedApple();
    }

    /// <summary>
    /// The music setting belongs to the player and not to the device. Ana switches it off, Bea
    /// still hears music, and the guest who signs in last finds it off again.
    /// </summary>
    [Fact]
    public void TheNextPlayerHearsTheMusicThatTheLastOneSwitchedOff()
    {
        FacebookService.Sdk = new FakeSocialNetwork("ana");
        SignIn();
        Logins.Update(CreateSessionUtils.FacebookRealm);
        WaitForReturn();
        MainMenuSettings.OnMusicValueChanged(false);
        Assert.True(Loop.RunUntil(() => !AudioEvents.backgroundmusicEvent.IsPlaying, limit: 10));

        ChangePlayer(() =>
        {
            FacebookService.Sdk = new FakeSocialNetwork("bea");
            Logins.OnFacebookLogin();
        });
        Assert.True(AudioManager.Instance.MusicEnabled);
        // A volume of 1 shows that the setting is also undone for newly played music, not just in
        // the flag.
        Assert.Equal(1, AudioManager.Instance.Play(AudioEvents.matchmakingmusicevent)!.Volume);

        ChangePlayer(Logins.OnGuestLogin);
        Assert.False(AudioManager.Instance.MusicEnabled);
        Assert.False(AudioEvents.backgroundmusicEvent.IsPlaying);
        Click("Settings");
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(SettingsWindow)), limit: 10, realTime: true));
        // Effects, and music.
        Assert.Equal([true, false], Loop.Scenes.FindAll<OnOffSwitch>().Select(each => each.Owner.Find("on")!.ActiveSelf));

        // Expects a player who is connected to Facebook, because only then does Update disconnect
        // him and lead to the login. The login window must be open before logIn runs, and the main
        // menu window before the caller checks anything.
        void ChangePlayer(Action logIn)
        {
            Logins.Update(CreateSessionUtils.FacebookRealm);
            WaitFor<LoginState>();
            Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(LoginWindow)), limit: 30, realTime: true));
            logIn();
            WaitFor<MainMenuState>();
            Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(MainMenuWindow)), limit: 30, realTime: true));
        }
    }

    [Fact]
    public void WhoComesAfterARefusedPlayerHasAFaceOfHisOwn()
    {
        FacebookService.Sdk = new FakeSocialNetwork("ana");
        WaitFor<LoginState>();
        Logins.OnFacebookLogin();
        WaitFor<MainMenuState>();
        // Fetched once and kept on purpose: the same manager serves both players, so the picture
        // of the first must be gone from it when the second arrives.
        var profile = GameInstaller.ResolveDependency<ProfileManager>().LocalUserProfileManager;
        Assert.True(profile.HasOwnPicture);
        // Has to be set before the transition, since entering the login state connects the known
        // player by himself and so uses up the refusal.
        Server.RefuseNextSession((int)Reason.BadAccountCredentials);
        States.TransitionTo<LoginState>();
        WaitFor<ConnectingState>();
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(CriticalGenericPopup)), limit: 30, realTime: true));
        Click("Primary");
        SignIn();
        Assert.False(profile.HasOwnPicture);
    }

    /// <summary>He signs in on another device while PLAY changes his deck on this one.</summary>
    [Fact]
    public void WhoPlaysElsewhereIsNobodyNewHere()
    {
        FacebookService.Sdk = new FakeSocialNetwork("ana");
        WaitFor<LoginState>();
        Logins.OnFacebookLogin();
        WaitFor<MainMenuState>();
        var (account, decks) = (UserService.UserData!.UserId, GameInstaller.ResolveDependency<DeckManager>());
        var deck = Loop.Run(decks.GetDeckAsync(0)).Deck!;
        // Leaves out the first footballer, so that the deck differs from the one fetched above and
        // there is a change to deal with when the match is sought.
        decks.OverrideDeck(0, deck.GetFootballers().Skip(1), deck.GetGoalKeeper());
        // The second session for the same account must exist before matchmaking begins, so that
        // this device learns of it on the way there.
        SignInElsewhere("ana");
        States.TransitionTo<MatchmakingState>();
        WaitFor<MatchmakingState>();
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(CriticalGenericPopup)), limit: 30, realTime: true));
        Click("Primary");
        WaitFor<LoginState>();
        Assert.True(GameUIManager.Instance.IsUIOpen(typeof(LoginWindow)));
        // The login window is open, yet the user is still remembered. Being pushed out must not
        // turn him into a new player.
        Assert.Equal(account, UserService.UserData!.UserId);
    }

    [Fact]
    public void OfTwoAccountsTheFirstChoiceCountsAndNoneWhenTheLinkIsOff()
    {
        SignIn();
        // The callbacks append instead of assigning, so a second choice would show: if both
        // buttons counted, the text would be "devicecloud".
        var chosen = "";
        var data = new LoginConflictPopupData
        {
            OnUseDeviceCallback = () => chosen += "device", OnUseCloudCallback = () => chosen += "cloud", DeviceData = new(), CloudData = new(),
        };
        var popup = Loop.Run(GameUIManager.Instance.EnterAsyncWithParameters<LoginConflictPopup>(opened => opened.SetupAsync(data)))!;
        // Clicks all buttons in one go, with no frame between them in which the popup could close.
        foreach (var button in popup.Owner.GetComponentsInChildren<Button>()) button.Click();
        Assert.Equal("device", chosen);

        GameInstaller.ResolveDependency<SocialServicesManager>().CancelConflict();
        Assert.True(Loop.RunUntil(() => !popup.Exists(), limit: 10, realTime: true));
    }

    [Fact]
    public void WhoIsRefusedMayTryAgainInTheSettings()
    {
        FacebookService.Sdk = new RefusingSocialNetwork();
        SignIn();
        Click("Settings");
        // The second round matters most: it shows that a refusal leaves the button usable. The
        // popup must have closed and the settings be back before the next attempt.
        for (var attempt = 1; attempt <= 2; attempt++)
        {
            Click("facebook");
            Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(GenericPopup)), limit: 10, realTime: true));
            Click("Primary");
            Assert.True(Loop.RunUntil(() => !GameUIManager.Instance.IsUIOpen(typeof(GenericPopup)), limit: 10, realTime: true));
            Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(SettingsWindow)), limit: 10, realTime: true));
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void WhoAsksForTheEndOfHisAccountHearsHowManyDaysAreLeftOrThatItFailed()
    {
        SignIn();
        var deletion = GameInstaller.ResolveDependency<GdprManager>().AccountDeletion;
        // The server's clock is right.
        var clock = Loop.Clock.UtcNow;
        // The former clock is kept in a local, because a function that read Loop.Clock.UtcNow
        // would call itself without end.
        Loop.Clock.UtcNow = () => clock().AddDays(10);
        deletion.StartAccountDeletion();
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(AccountDeletionPopup)), limit: 10, realTime: true));
        // The tolerance of 0.1 days is 2.4 hours, far less than the ten days by which the clock
        // was moved, so a date reckoned with the wrong clock fails here.
        Assert.Equal(30, (Loop.Run(deletion.FetchForgetUserStatusAsync(), realTime: true)!.Value - Time.UtcNow).TotalDays, 0.1);

        // Replaces the native call by one that reports an error at once. It must be registered
        // before the second request, which then ends in a plain popup instead of the one with the
        // days.
        NativeLibraries.Register("vyservices", "vy_vorrel_forgetUser", (Action<int> callback) => callback((int)ForgetUserResult.ForgetUserResultUnknownError));
        deletion.StartAccountDeletion();
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(GenericPopup)), limit: 10, realTime: true));
    }

    [Fact]
    public void EachPlayerIsRemindedOfTheEndOfHisAccount()
    {
        // Registered before the sign-in, because the reminder is due on the first visit to the
        // menu. The end lies three days ahead and is passed in Unix seconds.
        NativeLibraries.Register("vyservices", "vy_vorrel_fetchForgetStatus", (Action<int, long> callback) =>
            callback((int)FetchForgetStatusResult.ForgetScheduled, new DateTimeOffset(Time.UtcNow).AddDays(3).ToUnixTimeSeconds()));
        SignIn();
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(AccountDeletionPopup)), limit: 10, realTime: true));
        // Closed by hand, so that a popup seen later can only be a new one.
        Loop.Run(GameUIManager.Instance.ExitAsync<AccountDeletionPopup>());
        // Once is enough for him.
        States.TransitionTo<LoginState>();
        WaitForReturn();
        // RunUntil gives false when its time runs out, so three seconds without the popup count as
        // proof that none comes.
        Assert.False(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(AccountDeletionPopup)), limit: 3));

        // Forgetting the user makes the next sign-in create another player, who has not been
        // reminded yet.
        UserService.UserData = null;
        States.TransitionTo<LoginState>();
        SignIn();
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(AccountDeletionPopup)), limit: 10, realTime: true));
    }

    /// <summary>
    /// Inherits all its answers from UnavailableSocialNetwork and differs from it by its type
    /// alone.
    /// </summary>
    private sealed class RefusingSocialNetwork : UnavailableSocialNetwork;

    /// <summary>Here no frame passes meanwhile.</summary>
    private void SignInElsewhere(string name) => Task.Run(async () =>
    {
        // The caller blocks until this is done. Task.Run moves the work to the thread pool, so its
        // continuations do not need the blocked thread.
        using var device = await TestClient.ConnectAsync(Server.Invitation);
        // The token is the one that the fake network has for this name, so the server finds the
        // same account as on the first device.
        var login = new AccountCredentials { Facebook = new() { AuthToken = FakeSocialNetwork.TokenOf(name) } };
        await device.AskAsync(new FromClient { CreateSessionRequest = new() { AccountCredentials = login } });
    }).Wait();

    private void Click(string name)
    {
        // Set inside the awaited condition, so the button that is clicked is the one that ended
        // the wait. Of several with the same name the last is taken.
        Button? button = null;
        Assert.True(Loop.RunUntil(() => (button = Loop.Scenes.FindAll<Button>().LastOrDefault(b => b.Owner.Name == name)) is not null, limit: 10, realTime: true));
        button!.Click();
    }

    /// <summary>A change of the login leads through a new session.</summary>
    private void WaitForReturn()
    {
        // The order matters: right after the change the main menu may still be the active state,
        // and waiting for it alone would succeed at once.
        WaitFor<LoginState>();
        WaitFor<MainMenuState>();
    }
}
