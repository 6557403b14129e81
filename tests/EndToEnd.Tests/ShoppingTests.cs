/*
 * Plays through the shop of a whole headless game by clicking its buttons, and checks the wallet
 * and the open windows after the steps. A test signs in, often through VisitShop, presses a
 * caption, waits with Expect, ExpectQuestion or ExpectNone, and compares Amount with what it read
 * before. These helpers run the game loop themselves until their condition holds or their limit is
 * over, so the order of calls is the order of play. Errors, kept by the base class, goes into
 * failure messages and has to be empty at the end of several tests.
 */
using Desktop.Store;
using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Foundation.Promotions;
using Foundation.Ui;
using Game.App;
using Game.Match.Matchmaking;
using Game.Packs;
using Game.Progression;
using Game.Shop;
using Google.Protobuf;
using Wyx.Proto;

namespace EndToEnd.Tests;

/// <summary>Buys in the shop, from the first button to the goods.</summary>
public sealed class ShoppingTests : WholeGame
{
    private static GameUIManager Windows => GameUIManager.Instance;

    [Fact]
    public void ABundleThenCoinsThenAPackArePaidOnceAndShown()
    {
        var reported = new List<string>();
        Log.Written += Hear;
        VisitShop();
        // Purchases are reported from then on.
        Assert.True(Loop.RunUntil(() => reported.Contains("login"), 30, realTime: true));
        // The later amounts count from here: the bundle adds 2500 coins and 800 cash, the next
        // purchase turns 60 cash into 1000 coins (+3500, +740), and the pack takes 65 cash more
        // (+675).
        var (coins, cash) = (Amount("coin"), Amount("cash"));
        Press("$4.99");
        Expect<ZelmoraPendingPurchasePopup>();
        Press("Buy");
        Expect<CustomPurchaseCompletePopup>();
        Assert.Equal((coins + 2500, cash + 800), (Amount("coin"), Amount("cash")));
        Assert.Equal(3, Loop.Scenes.FindFirst<PurchaseCompleteScrollAdapter>()!.VisibleHolders.Count);
        Press("Great!");
        ExpectNone();

        Press("60");
        ExpectQuestion<ConfirmTransactionPopup>();
        Press("60", again: true);
        Expect<CustomPurchaseCompletePopup>();
        Assert.Equal((coins + 3500, cash + 740), (Amount("coin"), Amount("cash")));
        Press("Great!");
        ExpectNone();

        AskForCityPack();
        Assert.True(Loop.RunUntil(() => Loop.Scenes.FindFirst<PackComponentContainer>() is not null, 20, realTime: true), "The pack did not open. " + string.Join("\n", Errors));
        Assert.Equal(cash + 675, Amount("cash"));
        Log.Written -= Hear;
        // Three things were bought, yet exactly one of the collected names may be
        // purchase_verified.
        Assert.Single(reported, "purchase_verified");
        Assert.True(Errors.Count == 0, string.Join("\n", Errors));

        void Hear(LogLevel level, string text)
        {
            // Keeps the word after the prefix: "Attribution: login" splits at the blank into
            // "Attribution:" and "login", and index 1 is the name.
            if (text.StartsWith("Attribution: ", StringComparison.Ordinal)) reported.Add(text.Split(' ')[1]);
        }
    }

    [Fact]
    public void APurchaseWithoutAPictureIsShownToo()
    {
        SignIn();
        // Shows the completion without a purchase before it. The task is not awaited, because the
        // loop that brings up the popup runs only inside Expect.
        SoccerPurchaseCompleteManager.EnterPurchaseCompleteAsync("kickoff_bundle").Forget();
        Expect<PurchaseCompletePopup>();
        Press("Great!");
        ExpectNone();
        Assert.True(Errors.Count == 0, string.Join("\n", Errors));
    }

