/*
 * Tests the UI manager's commands from request to result: entering, replacing and exiting windows,
 * time limits, failures, misuse and the back button. Requests are queued and run one at a time as
 * the loop steps, so tests often look at tasks and events between single frames. A WindowStage,
 * made on first use, supplies loop, manager and templates and records states, loads and window
 * calls in one ordered list. Tests hold a transition open or make it fail through the static tasks
 * of TestWindow, which Dispose puts back.
 */
using Engine;
using Foundation.Ui;
using static Foundation.Ui.GameUILayers;

namespace Foundation.Tests.Ui;

public class UIManagerTests : IDisposable
{
    private WindowStage? created;

    // Made inside the test: the runner sets a synchronization context of its own after the constructor.
    private WindowStage Stage => created ??= new WindowStage();
    private GameLoop Loop => Stage.Loop;
    private GameUIManager Manager => Stage.Manager;

    /// <summary>
    /// The transition tasks are static and outlive the test; one left pending or failed would hold
    /// up or break the windows of the next.
    /// </summary>
    public void Dispose()
    {
        TestWindow.Entering = TestWindow.Exiting = Task.CompletedTask;
        created?.Dispose();
    }

    [Fact]
    public void OneCommandAFrameInTheOrderOfTheRequests()
    {
        var home = Manager.EnterAsync<Home>();
        var offer = Manager.EnterAsync<Offer>();
        var again = Manager.EnterAsync<Home>();
        Assert.Empty(Stage.Events);

        Loop.Step();
        // Manager states, template loads and the window's own calls share this list, so it fixes
        // their order against each other. The whole command fits in one frame because load and
        // transition end at once.
        Assert.Equal(["LoadingTemplates", "load home", "BlurringUIs Home", "EnteringUIs Home", "Home enter", "Idle"], Stage.Events);
        Assert.True(home.IsCompletedSuccessfully);
        Assert.False(offer.IsCompleted);

        Stage.Events.Clear();
        Loop.Step();
        Assert.True(offer.IsCompletedSuccessfully);
        Assert.False(again.IsCompleted);

        Stage.Events.Clear();
        Loop.Step();
        // Asking for an open window is no failure: the command takes its turn in the third frame,
        // gives null and leaves a warning.
        Assert.Null(Loop.Run(again));
        Assert.Equal(["LoadingTemplates", "Idle"], Stage.Events);
        Assert.Equal("[UIManager (MainUIManager) (Frame: 3)] UI Home is already on layer Window.", Stage.Warnings[^1]);
    }

    [Fact]
    public void ARunningCommandHoldsBackTheNextOne()
    {
        var entering = new TaskCompletionSource();
        TestWindow.Entering = entering.Task;
        var home = Manager.EnterAsync<Home>();
        var offer = Manager.EnterAsync<Offer>();
        for (var i = 0; i < 10; i++) Loop.Step();
        // A window counts as open while its enter transition still runs, though the request has
        // not ended.
        Assert.True(Manager.IsUIOpen(typeof(Home)));
        Assert.False(home.IsCompleted);
        Assert.False(Manager.IsUIOpen(typeof(Offer)));

        entering.SetResult();
        // The command ends within SetResult, without another frame, but the next one still needs a
        // Step to begin.
        Assert.True(home.IsCompleted);
        Assert.False(offer.IsCompleted);
        Loop.Step();
        Assert.True(offer.IsCompleted);
    }

    [Fact]
    public void TypesOfOneRequestEnterTogetherOnTheirLayers()
    {
        Stage.Open<Banner>();
        UIComponent? prepared = null;
        var entering = new TaskCompletionSource();
        TestWindow.Entering = entering.Task;

        // Banner is already open and drops out of the result. Home and Offer have both begun to
        // enter before either transition ends, so they run side by side.
        var opened = Manager.EnterAsync(typeof(Banner), typeof(Home), typeof(Offer));
        Loop.Step();
        Assert.Equal(["Home enter", "Offer enter"], Stage.Events.Where(e => e.EndsWith("enter")));

        entering.SetResult();
        Assert.Equal("Home+Offer", WindowStage.Names(Loop.Run(opened)));
        Assert.Equal([0, 200], Loop.Run(opened).Cast<TestWindow>().Select(w => w.DrawOrder));

        Stage.Events.Clear();
        // The delegate gets the new window before it is on its layer, so it can be set up unseen.
        // The slice below skips the loading state and the load itself.
        var reward = Loop.Run(Manager.EnterAsync<Reward>(component =>
        {
            prepared = component;
            Stage.Events.Add(Manager.IsUIOpen(typeof(Reward)) ? "prepared too late" : "prepared");
            return Task.CompletedTask;
        }));
        Assert.Same(reward, prepared);
        // Offer holds 200 on the Popup layer, and the next window there is drawn one above it.
        Assert.Equal(201, reward!.DrawOrder);
        Assert.Equal(["prepared", "BlurringUIs Reward", "EnteringUIs Reward", "Offer lost focus", "Reward enter", "Idle"], Stage.Events[2..]);
    }

