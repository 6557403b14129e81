/*
 * Plays matches through the game's own windows and states, from the main menu to the end of a
 * match, and covers quitting, slow loading, unreachable matches and meeting other people. Clicks
 * and waits run the game loop until a button or state is there. Where the server or an opponent
 * must act at a certain moment, the tests dispatch a message themselves or let a second client do
 * it. Each test signs in first, since the services that it resolves belong to the running game.
 */
using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Net;
using Foundation.Promotions;
using Foundation.Ui;
using Game.Accounts;
using Game.App;
using Game.Match.Matchmaking;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Server;
using Game.Progression;
using Zelmora.Brevane.UserProto;
using Zelmora.Gameplay.UserProto;

public sealed class MatchTests : WholeGame
{
    private const string ThirdStadium = "tier_03";

    /// <summary>One victory more, and he plays in the fourth.</summary>
    private const int LastTrophiesOfThirdStadium = 399;

    [Fact]
    public void WhoQuitsIsPaidAndComesBackToPlay()
    {
        SignIn();
        var heard = 0;
        PromoEventDispatcher.Instance.AddSubscriber("ON_MATCH_PLAYED_EVENT", (_, _) => heard++, this, ThreadPreference.MainThread);
        // The second match shows that the first one left the player able to search, play and quit
        // again.
        for (var match = 0; match < 2; match++)
        {
            Play();
            WaitFor<PvPPreparationState>();
            ((IClosable)States.GetActiveState()!).RequestToExit();
            Click<GenericPopup>("Secondary");
            WaitFor<PvPMatchFinishState>();
            // Asked before the end window is closed, while the finished match is still the active
            // one.
            Assert.Equal(MatchResultType.Lose, GameplayManager.Instance!.ActiveGameplay!.GetMatchResultType());
            Click<MatchEndWindow>("Continue");
            WaitFor<MainMenuState>();
        }
        // Else he would meet bots for ever, and offers that wait for matches would not come.
        Assert.Equal((2, 2), (GameInstaller.ResolveDependency<MatchTracker>().GetTotalMatches("tier_01"), heard));
    }

    /// <summary>A slow computer still loads the pitch when the time of the first round is over.</summary>
    [Fact]
    public void ARoundThatWasPlayedBeforeThePitchIsThereIsShown()
    {
        SignIn();
        Play();
        var match = GameInstaller.ResolveDependency<GameplayNetworkManager>();
        Assert.True(Loop.RunUntil(() => match.RoundStartResponseHandler is { IsRoundStartEventReceived: true }, limit: 30, realTime: true), "No round has begun.");
        // Reports ready with nobody placed, straight through the network handler, since no pitch
        // is open yet to press the button on.
        match.ReadyRequestHandler.SendRequestForRound([], []);
        Assert.True(Loop.RunUntil(() => match.RoundResultResponseHandler.LastReceivedRoundEvents is not null, limit: 30, realTime: true), "The round was not played.");
        // The result has arrived while the game is still in matchmaking; the state for the result
        // must come up nevertheless.
        Assert.Equal(typeof(MatchmakingState), States.ActiveStateType);
        WaitFor<PvPRoundResultState>();
        Assert.True(Loop.RunUntil(() => match.RoundStartResponseHandler.LastReceivedRoundStartedEvent!.Round == 2, limit: 60), "There was no second round.");
        Assert.Equal([], Errors);
    }

    /// <summary>He has seconds to turn back by himself.</summary>
    [Fact]
    public void WhoseMatchCannotBeReachedIsLedOutOfTheSearch()
    {
        SignIn();
        Play();
        // Dispatched as if the server had sent it. The empty message names no room, so the game
        // cannot join one and must offer the way out, which leads through the login back to the
        // menu.
        GameInstaller.ResolveDependency<DravikComm>().DispatchMessage(new PlayMultiplayer(), 0);
        Click<GenericPopup>("Primary");
        WaitFor<LoginState>();
        WaitFor<MainMenuState>();
    }

    /// <summary>The opponent has gone a moment before.</summary>
    [Fact]
    public void AMatchThatIsOverAsAPreparationOpensEnds()
    {
        SignIn();
        Play();
        // Polls for the state itself, so that the end of the match is dispatched at the first step
        // at which the preparation is there.
        Assert.True(Loop.RunUntil(States.HasState<PvPPreparationState>, limit: 30, realTime: true), "No round has begun.");
        GameInstaller.ResolveDependency<ZelmoraGameServer>().GameServerComm!.DispatchMessage(new GameFinished(), 0);
        WaitFor<PvPMatchFinishState>();
    }