    [Fact]
    public void WhoeverCannotPayIsOfferedWhatHelpsAndACancelledPurchaseCostsNothing()
    {
        VisitShop();
        AskForCityPack();
        Expect<PromoPopup>();
        // The condition never holds, so RunUntil uses up its limit: this is how these tests let
        // the game run on for a second.
        Loop.RunUntil(() => false, 1);
        var cash = Amount("cash");
        // The offer names what is missing: with 40 cash in the wallet a label would have to read
        // 25.
        Assert.Contains(Loop.Scenes.FindAll<Label>(), label => label.Text == $"{65 - cash}");
        Loop.Scenes.FindAll<Button>().Last(button => button.Owner.Name == "Buy" && button.IsInteractable).Click();
        Expect<ZelmoraPendingPurchasePopup>();
        // Stays null until the callback has run, so the wait below proves both that the second
        // request was answered and that it failed while the first popup was still open.
        TransactionResult? second = null;
        ZelmoraPendingPurchasePopup.OpenPendingPurchasePopup("kickoff_bundle", "Shop", onCompleted: result => second = result);
        Assert.True(Loop.RunUntil(() => second is { Success: false }, 10, realTime: true));
        Press("Cancel");
        Assert.True(Loop.RunUntil(() => !Windows.IsUIOpen(typeof(ZelmoraPendingPurchasePopup)), 10, realTime: true));
        Assert.Equal(cash, Amount("cash"));
        // Should he change his mind, the store asks him again.
        Loop.Scenes.FindAll<Button>().Last(button => button.Owner.Name == "Buy" && button.IsInteractable).Click();
        Press("Cancel");

        // The popup has not quite gone: the game may be quit all the same.
        Loop.ShutDown();
        Assert.True(Errors.Count == 0, string.Join("\n", Errors));
    }

    /// <summary>Both ways to pay with cash: where a popup asks before, and with an offer's own button.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASecondPressPaysNothingTwice(bool isAsked)
    {
        SignIn();
        // 300 cash would pay the price of 60 several times over, so a second payment would succeed
        // and show up: 180 cash and 2000 more coins in place of 240 and 1000.
        Restart(record => record.Economy.Wallet["cash"]["amount"] = 300);
        Assert.True(Loop.RunUntil(() => Windows.IsUIOpen(typeof(MainMenuFooterWindow)) && !Windows.IsUIOpen(typeof(LoadingWindow)), 10, realTime: true));
        if (isAsked)
        {
            Loop.Scenes.FindAll<Button>().First(button => button.Owner.Name == "Shop").Click();
            Press("60");
            // Expect and not ExpectQuestion, because the next press has to come before
            // DoubleClickSeconds are over and must be ignored.
            Expect<ConfirmTransactionPopup>();
            // The end of a double click on the price in the shop.
            Press("60", again: true);
            Loop.RunUntil(() => false, 1, realTime: true);
            Assert.Equal(300, Amount("cash"));
        }
        else
        {
            WyxHelper.SendNotEnoughCurrencyEvent("coin", 900);
            Expect<PromoPopup>();
        }
        // Keeps hold of the button itself, so that the later clicks reach it even when FindButtons
        // would no longer return it. With the shop behind the popup two matches are needed,
        // without the shop one is enough.
        Button[] found = [];
        Assert.True(Loop.RunUntil(() => (found = FindButtons("60")).Length > (isAsked ? 1 : 0), 20, realTime: true));
        var coins = Amount("coin");
        found[^1].Click();
        found[^1].Click();
        Assert.True(Loop.RunUntil(() => Amount("coin") > coins, 20, realTime: true));
        // The popup has not quite gone.
        found[^1].Click();
        Loop.RunUntil(() => false, 1, realTime: true);
        Assert.Equal((coins + 1000, 240), (Amount("coin"), Amount("cash")));
    }

    [Fact]
    public void APurchaseThatIsRefusedTellsWhy()
    {
        SignIn();
        // Opens the pending purchase directly. By way of the shop, a player who is short of cash
        // meets a PromoPopup instead and never gets to this refusal.
        ZelmoraPendingPurchasePopup.OpenPendingPurchasePopup("city_pack_1", "Shop");
        Assert.True(Loop.RunUntil(() => Loop.Scenes.FindAll<Label>().Any(label => label.Text == "Not enough cash"), 10, realTime: true));
    }