    [Theory]
    [InlineData(false, 1, 5)]
    [InlineData(true, 1, 5)]
    [InlineData(false, 0, double.PositiveInfinity)]
    public void ADelegateHasItsTimeOfScaledSeconds(bool ignoreErrors, float timeScale, double secondsUntilEnd)
    {
        Loop.Clock.Scale = timeScale;
        // The delegate's task never ends, so the manager's limit of five seconds has to end the
        // wait. With ignoreErrors the window opens all the same; without it the request fails.
        var enter = Manager.EnterAsync<Home>(_ => new TaskCompletionSource().Task, ignoreErrors: ignoreErrors);
        Loop.Step(0.25);
        var start = Time.RealNow;
        // At time scale 0 the expected end is infinite, so RunUntil has to reach its limit of 8
        // seconds and return false. That case then stops, as no error has been reported.
        Assert.Equal(secondsUntilEnd <= 5, Loop.RunUntil(() => enter.IsCompleted, limit: 8, step: 0.25));
        if (timeScale == 0) return;

        Assert.Equal(secondsUntilEnd, Time.RealNow - start, 2);
        Assert.Equal(ignoreErrors, Manager.IsUIOpen(typeof(Home)));
        Assert.Contains("Error calling ClientDelegateAsync for UI component of type 'Foundation.Tests.Ui.Home'!", Stage.Warnings[^1]);
        // The outer exception is the task's AggregateException, the next the manager's own, and
        // the innermost the timeout.
        if (!ignoreErrors) Assert.IsType<TimeoutException>(enter.Exception!.InnerException!.InnerException);
        Assert.Equal(GameUIManager.State.Idle.ToString(), Stage.Events[^1]);
    }

    [Fact]
    public void ReplacingLoadsThenExitsThenEntersAndFocusesNothing()
    {
        Stage.Open<Home>();
        var old = Stage.Open<Offer>();
        var reward = Loop.Run(Manager.ReplaceTopAsync<Reward>());
        // The new template is loaded before the old window exits, so a failed load can leave the
        // old one in place. Home gets no focus event though Popup is empty for a moment, and the
        // old template is released after Reward has entered.
        Assert.Equal(
            ["LoadingTemplates", "load reward", "ExitingUIs Offer", "Offer exit", "UnloadingTemplates Offer", "BlurringUIs Reward", "EnteringUIs Reward",
                "Reward enter", "release Offer", "Idle"], Stage.Events);
        // Reward takes Offer's place at 200; beside an open Offer it would have got 201.
        Assert.Equal(200, reward!.DrawOrder);
        Assert.False(old.Exists());
    }

    [Fact]
    public void ReplacingATypeByItselfDropsTheOldCopyAndKeepsTheTemplate()
    {
        var old = Stage.Open<Offer>();
        var next = Loop.Run(Manager.ReplaceTopAsync<Offer>());
        Assert.NotSame(old, next);
        Assert.False(old.Exists());
        Assert.True(next.Exists());
        // The new copy comes from the same template, so the old window's exit must not release it.
        Assert.DoesNotContain("release Offer", Stage.Events);
    }

    [Fact]
    public void AFailedReplaceLeavesWhatWasOpen()
    {
        var offer = Stage.Open<Offer>();
        // The first failure comes from the load, which gives no template, the second from a
        // delegate that throws before returning a task. Both strike before Offer is told to exit.
        Stage.Break<Reward>();
        var failure = Assert.ThrowsAny<Exception>(() => Loop.Run(Manager.ReplaceTopAsync<Reward>()));
        Assert.Contains("Reward", failure.Message);
        Assert.NotNull(failure.InnerException);
        Assert.Throws<InvalidOperationException>(() => Loop.Run(Manager.ReplaceTopAsync<News>(_ => throw new InvalidOperationException())));
        Assert.Same(offer, Manager.GetTopMostInstance());
        Assert.True(offer.IsActiveAndEnabled);
    }

