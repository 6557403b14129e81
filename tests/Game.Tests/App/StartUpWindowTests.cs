/*
 * Drives the first windows a player meets through a GameWindows stage: splash, loading, login and
 * environment selector, plus the build number. Each test makes its own stage in a using
 * declaration, enters or leaves windows through the stage's manager, and lets its loop run frames.
 * RunUntil tells whether its condition came true within the limit, so a False is asserted where
 * something must not happen yet. Two private helpers force a first state that fails.
 */
using Engine;
using Foundation.Config;
using Foundation.Core;
using Game.App;

namespace Game.Tests.App;

public class StartUpWindowTests
{
    /// <summary>
    /// Throws from the call itself, before there is a Task, so the failure does not come through an
    /// awaited task.
    /// </summary>
    private sealed class Broken(ZoStatesManager states) : ZoState(states)
    {
        public override Task OnStateEnter() => throw new IOException("on purpose");
    }

    private sealed class StateMaker(ZoStatesManager states) : IZoStatesInstantiator
    {
        /// <summary>
        /// The type asked for is ignored, which is fine while Broken is the one state registered.
        /// </summary>
        public ZoState Instantiate(Type stateType) => new Broken(states);
    }

    [Fact]
    public void TheSplashSaysThatTheStartHasFailed()
    {
        using var windows = new GameWindows();
        // The splash copy must exist before the states start, because its labels are searched for
        // the failure text.
        var splash = windows.Loop.Assets.Load<Template>("windows/splash").Result!.Copy();
        var states = windows.Container.Resolve<ZoStatesManager>();
        var setup = new ZoStatesManagerSetup();
        setup.RegisterState<Broken>(initialState: true);
        states.Initialize(new StateMaker(states), setup);
        Assert.True(windows.Loop.RunUntil(
            () => splash.GetComponentsInChildren<Label>().Any(label => label.Text == LocalizationService.GetLocalizedText("start_failed")), limit: 10, realTime: true));
        // Should the lookup merely hand back its key, the search above would pass on untranslated
        // text. This rules that out.
        Assert.NotEqual("start_failed", LocalizationService.GetLocalizedText("start_failed"));
    }

    [Fact]
    public void TheSplashWaitsForTheFirstWindowThatAPlayerCanUse()
    {
        using var windows = new GameWindows();
        var (loop, manager) = (windows.Loop, windows.Manager);
        var splash = loop.Assets.Load<Template>("windows/splash").Result!.Copy();
        var bar = splash.GetComponentInChildren<Slider>()!;

        loop.Run(manager.EnterAsync<LoadingWindow>());
        // A loading window alone is not enough: the splash must outlast the whole limit, with its
        // bar held at 0.9.
        Assert.False(loop.RunUntil(() => !splash.Exists(), limit: 20));
        Assert.Equal(0.9f, bar.Value, 0.001f);

        // Login enters before loading leaves, so the splash goes only once a usable window stands
        // uncovered.
        loop.Run(manager.EnterAsync<LoginWindow>());
        loop.Run(manager.ExitAsync<LoadingWindow>());
        Assert.True(loop.RunUntil(() => !splash.Exists(), limit: 3));
        Assert.Equal(1, bar.Value);
    }

    [Fact]
    public void TheEnvironmentsOwnAddressStandsInWhenTheTestersIsDeleted()
    {
        using var windows = new GameWindows();
        var settings = windows.Loop.Assets.Load<BuildEnvironmentSettings>("data/environments/testing").Result!;
        EnvironmentSelectorWindowData? chosen = null;
        var window = windows.Open<EnvironmentSelectorWindow>(w => w.SetupAsync(new EnvironmentSelectorWindowModel(data => chosen = data, settings, "tls://mine:1", 12)));
        window.OnAcceptClick();
        Assert.Equal(new EnvironmentSelectorWindowData("tls://mine:1", 1, "", 0), chosen);

        // First() relies on the address being the first input field of the window. Accepting again
        // overwrites chosen through the same callback, now with the endpoint from the settings.
        window.Owner.GetComponentsInChildren<InputField>().First().Text = "";
        window.OnAcceptClick();
        Assert.Equal(settings.NetworkSettings.DravikEndpoint, chosen!.Value.CustomDravikEndPoint);
    }

    [Fact]
    public void TheContentTellsTheNumberOfTheBuild()
    {
        // The variable is not read again; the stage only has to stand while the static build
        // number is asked for.
        using var windows = new GameWindows();
        Assert.True(BuildInfo.BuildNumber > 0);
    }

    [Fact]
    public void WordsThatHaveNotComeBeforeTheLoadingWindowLeavesStayAway()
    {
        using var windows = new GameWindows();
        var window = windows.Loop.Run(windows.Manager.EnterAsync<LoadingWindow>())!;
        var words = window.Owner.Find("Late")!.GetComponent<CanvasGroup>()!;
        // The exit must begin while the words are already fading in. Ending at 0.5 or less then
        // shows that the fade did not run on to full.
        Assert.True(windows.Loop.RunUntil(() => words.Alpha > 0, limit: 3));
        windows.Loop.Run(windows.Manager.ExitAsync<LoadingWindow>());
        Assert.InRange(words.Alpha, 0, 0.5f);
    }

    [Fact]
    public void ALoadingWindowWhoseExitAnimationHangsLeavesAllTheSame()
    {
        using var windows = new GameWindows();
        var window = windows.Loop.Run(windows.Manager.EnterAsync<LoadingWindow>());
        // The exit is started but not run to its end. One step lets it get under way, and killing
        // the sequencers then stops the animations it might wait for.
        var exit = windows.Manager.ExitAsync<LoadingWindow>();
        windows.Loop.Step();
        foreach (var sequencer in window!.Owner.GetComponentsInChildren<AnimationSequencer>()) sequencer.Kill();

        var start = Time.Now;
        Assert.True(windows.Loop.Run(exit));
        // The exit still succeeds, after about 2 seconds of engine time, so a time limit ends the
        // wait and not the animation.
        Assert.InRange(Time.Now - start, 1.9, 2.1);
    }
}
