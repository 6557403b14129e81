/*
 * Plays the phase before a match: cards and footballers are dragged with the pointer, the time
 * runs out, and the matchmaking window counts down. The two tests on the pitch call LoadPitchFor
 * before they press play, because it replaces the clock that jumps when the first round begins.
 * The static properties look up the hand, places and window anew at each use, since cards and
 * windows come and go. Until waits for a condition, while Pass lets a span of game time go by.
 */
using System.Numerics;
using Engine;
using Foundation.Ui;
using Game.App;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Matchmaking;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Pitch;
using Game.Match.Server;

namespace EndToEnd.Tests;

/// <summary>Gestures that come to nothing, and those that cross each other.</summary>
public sealed class PreparationTests : WholeGame
{
    private static PlayerRoundState Hand => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState;

    /// <summary>
    /// Goalkeeper nodes are left out, so an index into this array means a place for an outfield
    /// card. Each call builds a new array, which is why the test keeps one in a local.
    /// </summary>
    private static Node[] Places => [.. StadiumManager.Instance.Stadium!.NodeController.GetNodes(true).Where(node => node is not GoalKeeperNode)];

    private static PreparationPhaseWindow? Window => (PreparationPhaseWindow?)GameUIManager.Instance.GetInstanceFromType(typeof(PreparationPhaseWindow));

    /// <summary>
    /// Slot 2 is the last of the three that Cheapest reads. Its parent grows as the hand appears,
    /// and anything above 0.99 counts as shown, so the wait does not hang on the last fraction.
    /// Without a window the answer is false.
    /// </summary>
    private static bool IsHandShown => Window is { } window && window.SlotController.GetCardRootInSlot(2).Parent!.Transform.LocalScale.X > 0.99f;

    /// <summary>
    /// Takes two of the three cards by cost: 4, 2 and 3 give the cards for 2 and 3. Cards of equal
    /// cost keep the order of their slots, as OrderBy is stable. The result changes with the hand,
    /// so the test stores both cards before it places one.
    /// </summary>
    private static FootballerCardView[] Cheapest => [.. Enumerable.Range(0, 3).Select(Window!.GetCardView).OrderBy(card => card.ViewData.EnergyCost).Take(2)];

