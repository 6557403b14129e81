/*
 * Walks the trophy road, the prize road and the points bank, and checks what the home screen shows
 * afterwards. Most tests sign in, change the account through Restart or hand a manager a message
 * as if the server had sent it, then press buttons and wait with Until. Windows and prizes are
 * looked up anew each time, because both change while the game runs. Many waits also ask for the
 * loading window to be gone, since a window can be open behind it.
 */
using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Promotions;
using Foundation.Ui;
using Game.App;
using Game.Packs;
using Game.Progression;
using Game.Shop;
using Game.Tabs;
using Google.Protobuf;
using LocalServer.Accounts;
using Rules.Economy;
using VyTrophyRoad.Proto;

namespace EndToEnd.Tests;

/// <summary>The roads of rewards, from the home screen and back.</summary>
public sealed class RoadTests : WholeGame
{
    private static GameUIManager Windows => GameUIManager.Instance;

    [Fact]
    public void EachReachedPrizeIsCollectedOnce()
    {
        SignIn();
        Restart(account => (account.Economy.Trophies, account.Economy.BestTrophies, account.Economy.PrizeRoadPoints) = (30, 30, 30));
        var coins = WyxHelper.GetProductAmountInWallet("coin");
        OpenRoad();
        Until(() => Loop.Scenes.FindAll<SpriteAssetComponentLoader>().All(picture => picture.GetComponent<SpriteAssetComponent>()!.IsReady));
        // Two presses before the answer are one.
        Prizes[^1].Click();
        Prizes[^1].Click();
        Until(() => WyxHelper.GetProductAmountInWallet("coin") == coins + 100);
        // Nor does a double click take the next one, which has come under the pointer.
        Until(() => Prizes.Length == 1);
        Prizes[0].Click();
        LeaveRewardAndRoad();
        // A reward is still waiting, which proves that the press on the remaining prize was not
        // taken.
        Assert.True(Loop.Run(GameInstaller.ResolveDependency<TrophyRoadManager>().GetTrophyRoadStateAsync(new()), realTime: true)!.IsAnyRewardReadyToClaim());

        // The prize road's first prize needs 30 points, which the account was given above. The
        // pattern also covers a window that does not exist yet.
        Until(() => Windows.GetInstanceFromType<MainMenuWindow>()?.GetRewardContainerButton is { IsActiveAndEnabled: true, IsInteractable: true });
        Windows.GetInstanceFromType<MainMenuWindow>()!.GetRewardContainerButton.Click();
        // The pack comes, whatever he presses meanwhile, and nothing covers it.
        Loop.Scenes.FindFirst<PointsBankUIController>()!.Owner.GetComponentInChildren<Button>()!.Click();
        Until(() => GameInstaller.ResolveDependency<SoccerGachaService>().IsOpening);
        // One frame passes so that the press on the shop falls into an opening that is already
        // running.
        Loop.Step();
        Loop.Scenes.FindAll<Button>().First(button => button.Owner.Name == "Shop").Click();
        Until(() => Loop.Scenes.FindFirst<PackComponentContainer>() is not null);
        // The press on the points bank would open a popup; none may lie over the pack.
        Assert.Empty(Windows.GetActiveTypesOnLayer(GameUILayers.Popup));
        Assert.True(Errors.Count == 0, string.Join("\n", Errors));
    }

    [Fact]
    public void ACardOpensOnTheRoadItself()
    {
        SignIn();
        // He has seen all stadiums.
        new TrophyRoadPersistence().HighestPoints = 2340;
        Restart(account =>
        {
            (account.Economy.Trophies, account.Economy.BestTrophies, account.Economy.PacksOpened) = (2340, 2340, 1);
            // Every number from 0 to 2339 is marked as claimed, whether or not a milestone lies
            // there. Only the one at 2340 is left, so Single finds exactly one prize.
            account.Economy.ClaimedMilestones.UnionWith(Enumerable.Range(0, 2340));
        });
        OpenRoad();
        Prizes.Single().Click();
        Until(() => Windows.GetInstanceFromType<RewardWindow>()?.Owner.GetComponentsInChildren<Label>().Any(label => label.Text == "LEGENDARY") == true);
        // The card has been opened on the spot, so the product that stood for it is no longer in
        // the wallet.
        Assert.False(WyxHelper.HasProduct("legend_card"));

        // It is nothing to whoever plays next, and neither is a popup.
        Loop.Run(GenericPopupUtils.EnterGenericErrorPopup());
        // Without user data the login cannot go on by itself and its window stays open, so the
        // checks see the state between two players.
        UserService.UserData = null;
        States.TransitionTo<LoginState>();
        Until(() => Windows.IsUIOpen(typeof(LoginWindow)) && !Windows.IsUIOpen(typeof(LoadingWindow)));
        Assert.False(Windows.IsUIOpen(typeof(RewardWindow)) || Windows.IsUIOpen(typeof(GenericPopup)));
        Assert.True(Errors.Count == 0, string.Join("\n", Errors));
    }

