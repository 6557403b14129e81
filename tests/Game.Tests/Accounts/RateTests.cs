/*
 * Tests when the player is asked to rate the game and how the popup's state is followed. The first
 * test replaces the native library with delegates, catches the callbacks that GameRate hands over
 * and calls one from another thread. The second uses a RateManager with its own popup and plays
 * two runs, each in a new loop, where the second builds on what the first has stored.
 */
using Engine;
using Game.Accounts;

namespace Game.Tests.Accounts;

public class RateTests
{
    [Fact]
    public void WhatTheLibraryTellsOnAnyThreadCountsFromTheNextFrame()
    {
        using var loop = new GameLoop();
        // Begins at 3, so the 4 expected below shows that the count is raised and not just set.
        StoredSettings.SetInt("rate_num_shown_version_versionString", 3);
        // Filled when GameRate starts the library. They cannot be called before that.
        Action appeared = null!, disappeared = null!;
        var shown = new List<string>();
        NativeLibraries.Register("vyprime", "vy_connection_load_helper", () => { });
        NativeLibraries.Register("vyservices", "vy_rate_startWithDelegate", (StartRatePrompt)((_, _, _, _, _, _, _, _, _, _, didAppear, _, didDisappear, custom, _) =>
        {
            Assert.Null(custom);
            (appeared, disappeared) = (didAppear, didDisappear);
        }));
        NativeLibraries.Register("vyservices", "vy_rate_canShowRatePopup", () => 0);
        NativeLibraries.Register("vyservices", "vy_rate_showRatePopup", () => Show("plain"));
        NativeLibraries.Register("vyservices", "vy_rate_showRatePopupWithId", (string identifier) => Show(identifier));

        var rate = new SceneObject("Rate").AddComponent<GameRate>();
        rate.ShowPopupOnConditions("");
        rate.ShowPopupOnConditions("victory");
        // An empty id goes to the plain function, any other to the one that takes an id.
        Assert.Equal(["plain", "victory"], shown);

        var library = new Thread(() => appeared());
        library.Start();
        // The callback has returned by now, so the false below means that its effect waits for a
        // frame, not that the thread was late.
        library.Join();
        Assert.False(rate.IsShowingPopup);
        loop.Step();
        Assert.True(rate.IsShowingPopup);
        Assert.Equal(4, StoredSettings.GetInt("rate_num_shown_version_versionString", 0));
        disappeared();
        loop.Step();
        Assert.False(rate.IsShowingPopup);

        int Show(string popup)
        {
            shown.Add(popup);
            return 1;
        }
    }

    [Fact]
    public void ThePlayerIsAskedOnceWhenItIsTheMoment()
    {
        // Lives outside the loop of runs, so its count covers both.
        var popups = new List<(Action Rate, Action Cancel)>();
        // Twice the same installation: the first run is too early for the question.
        for (var run = 1; run <= 2; run++)
        {
            using var loop = new GameLoop();
            RateLibrary.Register();
            CompanyPages.Register("http://desk");
            CompanyInfoManager.SupportDesk = "http://desk";
            new SceneObject("Company").AddComponent<CompanyInfoManager>();
            var rate = new SceneObject("Rate").AddComponent<OwnPopup>();
            rate.Asked = (ok, later) => popups.Add((ok, later));

            // Too early in both runs: in the second, one positive experience is known from the
            // first, and two are needed.
            Ask();
            Assert.Empty(popups);
            rate.ExperienceCompleted();
            // While the component is disabled, the question is held back even when the experiences
            // suffice.
            rate.Disable();
            Ask();
            Assert.Empty(popups);
            rate.Enable();
            Ask();
            // Run 1 has one experience and expects 0 popups. Run 2 adds the second and expects 1.
            Assert.Equal(run - 1, popups.Count);
            if (run == 1) continue;

            Assert.True(rate.IsShowingPopup);
            popups[0].Rate();
            loop.Run(Wait.Seconds(1));
            Assert.False(rate.IsShowingPopup);
            Assert.StartsWith("http://desk/", Assert.Single(((HeadlessHost)loop.Host).OpenedAddresses));
            // The limit is one question per version, so asking again brings no second popup.
            Ask();
            Assert.Single(popups);

            void Ask()
            {
                rate.ShowPopupOnConditions("victory");
                // The popup need not come inside the call, so each question gets a second to
                // appear.
                loop.Run(Wait.Seconds(1));
            }
        }
    }

    private sealed class OwnPopup : RateManager
    {
        public Action<Action, Action> Asked = null!;

        /// <summary>
        /// The times and days are 0, which leaves the counts of starts and experiences to decide.
        /// </summary>
        public override RateSettings GetSettings() => new(
            WillUseNativePopup: false, new RateTexts("", "", "", ""), MinimumActiveTimePerSession: 0, QuestionLimitPerVersion: 1, MinimumSessionStarts: 2,
            MinimumDaysInterval: 0, MinimumPositiveExperiences: 2, ShouldUseIOSNativePopup: false);

        protected override void CustomRatePopupBehaviour(Action rateBehaviour, Action cancelBehaviour) => Asked(rateBehaviour, cancelBehaviour);
        protected override bool RateIsEnabled() => true;
        protected override bool ConditionsAreMet() => true;
        /// <summary>
        /// The same in both runs, so they count as one version.
        /// </summary>
        protected override string GetVersionString() => "own";
        protected override void OnPopupShown() { }
        protected override void OnPopupDismissed() { }
    }
}
