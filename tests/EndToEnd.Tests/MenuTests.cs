/*
 * Puts the main menu through what players do to it: leaving and returning, restarting on damaged
 * files, swiping, pressing tabs too fast and clicking at random. Most tests sign in first and then
 * drive the shared loop of WholeGame, either until a state or window appears or for a set time in
 * which something unwanted could show. Window checks go through GameUIManager, and logged failures
 * gather in Errors, which many tests expect to be empty at the end.
 */
using System.Numerics;
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.App;
using Game.Footballers;
using Game.Packs;
using Game.Progression;
using Game.Tabs;

namespace EndToEnd.Tests;

public sealed class MenuTests : WholeGame
{
    [Fact]
    public void TheMenuCanBeLeftAndEnteredAgain()
    {
        SignIn();
        var before = Count();

        // The player is already known, so the login goes on to the menu without another sign-in.
        States.TransitionTo<LoginState>();
        WaitFor<LoginState>();
        WaitFor<MainMenuState>();
        Assert.Equal(before, Count());
        Loop.ShutDown();
        Assert.Empty(Errors);

        int Count()
        {
            // The road's sections come with the server's answer, and the first seconds belong to animations.
            using var cancellation = new CancellationTokenSource();
            Loop.Run(GameInstaller.ResolveDependency<TrophyRoadManager>().GetTrophyRoadStateAsync(cancellation), limit: 30, realTime: true);
            Loop.RunUntil(() => false, limit: 3);
            // Inactive components count too, so a menu that was merely hidden would raise the
            // number.
            return Loop.Scenes.FindAll<Component>(includeInactive: true).Count();
        }
    }

    [Fact]
    public void TheNextStartKnowsThePlayerWhateverADiskHasDamaged()
    {
        SignIn();
        var player = UserService.UserData!.UserId;
        End();
        Start();
        WaitFor<MainMenuState>();
        Assert.Equal(player, UserService.UserData!.UserId);
        Assert.Empty(Errors);
        End();
        var file = Path.Combine(App.DataFolder, "vy1/_/ds");
        File.WriteAllText(file, "damaged");
        Start();
        WaitFor<MainMenuState>();
        Assert.Equal(player, UserService.UserData!.UserId);
        // Single also demands that the damage is reported once and nothing else went wrong.
        Assert.Contains("its copy takes its place", Assert.Single(Errors), StringComparison.Ordinal);
        End();
        // Without file and copy nobody knows him any more, but he can play.
        File.WriteAllText(file, "damaged");
        // The copy must be damaged as well, or it would restore the player as it did above.
        File.WriteAllText(file + ".copy", "damaged");
        Start();
        WaitFor<LoginState>();
        Assert.Contains("was put aside", Errors[^1], StringComparison.Ordinal);
    }

    [Fact]
    public void ASwipeLeadsToTheNextTabAndEscapeBackHome()
    {
        SignIn();
        WaitForWindow<MainMenuWindow>();
        // He looks at a reward, and not at the tabs behind it.
        Loop.Run(RewardWindow.OpenAsync(GachaRewardCardDataProvider.GetRewardCardForBoots(20)));
        Swipe();
        // Leaves time for a wrong change of tab to show itself before the check.
        Loop.RunUntil(() => false, limit: 0.5);
        Loop.Run(GameUIManager.Instance.ExitAsync<RewardWindow>());
        Assert.True(IsOpen<MainMenuWindow>());
        Swipe();
        WaitForWindow<ClubsWindow>();
        Loop.RunUntil(() => false, limit: 0.5);
        Loop.Input.Press(Key.Escape);
        Loop.Step();
        WaitForWindow<MainMenuWindow>();
        Assert.Empty(Errors);

        void Swipe()
        {
            // The pointer goes from 300 to -300 in seven steps of 100, one per frame. It is held
            // up to -200 and let go at -300, which completes the swipe to the left.
            for (var x = 300; x >= -300; x -= 100)
            {
                Loop.Input.SetPointer(Screen.ToWindow(new Vector2(x, 0)), held: x > -300);
                Loop.Step();
            }
        }

        void WaitForWindow<T>() =>
            Assert.True(Loop.RunUntil(IsOpen<T>, limit: 5), $"{typeof(T).Name} did not open.");
    }

    /// <summary>While a tab waits for a slow server, an impatient player tries the others.</summary>
    [Fact]
    public void OfSeveralTabsTheLastOneOpensAndNoneOverTheNextMenu()
    {
        SignIn();
        Loop.RunUntil(() => IsOpen<MainMenuWindow>() && !IsOpen<LoadingWindow>(), limit: 5);
        var opened = new List<Type>();
        // Notes windows as they enter, so one that opened briefly and closed again is caught,
        // which a look at the end would miss.
        GameUIManager.Instance.StateUpdated += (_, update) =>
        {
            if (update.State == GameUIManager.State.EnteringUIs) opened.AddRange(update.Components!.Select(window => window.GetType()));
        };
        // The loop does not step between the three clicks, so all of them come before any tab can
        // open.
        PressTabs(MainMenuTabs.Shop, MainMenuTabs.Deck, MainMenuTabs.Club);
        Loop.RunUntil(() => false, limit: 1);
        Assert.Equal([typeof(ClubsWindow)], opened);

        // The menu is left at once, while the tab is still on its way. Its window must not appear
        // over the menu that follows.
        PressTabs(MainMenuTabs.Events);
        States.TransitionTo<LoginState>();
        WaitFor<LoginState>();
        WaitFor<MainMenuState>();
        Loop.RunUntil(() => false, limit: 1);
        Assert.DoesNotContain(typeof(EventsWindow), opened);
    }