    /// <summary>Packs grow with his stadiums.</summary>
    [Fact]
    public void TheListNamesThePriceThatAPackHasForThePlayer()
    {
        SignIn();
        // He has seen the third stadium.
        new TrophyRoadPersistence().HighestPoints = 200;
        // Current and best trophies both match the 200 points that were stored above, before the
        // restart.
        Restart(account => (account.Economy.Trophies, account.Economy.BestTrophies) = (200, 200));
        OpenShop();
        Press("100");
        ExpectQuestion<ConfirmPurchasePackInfoPopup>();
        // So many cards, and so many rare and epic ones among them.
        Assert.Equal(["x150", "x12", "x2"], Loop.Scenes.FindFirst<PackInfo>()!.Owner.GetComponentsInChildren<Label>().Select(label => label.Text).Where(text => text.StartsWith('x')));
        // This press needs two buttons marked 100, so the popup has to ask the same price as the
        // list behind it.
        Press("100", again: true);
    }

    [Fact]
    public void AnOfferLeadsIntoAShopThatCanBeLeft()
    {
        SignIn();
        Expect<MainMenuWindow>();
        ExpectBadge().Click();
        Expect<ShopWindow>();
        Expect<PromoPopup>();
        Loop.RunUntil(() => false, 1);
        Loop.Input.Press(Key.Escape);
        // The popup has to be gone before the second Escape, which is meant for the shop beneath
        // it.
        Assert.True(Loop.RunUntil(() => Loop.Scenes.FindFirst<PromoPopup>() is null, 10, realTime: true));
        Loop.Input.Press(Key.Escape);
        Expect<MainMenuWindow>();
        Assert.False(Windows.IsUIOpen(typeof(ShopWindow)));
    }

    [Fact]
    public void TheBadgeOfAnOfferIsThereAgainAfterTheTrophyRoad()
    {
        SignIn();
        Expect<MainMenuWindow>();
        ExpectBadge();
        Loop.Scenes.FindFirst<MainMenuWindow>()!.GetTrophyRoadButton.Click();
        Expect<TrophyRoadWindow>();
        // The trophy road may be open while the menu still is. Without this wait the later Expect
        // for MainMenuWindow could be met by the menu that is just closing.
        Assert.True(Loop.RunUntil(() => !Windows.IsUIOpen(typeof(LoadingWindow)) && !Windows.IsUIOpen(typeof(MainMenuWindow)), 20, realTime: true));
        Loop.RunUntil(() => false, 1);
        Loop.Input.Press(Key.Escape);
        Expect<MainMenuWindow>();
        ExpectBadge();
    }

    /// <summary>The shop has a place of its own for the same offers, and the pause between two of them goes on while the player is away from the menu.</summary>
    [Fact]
    public void OffersOpenByThemselvesWheneverThePlayerComesHome()
    {
        VisitShop();
        Expect<ShopWindow>();
        // One offer is for those who have played five matches, the other comes with 25 more.
        var matches = GameInstaller.ResolveDependency<MatchTracker>();
        for (var i = 0; i < 5; i++) matches.MatchStart();
        for (var i = 0; i < 25; i++) PromoManager.Publish("ON_MATCH_PLAYED_EVENT");
        Loop.Input.Press(Key.Escape);
        Expect<PromoPopup>();
        // The menu has to be open under the popup, which shows that the offer came up at home and
        // not in the shop he has left.
        Assert.True(Windows.IsUIOpen(typeof(MainMenuWindow)));
        Loop.RunUntil(() => false, 1);
        Loop.Input.Press(Key.Escape);
        ExpectNone();

        States.TransitionTo<MatchmakingState>();
        WaitFor<MatchmakingState>();
        // The new clock calls the old one, so it goes on running, 20 minutes ahead. Reading
        // Loop.Clock.UtcNow inside the new delegate instead would call itself without end.
        var clock = Loop.Clock.UtcNow;
        Loop.Clock.UtcNow = () => clock() + TimeSpan.FromMinutes(20);
        States.TransitionTo<MainMenuState>();
        Expect<PromoPopup>();
    }