    [Fact]
    public void CardsThatNobodyNeedsAnyMoreShowWhatTheyBecame()
    {
        SignIn();
        Restart(account =>
        {
            (account.Economy.Trophies, account.Economy.BestTrophies) = (35, 35);
            // The prizes at 10 and 25 are marked as claimed, which leaves a single one to press at
            // 35 trophies.
            account.Economy.ClaimedMilestones.UnionWith([10, 25]);
            // Seven of his twelve cards lead to the highest level.
            account.Economy.Wallet["mateus"] = new() { ["level"] = 11, ["cards"] = 240 };
        });
        OpenRoad();
        Prizes.Single().Click();
        // The reward is shown in two steps. First come the seven cards that still count, then what
        // the other five became: 75, which is 15 for each.
        Until(() => Shows("x7"));
        LeaveReward();
        Until(() => Shows("75"));
        LeaveRewardAndRoad();
        Assert.True(Errors.Count == 0, string.Join("\n", Errors));

        static bool Shows(string text) => Windows.GetInstanceFromType<RewardWindow>()?.Owner.GetComponentsInChildren<Label>().Any(label => label.Text == text) == true;
    }

    [Fact]
    public void APrizeIsOfferedOnceThePointsThatFillItHaveArrived()
    {
        SignIn();
        // The account has 20 of the 30 points that the first prize needs. The twenty from the
        // trophy road make it 40, so the prize is filled only by points that are still to fly in.
        Restart(account => (account.Economy.Trophies, account.Economy.BestTrophies, account.Economy.PrizeRoadPoints) = (30, 30, 20));
        OpenRoad();
        // Twenty boots.
        Prizes[0].Click();
        LeaveRewardAndRoad();

        Until(() => PointsInTheAir > 0);
        var offer = Windows.GetInstanceFromType<MainMenuWindow>()!.GetRewardContainerButton.Owner;
        // The account has enough points already, but the button must stay hidden while they are on
        // their way.
        Assert.False(offer.ActiveInHierarchy);
        Until(() => offer.ActiveInHierarchy);
        // The button appears only after the last point has landed.
        Assert.Equal(0, PointsInTheAir);
        // They don't fly again whenever he comes home.
        Assert.Equal(0u, PrizeRoadPointsTrack.PointsAdded(PrizeRoadUIController.Road));
    }

    [Fact]
    public void PointsAndARefillThatComeWhileThePlayerIsAtHomeShowThere()
    {
        SignIn();
        // The labels of a new account: the points bank is full, and the first prize has none of
        // its 30 points. Later values are measured against these.
        Until(() => Shows("60 / 60") && Shows("0 / 30"));
        // The bytes go straight to the manager, as if they had come from the server, so the home
        // screen has to react without being opened again.
        GameInstaller.ResolveDependency<PrizeRoadManager>().ReceiveAddPointsMessage(
            new VyPrizeRoad.Proto.FromServer { AddPointsResponse = new() { Success = new() { PrizeRoadId = PrizeRoadUIController.Road, Points = 15 } } }.ToByteArray());
        Until(() => Shows("15 / 30"));
        // The server knows better when the time has come.
        GameInstaller.ResolveDependency<PointsBankManager>().UpdatePointsBankState(new PointsBankModel(45, DateTimeOffset.UtcNow.AddSeconds(2).ToUnixTimeSeconds()));
        Until(() => Shows("45 / 60"));
        // The refill was set two seconds ahead. The bank has to fill up when that time comes, with
        // no further message.
        Until(() => Shows("60 / 60"));

        bool Shows(string text) => Loop.Scenes.FindAll<Label>().Any(label => label.Text == text);
    }