    [Fact]
    public void PeopleMeetFromTheThirdStadiumOn()
    {
        SignIn();
        // The number of matches in a stadium bears on whether he still meets bots, so three are
        // put on record before he searches.
        for (var i = 0; i < 3; i++) GameInstaller.ResolveDependency<MatchTracker>().MatchEnd(ThirdStadium);
        using var newcomer = Await(TestClient.LogInAsync(Server.Invitation));
        new TrophyRoadPersistence().HighestPoints = LastTrophiesOfThirdStadium;
        // The game is ended before the stored accounts are changed and started afterwards, so that
        // it loads the new trophies instead of going on with the old ones.
        End();
        Promote(UserService.UserData!.UserId!, newcomer.Session.UserId);
        Start();
        WaitFor<MainMenuState>();
        // Nobody is searched for long on a server with a single player.
        using var bystander = Await(TestClient.LogInAsync(Server.Invitation));

        // The bystander is logged in but does not search, so the player finds nobody and can
        // cancel.
        Play();
        Click<MatchmakingWindow>("Cancel");
        WaitFor<MainMenuState>();
        // Nobody waits for him in a match.
        using (var late = SearchAgainst()) Assert.StartsWith("bot-", Await(late.NextOpponentAsync()), StringComparison.Ordinal);

        Play();
        // He goes while both look at each other, and comes back.
        using (SearchAgainst()) WaitForOpponent(true);
        // Leaving the using block closes the other client's connection, and the window must then
        // stop showing him.
        WaitForOpponent(false);
        using var opponent = SearchAgainst();
        // Both sides are checked: here the opponent is told the player's id, and further down the
        // player knows the opponent's.
        Assert.Equal(UserService.UserData!.UserId, Await(opponent.NextOpponentAsync()));
        using var match = Await(MatchClient.EnterAsync(Await(opponent.NextInvitationAsync()), opponent.MatchTicket));
        WaitFor<PvPPreparationState>();
        // Whoever reports him can name him.
        Assert.Equal(newcomer.Session.UserId, GameInstaller.ResolveDependency<ProfileManager>().OpponentUserId);
        // While he wonders whether to leave, the other one does.
        ((IClosable)States.GetActiveState()!).RequestToExit();
        // The question must be open before the opponent quits, or the check that it vanishes would
        // prove nothing.
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(GenericPopup)), limit: 5), "He was not asked.");
        Await(match.SendAsync(new() { QuitRoomRequest = new() }));
        Click<MatchEndWindow>("Continue");
        Assert.False(GameUIManager.Instance.IsUIOpen(typeof(GenericPopup)));
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(TrophyRoadWindow)), limit: 30, realTime: true), "Nobody showed him the stadium that he has reached.");
        Assert.Equal([], Errors);

        // Logs in with the newcomer's stored token, so each call is the same user on a new
        // connection. The caller disposes of the client, and with it goes the search.
        TestClient SearchAgainst()
        {
            var client = Await(TestClient.LogInAsync(Server.Invitation, newcomer.Session.NewAccountCredentials.UserStore.AuthToken));
            Await(client.SearchAsync(isBotTier: false));
            return client;
        }
    }

    /// <summary>
    /// Sets the current and the best trophies alike to 399 in the server's store, which lies beside
    /// the game's data folder. One victory then passes the limit of the stadium.
    /// </summary>
    private static void Promote(params string[] players)
    {
        foreach (var player in players)
            StoredAccounts.Change(Path.Combine(App.DataFolder, "../server"), player, record => record.Economy.Trophies = record.Economy.BestTrophies = LastTrophiesOfThirdStadium);
    }

    /// <summary>
    /// Waits for either change, appearing or vanishing, and words the failure to match.
    /// </summary>
    private void WaitForOpponent(bool isThere) => Assert.True(Loop.RunUntil(() => IsOpponentShown() == isThere, limit: 20, realTime: true), isThere ? "Nobody was found." : "He is still there.");

    /// <summary>
    /// Looks for the profile by the name of its object in the window. The matchmaking window must
    /// exist when this is called.
    /// </summary>
    private static bool IsOpponentShown() =>
        GameUIManager.Instance.GetInstanceFromType(typeof(MatchmakingWindow))!.Owner.GetComponentsInChildren<UserProfileView>().Any(view => view.Owner.Name == "Opponent");

    /// <summary>
    /// Keeps the game loop going while the second client waits for the server, so that the game can
    /// answer meanwhile.
    /// </summary>
    private T Await<T>(Task<T> task) => Loop.Run(task, realTime: true);

    private void Await(Task task) => Loop.Run(task, realTime: true);

    private void Play()
    {
        Click<MainMenuWindow>("play");
        WaitFor<MatchmakingState>();
    }

    /// <summary>As soon as the button is there to be pressed.</summary>
    private void Click<TWindow>(string name) where TWindow : UIComponent
    {
        // Set by Find on the step at which it succeeds, so it is not null once the assertion has
        // passed.
        Button? button = null;
        Assert.True(Loop.RunUntil(Find, limit: 30, realTime: true), $"{typeof(TWindow).Name} has no button \"{name}\".");
        button!.Click();

        // The window is tested first, because its instance is looked up without a null check. A
        // button that is there but cannot be pressed yet does not count, so the wait goes on until
        // it can.
        bool Find() => GameUIManager.Instance.IsUIOpen(typeof(TWindow)) && (button = GameUIManager.Instance.GetInstanceFromType(typeof(TWindow))!.Owner
            .GetComponentsInChildren<Button>().FirstOrDefault(b => b.Owner.Name == name && b.IsInteractable)) is not null;
    }
}