    [Fact]
    public void AnOfferThatTheMenuRefusesDoesNotWaitForTheNextVisitToTheShop()
    {
        SignIn();
        Expect<MainMenuWindow>();
        Assert.True(Loop.RunUntil(() => PromoSystem.Instance.GetOffer("kickoff_bundle") is not null && !Windows.IsUIOpen(typeof(LoadingWindow)), 20, realTime: true));
        // The offer is asked for while LoadingWindow covers the menu, which is when the menu
        // refuses it. The window is closed again before the shop is visited.
        Loop.Run(LoadingWindow.ShowAsync());
        PromoManager.ActionDelegate.Execute("RedirectToTarget", PromoSystem.Instance.GetOffer("kickoff_bundle")!, "BundleBadge!");
        Loop.Run(Windows.ExitAsync<LoadingWindow>());
        Loop.Scenes.FindAll<Button>().First(button => button.Owner.Name == "Shop").Click();
        Expect<ShopWindow>();
        // Watches for two whole seconds: a popup that appears at any moment of them fails the
        // test.
        Assert.False(Loop.RunUntil(() => Loop.Scenes.FindFirst<PromoPopup>() is not null, 2, realTime: true));
    }

    [Fact]
    public void TheGiftOfANewDayAppearsInAnOpenShop()
    {
        SignIn();
        Restart(record => record.Economy.Wallet["gift_ticket"]["amount"] = 0);
        Assert.True(Loop.RunUntil(() => Windows.IsUIOpen(typeof(MainMenuFooterWindow)) && !Windows.IsUIOpen(typeof(LoadingWindow)), 10, realTime: true));
        Loop.Scenes.FindAll<Button>().First(button => button.Owner.Name == "Shop").Click();
        Expect<ShopWindow>();
        // Waits for the ticket's view first, since a shop that is still empty would have no FREE
        // button either and the next check would prove nothing.
        Assert.True(Loop.RunUntil(() => Loop.Scenes.FindFirst<TicketView>() is not null, 10, realTime: true));
        Assert.Empty(FindButtons("FREE"));

        // Imitates the server's message that the ticket's amount has become 1; it is handed to the
        // backend as bytes, like one that came over the line.
        var day = new WalletUpdate { WalletProductChanges = { new WalletProductChange { ProductId = "gift_ticket", Changes = { new ProductPropertyChange { PropertyId = "amount", FinalValue = 1 } } } } };
        ((IWyxServiceRemoteBackend)GameInstaller.ResolveDependency<IWyxServiceBackend>()).ReceiveMessage(0, new FromServer { WalletUpdate = day }.ToByteArray(), null);
        // The loop makes no step after the message, so the open shop has to change within the call
        // itself.
        Assert.Single(FindButtons("FREE"));
    }

    /// <summary>Whoever waits for its answer would wait for ever.</summary>
    [Fact]
    public void WhatIsBoughtOverABrokenLineEndsToo()
    {
        SignIn();
        GameInstaller.ResolveDependency<DravikComm>().Channel.Close();
        Loop.RunUntil(() => false, 0.5);
        var buying = WyxHelper.PerformTransaction("daily_gift", null);
        // Only the end matters here: IsCompleted is also true for a task that failed or was
        // cancelled.
        Assert.True(Loop.RunUntil(() => buying.IsCompleted, 5));
    }

    [Fact]
    public void TheGameMayBeQuitWhileAnOfferOpens()
    {
        VisitShop();
        AskForCityPack();
        Assert.True(Loop.RunUntil(() => Loop.Scenes.FindFirst<PromoPopup>() is not null, 10, realTime: true));
        // One frame after the popup's object has turned up the game is shut down, while the offer
        // may still be opening.
        Loop.Step(1 / 60.0);
        Loop.ShutDown();
        Assert.True(Errors.Count == 0, string.Join("\n", Errors));
    }

    [Fact]
    public void WhatWasPaidBeforeTheGameDiedIsGrantedAndShownAtTheNextStart()
    {
        VisitShop();
        var coins = Amount("coin");
        var store = (StoreStandIn)InAppPurchasesBindings.PlugIn!;
        store.NextPurchase = PurchaseOutcome.DeliveredAfterRestart;
        Press("$4.99");
        Press("Buy");
        // The store returns to Asked once it has used the outcome set above, which tells that the
        // payment has been made.
        Assert.True(Loop.RunUntil(() => store.NextPurchase == PurchaseOutcome.Asked, 10, realTime: true), "Nothing was paid.");
        // Whoever doesn't want to wait, and then asks for it again, is told that it is on its way.
        Press("Close");
        ExpectNone();
        Press("$4.99");
        Expect<ZelmoraPendingPurchasePopup>();
        Assert.Equal(coins, Amount("coin"));
        Press("Close");
        ExpectNone();

        // Somebody else plays before that, and buys the same.
        var payer = UserService.UserData;
        ChangePlayer(null);
        VisitShop();
        Press("$4.99");
        Press("Buy");
        Expect<CustomPurchaseCompletePopup>();
        Restart();
        ChangePlayer(payer);
        Expect<CustomPurchaseCompletePopup>();
        Assert.Equal(coins + 2500, Amount("coin"));
        Assert.True(Errors.Count == 0, string.Join("\n", Errors));
    }