    [Fact]
    public void ThePopupOfThePrizeRoadTellsOfThePrizeThatComesNextAndOfTheBank()
    {
        SignIn();
        // With prizes 1 to 3 claimed, the next one is the fourth, which is cash and not a pack.
        Restart(account => account.Economy.ClaimedPrizes.UnionWith([1, 2, 3]));
        Until(() => Windows.GetInstanceFromType<MainMenuWindow>()?.Owner.GetComponentInChildren<PrizeRoadView>() is { PrizeRoadButton.IsActiveAndEnabled: true });
        Loop.Scenes.FindFirst<PrizeRoadView>()!.PrizeRoadButton.Click();
        Until(() => Windows.IsUIOpen(typeof(PointsBankRewardCollectionPopup)));
        var popup = Windows.GetInstanceFromType<PointsBankRewardCollectionPopup>()!.Owner;
        Assert.Contains(popup.GetComponentsInChildren<Label>(), label => label.Text == "Cash x10");
        Assert.Contains(popup.GetComponentsInChildren<Label>(), label => label.Text == "60/60");
        // Only a pack has contents to tell.
        Assert.DoesNotContain(popup.GetComponentsInChildren<Button>(), button => button.Owner.Name == "Info");
        // A refill comes while he looks.
        GameInstaller.ResolveDependency<PointsBankManager>().UpdatePointsBankState(new PointsBankModel(45, DateTimeOffset.UtcNow.AddHours(1).ToUnixTimeSeconds()));
        // There is no wait here: the open popup has to show the new amount as soon as the manager
        // has it.
        Assert.Contains(popup.GetComponentsInChildren<Label>(), label => label.Text == "45/60");
    }

    /// <summary>A slow server pays for a match when the player is home again.</summary>
    [Fact]
    public void HomeShowsAtOnceWhatAMatchHasBrought()
    {
        SignIn();
        Until(() => Shows("60 / 60") && !Windows.IsUIOpen(typeof(LoadingWindow)));
        // A quiet second lets the home screen settle, so that what changes afterwards comes from
        // the updates below.
        Loop.RunUntil(() => false, limit: 1);
        var coins = EarnCoins();
        GameInstaller.ResolveDependency<PointsBankManager>().UpdatePointsBankState(new PointsBankModel(45, DateTimeOffset.UtcNow.AddHours(1).ToUnixTimeSeconds()));
        // The message carries both the added 5 and a state that already contains them. The points
        // shown must be 5 at the end; 10 would mean that they were counted twice.
        GameInstaller.ResolveDependency<TrophyRoadManager>().ReceiveAddPointsMessage(
            new FromServer { AddPointsUpdate = new() { DeltaPoints = 5, State = new() { Points = 5, HighestPoints = 5 } } }.ToByteArray());
        Loop.RunUntil(() => false, limit: 2);
        Assert.True(Shows("45 / 60"));
        // The bar consists of several sliders, one for each section. Five points reach only into
        // the first, so exactly one may be above zero.
        Assert.Single(Loop.Scenes.FindFirst<TrophyRoadProgressBarView>()!.Owner.GetComponentsInChildren<Slider>(), section => section.Value > 0);
        Assert.Equal(coins, CoinsShown);
        // Trophies are counted in once.
        Assert.Equal(5u, Loop.Run(GameInstaller.ResolveDependency<TrophyRoadManager>().GetTrophyRoadStateAsync(new()), realTime: true)!.PointsShown);

        // Looks only at the home window, so a matching label in the header or a popup does not
        // count. A missing window gives null, which the comparison turns into false.
        static bool Shows(string text) => Windows.GetInstanceFromType<MainMenuWindow>()?.Owner.GetComponentsInChildren<Label>().Any(label => label.Text == text) == true;
    }