    [Fact]
    public void ExitingGivesTheNewestFirstAndFocusToWhatIsUncovered()
    {
        Stage.Open<Home>();
        Stage.Open<Offer>();
        Stage.Open<Reward>();
        Stage.Open<News>();

        var exiting = new TaskCompletionSource();
        TestWindow.Exiting = exiting.Task;
        // WindowOverlay is empty and adds just a warning; Popup gives up News, its newest. News no
        // longer counts as open once its exit has begun, while the task waits for the transition.
        var top = Manager.ExitTopAsync(WindowOverlay, Popup);
        Loop.Step();
        Assert.False(Manager.IsUIOpen(typeof(News)));
        Assert.False(top.IsCompleted);
        exiting.SetResult();
        Assert.Equal("News", WindowStage.Names(Loop.Run(top)));
        Assert.Equal(["ExitingUIs News", "News exit", "UnloadingTemplates News", "release News", "Reward focus", "Idle"], Stage.Events);
        Assert.EndsWith("List is already empty.", Stage.Warnings.Single());
        Assert.IsType<Reward>(Manager.GetTopMostInstance());

        // Layers are emptied from Window to Popup, and within Popup the newest goes first: Reward
        // was opened after Offer.
        Assert.Equal("Home+Reward+Offer", WindowStage.Names(Loop.Run(Manager.ExitAllAsync())));
        Assert.Null(Manager.GetTopMostInstance());
    }

    [Fact]
    public void ExitingWhatIsNotOpenIsNoFailure()
    {
        var home = Stage.Open<Home>();
        Stage.Open<Shop>();
        // The window goes without a command. Exiting it must give false and leave Shop, which
        // shares its layer, alone.
        home.Owner.Destroy();
        Assert.False(Loop.Run(Manager.ExitAsync(home)));
        Assert.False(Loop.Run(Manager.ExitAsync(null)));
        Assert.False(Loop.Run(Manager.ExitAsync<Offer>()));
        Assert.Empty(Stage.Warnings);
        Assert.True(Manager.IsUIOpen(typeof(Shop)));

        // The destroyed Home must not count as still on its layer, or this request would be turned
        // down.
        Loop.Run(Manager.EnterAsync<Home>());
        Assert.True(Manager.IsUIOpen(typeof(Home)));
    }

    [Fact]
    public void MisuseIsRefusedAndQueuesNothing()
    {
        // These calls throw at once instead of returning a failed task, and one unknown type
        // refuses the whole request, Home included. The generic call for a single type reports the
        // same mistake through its task.
        Assert.Equal("UI Unknown is not registered in UIManager MainUIManager.", Refusal(() => Manager.EnterAsync(typeof(Home), typeof(Unknown))));
        Assert.Equal("UIs must be on individual layers.", Refusal(() => Manager.EnterAsync<Home, Shop>()));
        Assert.Equal("No layers informed.", Refusal(() => Manager.ExitTopAsync()));
        Assert.True(Manager.EnterAsync<Unknown>().IsFaulted);

        var raw = new SceneObject("raw").AddComponent<GameUIManager>();
        Assert.Equal("UIManager raw not initialized.", Refusal(() => raw.ExitAllAsync()));
        Assert.Throws<ArgumentException>(() => raw.Initialize(Stage, Stage, Stage.Setup));
        // A queued command would have written its loading state in this frame.
        Loop.Step();
        Assert.Empty(Stage.Events);

        // A second Initialize is ignored with a warning, even with a fresh setup.
        Manager.Initialize(Stage, Stage, new());
        Assert.EndsWith("Already initialized. Ignored.", Stage.Warnings.Single());
        // Types may be registered after Initialize, but not one that is registered already, even
        // for another layer, and not the base class UIComponent itself.
        Assert.Throws<ArgumentException>(() => Stage.Setup.RegisterUI(typeof(Home), Popup, 0, UICachingMode.NoCaching, null));
        Assert.Throws<ArgumentException>(() => Stage.Setup.RegisterUI(typeof(UIComponent), Popup, 0, UICachingMode.NoCaching, null));
    }

    /// <summary>
    /// The lambda's result is discarded, so a task that fails later goes unnoticed unless the call
    /// runs it through the loop.
    /// </summary>
    private static string Refusal(Action call) => Assert.ThrowsAny<Exception>(call).Message;

    private sealed class Unknown : TestWindow;