    [Fact]
    public void WhatCannotBeDoneLeavesEverythingAsItWas()
    {
        SignIn();
        // The machine is so slow that most of its time passes between the frames.
        LoadPitchFor(TimeSpan.FromSeconds(20));
        ((MainMenuWindow)GameUIManager.Instance.GetInstanceFromType(typeof(MainMenuWindow))!).Owner.GetComponentsInChildren<Button>().First(button => button.Owner.Name == "play").Click();
        WaitFor<PvPPreparationState>();
        Assert.True(Until(() => IsHandShown), "No hand was dealt.");
        // The server's time has run meanwhile.
        Assert.InRange(GameLoop.Current.Scenes.FindFirst<TimeBridge>()!.PreparationTimer.Duration, 5, 34);
        // This is the energy before anything is paid. The loop compares the price of two cards
        // with it, and later a lower value proves that the first card was paid.
        var (energy, places) = (Hand.CurrentEnergy, Places);
        // The answer to the first card may come before the second one is taken: both must be paid.
        while (Cheapest.Sum(card => card.ViewData.EnergyCost) > energy)
        {
            // The same card may come again: only the dice tell.
            var left = Hand.RemainingReRollCount;
            Window!.ButtonController.ReRollButton.Click();
            Assert.True(Until(() => Hand.RemainingReRollCount < left), "There were no new cards.");
            // They take no press while cards turn.
            Pass(1);
            // The loop condition reads the cards again, so the new hand has to be there first.
            Assert.True(Until(() => IsHandShown));
        }

        // Let go beside every place, the card flies home.
        var (first, second) = (Cheapest[0], Cheapest[1]);
        Press(PlaceOf(first));
        Move(new Vector2(Screen.Width / 2f, 2));
        // While a card is dragged, its view in the hand is fully transparent. The same value tells
        // further down whether a drag has begun at all.
        Assert.Equal(0, first.GetComponent<CanvasGroup>()!.Alpha);
        Release();
        // Both parts are needed: the card is within one unit of its own spot, and it can be seen
        // again.
        Assert.True(Until(() => first.RectTransform.AnchoredPosition.Length() < 1 && first.GetComponent<CanvasGroup>()!.Alpha == 1));
        Assert.All(places, place => Assert.True(place.IsEmpty()));

        // The answer to one card comes while the next one is dragged already.
        Press(PlaceOf(first));
        Move(PlaceOf(places[0]));
        Release();
        // There is no wait between the release and this press, so the second drag is under way
        // when the answer to the first card arrives.
        Press(PlaceOf(second));
        Move(PlaceOf(places[1]));
        Assert.True(Until(() => !places[0].IsEmpty() && Hand.CurrentEnergy < energy), "The first card was not placed.");
        // The placed card has left the hand and its view is destroyed. The update that removed it
        // must not end the drag of the other card.
        Assert.False(first.Exists());
        Assert.True(second.DraggableCardView!.IsDragging);
        // Let go over its own slot, the second card stays in the hand, and the place it hovered
        // over remains empty.
        Move(PlaceOf(second.Owner.Parent!.GetComponent<RectTransform>()!));
        Release();
        Assert.True(places[1].IsEmpty());

        // Who waits for the other side keeps his hand.
        Hand.ToggleIsReady(true);
        Window!.OnLocalReady();
        Assert.False(Window.ButtonController.ReRollButton.Interactable);
        Press(PlaceOf(second));
        Move(PlaceOf(places[1]));
        // Alpha 1 after the move means that no drag began; a dragged card would have 0.
        Assert.Equal(1, second.GetComponent<CanvasGroup>()!.Alpha);
        Release();
        Hand.ToggleIsReady(false);

        // A jerk beyond the pitch, and another window that takes the pointer away: he goes back, worth what he was.
        var footballer = places[0].AvatarInNode!;
        foreach (var isTakenAway in (bool[])[false, true])
        {
            // He must stand exactly on his place again before the next press, or the second pass
            // would begin while he is still on his way.
            Assert.True(Until(() => footballer.Transform.Position == places[0].Transform.Position));
            var powers = Powers(footballer);
            Press(PlaceOf(places[0]));
            // The search itself moves the pointer: it hovers over one place after another until
            // the footballer's numbers change, and stops there. His own place changes nothing and
            // is passed over. If no place made a difference, First would throw and the test would
            // fail.
            var there = places.First(place =>
            {
                Move(PlaceOf(place));
                return Powers(footballer) != powers;
            });
            // In the first pass the pointer jumps to the lower edge while held and is released
            // there. In the second it goes straight from the place to Input.Nowhere, with no step
            // between.
            if (!isTakenAway) Point(new Vector2(Screen.Width / 2f, 2), held: true);
            Point(isTakenAway ? Input.Nowhere : Loop.Input.Pointer, held: false);
            Assert.Equal((powers, true), (Powers(footballer), there.IsEmpty()));
        }

        // The time is over, and somebody hangs on the pointer.
        Until(() => footballer.Transform.Position == places[0].Transform.Position);
        Press(PlaceOf(places[0]));
        Move(PlaceOf(places[3]));
        Assert.True(footballer.Held.IsHeld);
        // A timer of 0 ends the phase at once, while the button is still held. The footballer has
        // to be let go without a release from the player.
        GameInstaller.ResolveDependency<TimeBridge>().PreparationTimer.Initialize(0);
        Assert.True(Until(() => !footballer.Held.IsHeld && Vector3.Distance(footballer.Transform.Position, places[0].Transform.Position) < 0.01f), "He did not go back.");
        Release();
        Assert.True(places[3].IsEmpty());
        // Time that runs out does not count as the player having said that he is ready.
        Assert.False(Hand.IsReady);
        Assert.Equal([], Errors);

        // Joins the shown numbers into one text such as "5 3 4", so that a change in any one of
        // them makes the texts differ.
        static string Powers(FootballerAvatar footballer) => string.Join(' ', footballer.StatsViewHandler.StatsViews.Select(view => view.StatText.Text));
    }