    /// <summary>Somebody who presses the prize several times claims it as the popup comes. The next one is no pack.</summary>
    [Fact]
    public void ThePopupOfThePrizeRoadKeepsToItsPrizeWhenThatIsClaimed()
    {
        SignIn();
        Restart(account =>
        {
            // Prizes 1 and 2 are claimed, so the third, a pack, is next, and 700 points are enough
            // to fill it. After it comes the cash.
            account.Economy.ClaimedPrizes.UnionWith([1, 2]);
            account.Economy.PrizeRoadPoints = 700;
        });
        Until(() => Loop.Scenes.FindFirst<PrizeRoadView>() is { RewardButton.IsActiveAndEnabled: true });
        var road = Loop.Scenes.FindFirst<PrizeRoadView>()!;
        road.PrizeRoadButton.Click();
        Until(() => Windows.IsUIOpen(typeof(PointsBankRewardCollectionPopup)));
        // The prize is claimed while the popup about it is open. The wait below makes sure that
        // the road has already moved on to the cash.
        road.RewardButton.Click();
        Until(() => GameInstaller.ResolveDependency<PrizeRoadManager>().GetPrizeRoadState(PrizeRoadUIController.Road)?.NextPrize?.Product.Name == "cash");
        // Only a pack has this button. Had the popup changed to the cash, there would be none and
        // First would throw.
        Windows.GetInstanceFromType<PointsBankRewardCollectionPopup>()!.Owner.GetComponentsInChildren<Button>().First(button => button.Owner.Name == "Info").Click();
        Until(() => Windows.IsUIOpen(typeof(PackInfoPopup)));
    }

    /// <summary>The road opens by itself when a stadium is reached, whatever the player presses just then.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATabThatIsPressedWhileTheRoadOpensLeavesNoLoadingScreen(bool roadFirst)
    {
        SignIn();
        var road = GameInstaller.ResolveDependency<TrophyRoadManager>();
        var (tabs, footer) = (Loop.Scenes.FindFirst<MainMenuStatesManager>()!, Windows.GetInstanceFromType<MainMenuFooterWindow>()!);
        road.EnterTrophyRoad();
        // Here the race is decided. If the road comes first, the test waits until the current tab
        // has given up control, and the press on the club must do nothing. Otherwise the press
        // follows at once and the club wins.
        if (roadFirst) Until(() => tabs.GetActiveState() is { IsInCharge: false });
        footer.Owner.GetComponentsInChildren<Button>().First(button => button.Owner.Name == MainMenuTabs.Club).Click();
        Until(() => Windows.IsUIOpen(roadFirst ? typeof(TrophyRoadWindow) : typeof(ClubsWindow)) && !Windows.IsUIOpen(typeof(LoadingWindow)));
        // One more second catches a loading window that would come late, or a second change that
        // overrides the first.
        Loop.RunUntil(() => false, limit: 1);
        Assert.False(Windows.IsUIOpen(typeof(LoadingWindow)));
        Assert.Equal(roadFirst, Windows.IsUIOpen(typeof(TrophyRoadWindow)));
    }

    /// <summary>Both at once would lead into a match behind a loading screen that stays.</summary>
    [Fact]
    public void APressOnPlayIsNotHeardWhileTheRoadOpens()
    {
        SignIn();
        // The press goes through the pointer and not through Click, so nothing may lie in front of
        // the button, such as a loading screen that is still fading.
        Until(() => Windows.GetInstanceFromType<MainMenuWindow>()?.GetPlayButton is { } play && MatchPlayer.IsInFront(play));
        Press(PlaceOf(Windows.GetInstanceFromType<MainMenuWindow>()!.GetPlayButton));
        // The road starts between press and release. The release would complete the click, and the
        // match must not begin.
        GameInstaller.ResolveDependency<TrophyRoadManager>().EnterTrophyRoad();
        Release();
        Until(() => Windows.IsUIOpen(typeof(TrophyRoadWindow)) && !Windows.IsUIOpen(typeof(LoadingWindow)));
        Loop.RunUntil(() => false, limit: 1);
        Assert.True(Windows.IsUIOpen(typeof(TrophyRoadWindow)));
    }