    /// <summary>Such as one with a mistake in its file.</summary>
    [Fact]
    public void AScreenThatCannotBeShownKeepsNobodyFromTheOthers()
    {
        SignIn();
        WaitFor(() => IsOpen<MainMenuWindow>() && !IsOpen<LoadingWindow>());
        PressTabs(MainMenuTabs.Shop);
        FailToLoad();
        // With its offers, although the former home screen is still leaving.
        WaitFor(() => GameUIManager.Instance.GetInstanceFromType<MainMenuWindow>()?.Owner.GetComponentsInChildren<Button>().Any(button => button.Owner.Name == "Badge") == true);
        OpenDeck();

        PressTabs(MainMenuTabs.Home);
        WaitFor(IsOpen<MainMenuWindow>);
        GameInstaller.ResolveDependency<TrophyRoadManager>().EnterTrophyRoad();
        // The failure is brought about only after loading has begun, so that it hits the trophy
        // road and not something earlier.
        WaitFor(IsOpen<LoadingWindow>);
        FailToLoad();
        States.TransitionTo<LoginState>();
        WaitFor<LoginState>();
        WaitFor(() => IsOpen<MainMenuWindow>() && !IsOpen<LoadingWindow>());
        OpenDeck();

        // Names the topmost window on failure, since that is usually what blocks the way.
        void WaitFor(Func<bool> condition) => Assert.True(Loop.RunUntil(condition, limit: 20, realTime: true), $"{GameUIManager.Instance.GetTopMostInstance()} is still there.");

        void OpenDeck()
        {
            PressTabs(MainMenuTabs.Deck);
            WaitFor(IsOpen<DeckWindow>);
        }

        void FailToLoad()
        {
            // A folder without content.
            Loop.Assets.InstalledFolder = DataFolder;
            WaitFor(() => Errors.Exists(error => error.Contains("must not be null", StringComparison.Ordinal)));
            Loop.Assets.InstalledFolder = null;
            // Cleared so that the next call waits for its own error and is not satisfied by this
            // one.
            Errors.Clear();
        }
    }

    /// <summary>A quick way back, while a tab of the last menu is still coming in.</summary>
    [Fact]
    public void TheNextMenuDoesNotTakeOverTheTabsOfTheLastOne()
    {
        SignIn();
        Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(MainMenuWindow)) && !GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow)), limit: 5);
        GameInstaller.ResolveDependency<TrophyRoadManager>().EnterTrophyRoad();
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(TrophyRoadWindow)) && !GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow)), limit: 30, realTime: true));
        GameUIManager.Instance.GetInstanceFromType<TrophyRoadWindow>()!.TryCustomBackButtonBehaviour();
        // Long enough for the way back to begin, but short enough that the tab is still coming in
        // when the menu is left.
        Loop.RunUntil(() => false, limit: 0.1);
        States.TransitionTo<DeckLoadState>();
        WaitFor<DeckLoadState>();
        WaitFor<MainMenuState>();
        // The pattern asks for exactly one manager, inactive ones included, so a leftover of the
        // last menu fails the test even if the new one is in the right state.
        Assert.True(Loop.RunUntil(
            () => Loop.Scenes.FindAll<MainMenuStatesManager>(includeInactive: true).ToArray() is [var tabs] && tabs.GetActiveState() is MainMenuInitialSubState, limit: 5));
    }

    [Fact]
    public void ThePrizeRoadLeadsFromPrizeToPrize()
    {
        SignIn();
        var road = Loop.Run(GameInstaller.ResolveDependency<PrizeRoadManager>().SendGetPrizeRoadRequest("reward_progression", forceRefresh: true), realTime: true).State!;
        // A new player has no points and nothing to collect.
        Assert.Equal((0, false), (road.CurrentTierDeltaPoints, road.IsReadyToCollect()));
        // Tiers must rise strictly: 10, 20, 20 fails because Distinct drops one, and 20, 10
        // because Order turns them round.
        Assert.Equal(road.PrizeRoadTiers.Select(tier => tier.MaxPoints).Order().Distinct(), road.PrizeRoadTiers.Select(tier => tier.MaxPoints));
    }

    [Fact]
    public void WhatFailsWhileNobodyWaitsForItIsReported()
    {
        // The task has already failed and is not awaited, so Forget is the only one left to report
        // it. One file in the crashes folder must then hold its message.
        Task.FromException(new InvalidOperationException("lost in the crowd")).Forget();
        Assert.Contains("lost in the crowd", File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(App.DataFolder, "crashes")))), StringComparison.Ordinal);
    }

    /// <summary>Somebody who presses whatever he finds, faster than windows open.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void NoButtonFails(int seed)
    {
        SignIn();
        // The seed fixes the pauses and choices drawn, so a failing case can be tried again with
        // the same numbers.
        var chance = new Random(seed);
        for (var i = 0; i < 150; i++)
        {
            Loop.RunUntil(() => false, limit: chance.NextDouble());
            // Collected anew each time, because the last click may have opened or closed windows.
            // With no button on screen the turn passes without a click.
            Button[] buttons = [.. Loop.Scenes.FindAll<Button>()];
            if (buttons.Length > 0) buttons[chance.Next(buttons.Length)].Click();
        }
        Assert.True(Errors.Count == 0, string.Join(Environment.NewLine, Errors));
    }

    private static bool IsOpen<T>() => GameUIManager.Instance.IsUIOpen(typeof(T));

    private static void PressTabs(params string[] tabs)
    {
        var footer = GameUIManager.Instance.GetInstanceFromType<MainMenuFooterWindow>()!;
        // Clicks without stepping the loop, so several tabs are pressed within the same frame. A
        // name that the footer lacks makes First throw.
        foreach (var tab in tabs) footer.Owner.GetComponentsInChildren<Button>().First(button => button.Owner.Name == tab).Click();
    }
}