    [Fact]
    public void ThePlayerSeesTheScoreTheTimeAndWhatHeCanPay()
    {
        SignIn();
        // He closes his laptop meanwhile, and the server in it sleeps, too.
        LoadPitchFor(TimeSpan.FromHours(8));
        GameUIManager.Instance.GetInstanceFromType<MainMenuWindow>()!.GetPlayButton.Click();
        WaitFor<PvPPreparationState>();
        Assert.True(Until(() => IsHandShown), "No hand was dealt.");
        // Eight hours leave the full 35 on the timer, whereas the 20 seconds of the test above
        // must take some of it away.
        Assert.Equal(35, GameLoop.Current.Scenes.FindFirst<TimeBridge>()!.PreparationTimer.Duration);
        // Two different numbers, so that goals shown on the wrong side would be noticed.
        ScoreManager.Instance!.OverrideScore(2, 1);
        Assert.Equal(("2", "1"), (Board("OwnGoals"), Board("OpponentGoals")));
        var left = Board("Dial/Text");
        Assert.True(Until(() => Board("Dial/Text") != left), $"The clock stands still at {left}.");

        Assert.False(IsHandDark());
        // Energy goes from 0 to 9, across the price of the first card in both directions, so the
        // hand must turn dark and then light again.
        EnergyManager.Instance!.PlayerEnergyHandler.SetEnergy(0);
        Assert.True(IsHandDark());
        EnergyManager.Instance.PlayerEnergyHandler.AddEnergy(9);
        Assert.False(IsHandDark());

        static bool IsHandDark() => Window!.GetCardView(0).Owner.GetComponentsInChildren<Graphic>().Any(graphic => graphic.Greyed > 0);
        static string Board(string part) => Window!.Owner.GetComponentInChildren<ScoreBoardView>()!.Owner.Find(part)!.GetComponent<Label>()!.Text;
    }

    [Fact]
    public void TheSearchCountsDownForEachOpponentAndCanBeLeftWhileNobodyIsFound()
    {
        SignIn();
        var cancelled = 0;
        var player = new Game.Accounts.UserProfileData { UserName = "Nova" };
        // Without an opponent the data describes the search, with one the start. All of them share
        // one counter, so a cancel from any state of the window is seen.
        MatchmakingWindowData Show(Game.Accounts.UserProfileData? opponent) => new(5, "Harbour Park", 3, () => cancelled++, player, opponent);
        var window = Loop.Run(GameUIManager.Instance.EnterAsyncWithParameters<MatchmakingWindow>(opened => opened.SetupSearchingAsync(Show(null))))!;
        // Inactive parts are included because the test also asks for those that are switched off.
        SceneObject Part(string name) => window.Owner.GetComponentsInChildren<Transform>(includeInactive: true).First(part => part.Owner.Name == name).Owner;
        string Countdown() => Part("Starting").GetComponent<Label>()!.Text;

        // True means that the window has dealt with the back button itself. During the search this
        // cancels; after an opponent is found it is still true, but the counter has to stay at 1.
        Assert.True(window.TryCustomBackButtonBehaviour());
        Assert.Equal(1, cancelled);
        // The second pass shows that the countdown starts at 3 again after a return to the search.
        for (var opponent = 0; opponent < 2; opponent++)
        {
            Loop.Run(window.SetupStartingAsync(Show(player)));
            foreach (var left in "3210")
            {
                Assert.Contains(left, Countdown());
                Pass(1);
            }
            Assert.False(Part("Cancel").ActiveSelf);
            Assert.True(window.TryCustomBackButtonBehaviour());
            Loop.Run(window.SetupSearchingAsync(Show(null)));
            Assert.True(Part("Cancel").ActiveSelf && Part("Searching").ActiveSelf && !Part("Opponent").ActiveSelf);
        }
        Assert.Equal(1, cancelled);
        // The search has begun anew at the end of the loop. Its cancel button has to be gone 3.1
        // seconds later.
        Pass(3.1);
        Assert.False(Part("Cancel").ActiveSelf);
    }

    /// <summary>So much time passes between the frames, from the moment at which the first round begins on the server.</summary>
    private void LoadPitchFor(TimeSpan time)
    {
        // The old clock is kept in a local, since the new one calls it and would otherwise call
        // itself without end. Until the round's event has arrived it passes the old time on; from
        // then on it is ahead by the given span, for example 20 seconds, all at once.
        var (clock, server) = (Loop.Clock.UtcNow, GameInstaller.ResolveDependency<GameplayNetworkManager>());
        Loop.Clock.UtcNow = () => server.RoundStartResponseHandler?.LastReceivedRoundStartedEvent is null ? clock() : clock() + time;
    }

    /// <summary>
    /// Gives false when the limit is reached and does not throw, so a caller that depends on the
    /// condition has to assert it.
    /// </summary>
    private bool Until(Func<bool> condition) => Loop.RunUntil(condition, limit: 15, realTime: true);

    private void Pass(double seconds)
    {
        var end = Time.Now + seconds;
        Loop.RunUntil(() => Time.Now >= end);
    }
}