    /// <summary>A lost line leads from the road's end to the login. A footer that was left behind would stay over road and matches.</summary>
    [Fact]
    public void AMenuThatIsLeftWhileATabComesInLeavesNoFooterBehind()
    {
        SignIn();
        Enter();
        Windows.GetInstanceFromType<TrophyRoadWindow>()!.TryCustomBackButtonBehaviour();
        // After one frame the return to the menu has begun but is not finished, which is the
        // moment this test needs.
        Loop.Step();
        // Not awaited, so the change to the login comes while the menu is still being built.
        LoadingWindow.ShowAsync().Forget();
        States.TransitionTo<LoginState>();
        WaitFor<LoginState>();
        // The user data is untouched, so the login leads back to the menu by itself.
        WaitFor<MainMenuState>();
        Enter();
        Assert.False(Windows.IsUIOpen(typeof(MainMenuFooterWindow)));

        // Waits for home, opens the road and lets a second pass. The same steps run before and
        // after the interruption, so a footer that is open at the end was left behind by it.
        void Enter()
        {
            Until(() => Windows.IsUIOpen(typeof(MainMenuWindow)) && !Windows.IsUIOpen(typeof(LoadingWindow)));
            GameInstaller.ResolveDependency<TrophyRoadManager>().EnterTrophyRoad();
            Until(() => Windows.IsUIOpen(typeof(TrophyRoadWindow)) && !Windows.IsUIOpen(typeof(LoadingWindow)));
            Loop.RunUntil(() => false, limit: 1);
        }
    }

    /// <summary>What a match has brought, when the menu is back.</summary>
    [Fact]
    public void ANewStadiumIsCelebratedBeforeHomeShowsItThenWinningsAreCountedThenPacksOpen()
    {
        SignIn();
        Until(() => Windows.IsUIOpen(typeof(MainMenuWindow)) && !Windows.IsUIOpen(typeof(LoadingWindow)));
        // A pack that nothing opens yet.
        PendingPurchaseWyxUpdateHandler.SkipDefaultSuccessBehaviourForTransaction("daily_gift");
        Loop.Run(WyxHelper.PerformTransaction("daily_gift", null), realTime: true);
        // Sixty points reach a new stadium. The game learns of it while the menu is still open and
        // has to keep the celebration for the return.
        GameInstaller.ResolveDependency<TrophyRoadManager>().ReceiveAddPointsMessage(
            new FromServer { AddPointsUpdate = new() { DeltaPoints = 60, State = new() { Points = 60, HighestPoints = 60 } } }.ToByteArray());
        // The wallet holds the new amount from here on, but the header has to count up to it
        // later.
        var coins = EarnCoins();
        Loop.Run(LoadingWindow.ShowAsync());
        // The way back into the menu, entered behind the loading window.
        States.TransitionTo<DeckLoadState>();

        Until(() => !Windows.IsUIOpen(typeof(LoadingWindow)));
        Assert.True(Windows.IsUIOpen(typeof(TrophyRoadWindow)));
        Assert.Contains(Loop.Scenes.FindAll<MaterialReplacer>(), stadium => stadium.IsMaterialApplied);
        // At first one of the stadiums has its replaced material; after three seconds none has it
        // any more. The road stays open, without the header, until the player leaves it.
        Loop.RunUntil(() => false, limit: 3);
        Assert.DoesNotContain(Loop.Scenes.FindAll<MaterialReplacer>(), stadium => stadium.IsMaterialApplied);
        Assert.True(Windows.IsUIOpen(typeof(TrophyRoadWindow)) && !Windows.IsUIOpen(typeof(MainMenuHeaderWindow)));
        Windows.GetInstanceFromType<TrophyRoadWindow>()!.TryCustomBackButtonBehaviour();

        Until(() => Windows.IsUIOpen(typeof(MainMenuWindow)) && !Windows.IsUIOpen(typeof(LoadingWindow)));
        // Home must begin with the old amount and count up. If it showed the new one at once, the
        // player would not see his winnings.
        Assert.True(CoinsShown < coins);
        Until(() => CoinsShown == coins);
        Assert.False(Windows.IsUIOpen(typeof(LoadingWindow)));
        // The pack opens only now, after the road and the coins, though it was in the wallet
        // before both.
        Until(() => Loop.Scenes.FindFirst<GachaOpeningSequenceController>() is not null);
        Assert.True(Errors.Count == 0, string.Join("\n", Errors));
    }