    private void ChangePlayer(UserData? next)
    {
        // The player is set before the login state begins, so that the login finds him. Null
        // stands for nobody known, and the login then brings a different player.
        UserService.UserData = next;
        States.TransitionTo<LoginState>();
        WaitFor<LoginState>();
    }

    private void VisitShop()
    {
        SignIn();
        OpenShop();
    }

    private void OpenShop()
    {
        // The button sits in the footer, which therefore has to be open. The method returns right
        // after the click; waiting for the shop's contents is left to the next Press or Expect.
        Assert.True(Loop.RunUntil(() => Windows.IsUIOpen(typeof(MainMenuFooterWindow)), 10, realTime: true));
        Loop.Scenes.FindAll<Button>().First(button => button.Owner.Name == "Shop").Click();
    }

    /// <summary>It costs 65 cash: more than a new player has.</summary>
    private void AskForCityPack()
    {
        Press("65");
        ExpectQuestion<ConfirmPurchasePackInfoPopup>();
        // What follows depends on the wallet: with enough cash the pack opens, with too little a
        // PromoPopup appears.
        Press("65", again: true);
    }

    private static long Amount(string product) => WyxHelper.GetProductAmountInWallet(product);

    /// <param name="again">The shop behind the popup has such a button, too.</param>
    private void Press(string caption, bool again = false)
    {
        Button[] found = [];
        // Each poll stores its result in found, and the last match is clicked. With "60" both in
        // the shop and in the popup there are two matches, so again is satisfied (2 > 1) and
        // found[1], the popup's button, gets the click.
        Assert.True(Loop.RunUntil(() => (found = FindButtons(caption)).Length > (again ? 1 : 0), 20, realTime: true), $"There is no button \"{caption}\".\n{string.Join("\n", Errors)}");
        found[^1].Click();
    }

    /// <summary>
    /// The caption has to equal the whole text of a label somewhere below the button. Buttons that
    /// cannot be pressed at the moment are left out, which is why Press waits for them.
    /// </summary>
    private Button[] FindButtons(string caption) =>
        [.. Loop.Scenes.FindAll<Button>().Where(button => button.IsInteractable && button.Owner.GetComponentsInChildren<Label>().Any(label => label.Text == caption))];

    private void Expect<T>() => Assert.True(Loop.RunUntil(() => Windows.IsUIOpen(typeof(T)), 20, realTime: true), $"{typeof(T).Name} did not open.\n{string.Join("\n", Errors)}");

    /// <summary>It can be answered when it has been read.</summary>
    private void ExpectQuestion<T>()
    {
        Expect<T>();
        // A popup ignores presses that come within this time after it opened, as they may belong
        // to a double click.
        Loop.RunUntil(() => false, EventSystem.DoubleClickSeconds);
    }

    /// <summary>
    /// Counts the popup layer only, so windows such as the shop or the menu may stay open.
    /// </summary>
    private void ExpectNone() => Assert.True(Loop.RunUntil(() => Windows.GetTotalInstancesOfLayers([GameUILayers.Popup]) == 0, 10, realTime: true));

    /// <summary>On the home screen, with nothing before it.</summary>
    private Button ExpectBadge()
    {
        Button? badge = null;
        Assert.True(
            Loop.RunUntil(() => !Windows.IsUIOpen(typeof(LoadingWindow)) && (badge = Loop.Scenes.FindAll<Button>().FirstOrDefault(button => button.Owner.Name == "Badge")) is not null, 20, realTime: true),
            "Home shows no badge.");
        // Not null here: the assertion above passes only after the lambda has found a badge, and
        // it looks for one only while LoadingWindow is closed.
        return badge!;
    }
}