    [Fact]
    public void NoFailureOfAWindowStopsTheManager()
    {
        Stage.Open<Home>();
        Stage.Open<Offer>();

        TestWindow.Entering = Task.FromException(new InvalidOperationException("bad enter"));
        Assert.Equal("bad enter", Refusal(() => Loop.Run(Manager.EnterAsync<Reward>())));
        // A window that fails to enter is taken out again: it exits, its template is released and
        // focus returns to Offer.
        Assert.Equal(["Offer lost focus", "Reward enter", "Reward exit", "release Reward", "Offer focus", "Idle"], Stage.Events[^6..]);
        Assert.Equal("Offer", WindowStage.Names(Manager.GetInstancesOnLayer(Popup)));

        TestWindow.Entering = Task.CompletedTask;
        TestWindow.Exiting = Task.FromException(new InvalidOperationException("bad exit"));
        // A failing exit transition does not keep the window open, and the caller still gets true.
        Assert.True(Loop.Run(Manager.ExitAsync<Offer>()));

        Assert.Contains("Unknown", Refusal(() => Loop.Run(Manager.ExitAsync<Unknown>())));
        Assert.Equal("Idle", Stage.Events[^1]);

        // An exception from a subscriber must not reach the command that reports its state.
        Manager.StateUpdated += (_, _) => throw new InvalidOperationException("bad subscriber");
        Assert.NotNull(Loop.Run(Manager.EnterAsync<Offer>()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWindowThatIsDestroyedInItsTransitionHoldsUpNothing(bool isLeaving)
    {
        // Fading has a real fade that takes several frames, so it can be destroyed midway, either
        // entering or leaving.
        Stage.Setup.RegisterUI(typeof(Fading), Critical, 0, UICachingMode.NoCaching, null);
        Task moving = Manager.EnterAsync<Fading>();
        if (isLeaving)
        {
            Loop.Run(moving);
            moving = Manager.ExitAsync<Fading>();
        }
        Loop.Step();
        Loop.Step();
        Assert.False(moving.IsCompleted);
        // The window is the sole child of the manager's object. With it goes the fade that the
        // running command waits for.
        Manager.Owner.Children.Single().Destroy();

        // Home stands behind the broken command in the queue and can enter only if that one ends.
        Assert.NotNull(Loop.Run(Manager.EnterAsync<Home>()));
        Assert.True(moving.IsCompleted);
        Assert.NotNull(Loop.Run(Manager.EnterAsync<Fading>()));
    }

    private sealed class Fading : UIComponent
    {
        /// <summary>
        /// The canvas group and the fade are added first, so both are present when the base class
        /// handles the creation.
        /// </summary>
        protected override void OnCreated()
        {
            Owner.AddComponent<CanvasGroup>();
            Owner.AddComponent<UIFadeTransition>();
            base.OnCreated();
        }

        public override void SetDrawOrder(int position) { }
    }

    [Fact]
    public void RequestsMadeInsideACommandWaitBehindIt()
    {
        Task? inner = null;
        Loop.Run(Manager.EnterAsync<Home>(_ =>
        {
            // The delegate starts this request but must not await it: the request cannot begin
            // until the command that runs the delegate has ended.
            inner = Manager.EnterAsync<Offer>();
            return Task.CompletedTask;
        }));
        Assert.False(inner!.IsCompleted);
        Loop.Run(inner);
        Assert.True(Manager.IsUIOpen(typeof(Offer)));
    }

    [Fact]
    public void TheBackButtonIsHeardOnlyWhenIdle()
    {
        var pressed = 0;
        Manager.BackButtonSelected += (_, _) => pressed++;
        Press();
        Assert.Equal(1, pressed);

        var entering = new TaskCompletionSource();
        TestWindow.Entering = entering.Task;
        var enter = Manager.EnterAsync<Home>();
        Loop.Step();
        Press();
        entering.SetResult();
        Loop.Run(enter);
        // The press made during the transition is dropped, not kept: a further idle frame does not
        // raise the event either.
        Loop.Step();
        Assert.Equal(1, pressed);

        void Press()
        {
            Loop.Input.Press(Key.Escape);
            Loop.Step();
        }
    }

    [Fact]
    public void WaitingForAWindowEndsWhenItIsOnItsLayer()
    {
        Loop.Step();
        // The enter transition never ends, so the wait below can end only because the window is on
        // its layer. For the same reason the request's own task is forgotten, not awaited.
        TestWindow.Entering = new TaskCompletionSource().Task;
        var open = GameUIManagerExtensions.WaitForWindowOpenAsync(typeof(Home));
        Loop.Step();
        Loop.Step();
        Assert.False(open.IsCompleted);
        Manager.EnterAsyncWithParameters<Home>().Forget();
        Loop.Step();
        Assert.True(open.IsCompleted);
    }
}