    /// <summary>The game was killed before it heard what the match had brought.</summary>
    [Fact]
    public void AStadiumThatWasReachedUnseenIsCelebratedAtTheNextStart()
    {
        SignIn();
        Until(() => Windows.IsUIOpen(typeof(MainMenuWindow)) && !Windows.IsUIOpen(typeof(LoadingWindow)));
        // The game remembers a match whose result it has not seen. The byte 1 in its token and
        // "01" on the account below stand for the same match.
        MatchTokenPersistence.Save(UserService.UserData!.UserId, [new TokenInfo { RewardToken = Convert.ToBase64String([1]) }]);
        Restart(account =>
        {
            (account.Economy.Trophies, account.Economy.BestTrophies) = (60, 60);
            account.Matches.Add(new() { Token = "01", Result = MatchResult.Won, Reward = new MatchReward(0, 60, 0, 0) });
        });
        // Nothing is pressed: the road has to open by itself after the start.
        Until(() => Windows.IsUIOpen(typeof(TrophyRoadWindow)));
        Assert.True(Errors.Count == 0, string.Join("\n", Errors));
    }

    /// <summary>
    /// Reads the first currency in the header, the coins. The label has to be a plain whole number,
    /// as long.Parse takes no group separators by default.
    /// </summary>
    private static long CoinsShown => long.Parse(Windows.GetInstanceFromType<MainMenuHeaderWindow>()!.Owner.GetComponentsInChildren<MainMenuHeaderCurrencyUpdater>().First()
        .Owner.GetComponentInChildren<Label>()!.Text, System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// Only buttons that can be pressed, from the top of the screen down, so [^1] is the lowest. A
    /// claimed prize drops out, and the indexes move with it.
    /// </summary>
    private Button[] Prizes => [.. Loop.Scenes.FindAll<Button>().Where(button => button.Owner.Name == "CollectPrize" && button.IsInteractable).OrderByDescending(button => button.RectTransform.WorldCenter.Y)];

    /// <summary>
    /// Each flying point is a child of the flying behaviour, so their number tells how many are
    /// still on the way. Without a prize road view it is 0.
    /// </summary>
    private int PointsInTheAir => Loop.Scenes.FindFirst<PrizeRoadView>()?.Owner.GetComponentsInChildren<FlyingRewardBehaviour>().Single().Owner.Children.Count ?? 0;

    /// <returns>What the wallet holds now.</returns>
    private static long EarnCoins()
    {
        // The wallet is given the new total and not the difference: with 500 coins, 600 is
        // written. Only the game's own wallet changes here, not the account on the server.
        var coins = WyxHelper.GetProductAmountInWallet("coin") + 100;
        ((DefaultExternalWallet)Wallet.Implementation).Update(
            [new DefaultProductPropertyValue(WyxHelper.GetProduct("coin")!, WyxHelper.GetProperty("amount")!, coins)], out _);
        return coins;
    }

    private void OpenRoad()
    {
        Until(() => Windows.GetInstanceFromType<MainMenuWindow>()?.GetTrophyRoadButton is { IsInteractable: true });
        Windows.GetInstanceFromType<MainMenuWindow>()!.GetTrophyRoadButton.Click();
        // An open window is not enough, as its prizes can come later. The callers index into
        // Prizes at once, so at least one must be there.
        Until(() => Windows.IsUIOpen(typeof(TrophyRoadWindow)) && Prizes.Length > 0);
    }

    private void LeaveReward()
    {
        Until(() => Windows.IsUIOpen(typeof(RewardWindow)));
        // The button can be inactive while the reward is still being shown, so it is looked up
        // among the inactive ones and then waited for.
        var goOn = Windows.GetInstanceFromType<RewardWindow>()!.Owner.GetComponentsInChildren<Button>(includeInactive: true).First();
        // A window that has gone by itself takes its button with it; without this case the wait
        // would run to its limit.
        Until(() => goOn.IsDestroyed || goOn.IsInteractable);
        goOn.Click();
        Until(() => !Windows.IsUIOpen(typeof(RewardWindow)));
    }

    private void LeaveRewardAndRoad()
    {
        LeaveReward();
        Windows.GetInstanceFromType<TrophyRoadWindow>()!.TryCustomBackButtonBehaviour();
    }

    /// <summary>
    /// The compiler passes the source text of the condition in the second parameter, so a failure
    /// names what was waited for and lists the errors gathered so far.
    /// </summary>
    private void Until(Func<bool> condition, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "") =>
        Assert.True(Loop.RunUntil(condition, limit: 30, realTime: true), $"Not reached: {what}\n{string.Join("\n", Errors)}");
}
