/*
 * Drives TutorialManager through lessons made of simple steps and checks what starts, what is
 * stored on the server and what happens when a step fails or is cut off. The constructor opens a
 * session over a fake channel and hands the manager its services; BecomePlayer then sets who plays
 * and what he has learned. Teach gives the manager its lessons, TryStartTutorial begins the first
 * one still open, and Step lets the loop carry out what follows. Results are read from the
 * manager, from the counters in steps and services, and from the last settings update in
 * channel.Sent.
 */
using Engine;
using Foundation.Core;
using Foundation.Net;
using Game.Accounts;
using Game.App;
using Game.Match.Modes;
using Game.Session;
using Game.Tutorial;
using static Game.Tutorial.TutorialConstants;

namespace Game.Tests.Tutorial;

public sealed class TutorialManagerTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly FakeChannel channel = new();
    private readonly DravikComm comm;
    private readonly Services services = new();
    private readonly TutorialManager manager;

    public TutorialManagerTests()
    {
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(new ZelmoraDravikDeserializer()));
        var network = new GameNetworkManager(comm, new ZelmoraBrevaneDeserializer());
        services.Settings = new ProfileUserSettings(network);
        LocalPersistenceService.SetBasePath();
        // Has to be set before the connection starts, or the session request would stay without an
        // answer. Settings updates get none; they are only kept in Sent, where Stored finds them.
        channel.OnSent = message =>
        {
            if (message.CreateSessionRequest is not null) channel.Answer(new() { CreateSessionResponse = new() });
        };
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        manager = new SceneObject("Tutorial").AddComponent<TutorialManager>();
        // The field is private, so it is set by its name; renaming it in TutorialManager makes
        // every test here fail in the constructor.
        typeof(TutorialManager).GetField("services", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.SetValue(manager, services);
        BecomePlayer("ann");
    }

    public void Dispose()
    {
        // The user data is static and would otherwise stay behind for the next test.
        UserService.UserData = null;
        comm.Dispose();
        loop.Dispose();
    }

    /// <summary>What the server was told last.</summary>
    private string? Stored => channel.Sent.LastOrDefault(message => message.UpdateUserSettingsRequest is not null)?.UpdateUserSettingsRequest.SettingsUpdates.Single().String;

    [Fact]
    public void LessonsFollowEachOtherAndEachIsStoredAtItsEnd()
    {
        var (first, second) = (new Waiting(), new Waiting());
        Teach((TutorialId.Match01Round01, first), (TutorialId.Match01Round02, second));
        Assert.True(manager.TryStartTutorial());
        // A second start is refused while a lesson runs, and the running one goes on.
        Assert.False(manager.TryStartTutorial());
        Assert.Null(Stored);
        first.IsOver = true;
        Step();
        Assert.Equal("""{"match01_round01_ftue":true}""", Stored);
        // The next lesson has begun without another call to TryStartTutorial.
        Assert.Equal("match01_round02_ftue", manager.GetRunningTutorial()?.TutorialId);
        manager.CancelTutorial();
        // The step's condition comes true only after the cancel, so it must neither finish the
        // lesson nor store it.
        second.IsOver = true;
        Step();
        Assert.False(manager.IsAnyTutorialPlaying());
        Assert.Equal("""{"match01_round01_ftue":true}""", Stored);
    }

    /// <summary>
    /// The first four values, from "empty" to the broken list, all have to count as nothing learned
    /// instead of throwing. With both lessons learned there is nothing to start.
    /// </summary>
    [Theory]
    [InlineData("empty", "match01_round01_ftue")]
    [InlineData("", "match01_round01_ftue")]
    [InlineData("null", "match01_round01_ftue")]
    [InlineData("[1, 2", "match01_round01_ftue")]
    [InlineData("""{"match01_round01_ftue":true}""", "match01_round02_ftue")]
    [InlineData("""{"match01_round01_ftue":true,"match01_round02_ftue":true}""", null)]
    public void WhatTheServerKeepsDecidesWhereThePlayerGoesOn(string stored, string? next)
    {
        // Each case has a user id of its own, so nothing kept under one id can reach another case.
        BecomePlayer($"somebody with {stored}", stored);
        Teach((TutorialId.Match01Round01, new Waiting()), (TutorialId.Match01Round02, new Waiting()));
        Assert.Equal(next is not null, manager.TryStartTutorial());
        Assert.Equal(next, manager.GetRunningTutorial()?.TutorialId);
    }

    [Fact]
    public void AnotherPlayerOnThisDeviceLearnsForHimself()
    {
        BecomePlayer("first", """{"match01_round01_ftue":true,"trophy_road_ftue":true}""");
        Assert.True(ZoFTUEPersistence.IsFTUEComplete("match01_round01_ftue"));
        Teach((TutorialId.Match01Round01, new Waiting()), (TutorialId.Match01Round02, new Waiting()));
        manager.TryStartTutorial();
        Assert.Equal("match01_round02_ftue", manager.GetRunningTutorial()?.TutorialId);
        // Changing the player does not stop the lesson by itself; ComeIn cancels it and then
        // starts anew from what the second player has learned.
        BecomePlayer("second");
        ComeIn();
        Assert.Equal("match01_round01_ftue", manager.GetRunningTutorial()?.TutorialId);
        manager.CancelTutorial();
        Assert.False(ZoFTUEPersistence.IsFTUEComplete("match01_round01_ftue"));
        ZoFTUEPersistence.Save("play_another_match_ftue");
        // The update holds only the new entry, so nothing of the first player's progress was
        // written for the second.
        Assert.Equal("""{"play_another_match_ftue":true}""", Stored);
    }

    [Fact]
    public void ALessonThatALostLineHasCutOffBeginsAgain()
    {
        var lesson = new Waiting();
        Teach((TutorialId.Match01Round01, lesson));
        ComeIn();
        Step();
        ComeIn();
        Step();
        // The same step object is begun twice, once for each ComeIn, and the second run is the one
        // still going.
        Assert.Equal((2, true), (lesson.Begun, manager.IsStepRunning));
    }

    /// <summary>Such as one that goes on at the end of his first match.</summary>
    [Fact]
    public void NothingHoldsThePlayerWhileALessonWaitsForHim()
    {
        var (first, next) = (new Waiting(), new Waiting().With("EnterCondition", new Elsewhere()));
        Teach((TutorialId.Match01Round01, first));
        // Teach gives a lesson a single step, so the list is replaced here by one whose second
        // step can never be entered.
        manager.Tutorials[0].With("Steps", new TutorialStep[] { first, next });
        manager.TryStartTutorial();
        Assert.True(manager.IsStepRunning);
        first.IsOver = true;
        Step();
        // The lesson counts as playing while it waits for its condition, but no step is running
        // and the next has not begun.
        Assert.Equal((true, false, 0), (manager.IsAnyTutorialPlaying(), manager.IsStepRunning, next.Begun));
        manager.CancelTutorial();
    }

    [Fact]
    public void AStepThatFailsLeavesThePlayerFree()
    {
        Teach((TutorialId.Match01Round01, new Failing()));
        manager.TryStartTutorial();
        Step();
        Assert.False(manager.IsAnyTutorialPlaying());
        // A failing step ends the lesson, asks once for the main menu and leaves the lesson
        // unlearned.
        Assert.Equal(1, services.Exits.MenuRequests);
        Assert.Null(Stored);
    }

    [Fact]
    public void AStepThatFailsBecauseALostLineHasCutItOffLeadsNobodyAway()
    {
        Teach((TutorialId.Match01Round01, new FailingWhenCutOff()));
        ComeIn();
        Step();
        ComeIn();
        Step();
        // The exception comes after the cancel, so it must neither ask for the menu nor disturb
        // the lesson that ComeIn has begun again.
        Assert.Equal((true, 0), (manager.IsStepRunning, services.Exits.MenuRequests));
    }

    [Fact]
    public void AStepWhoseWaitIsCancelledGivesWayToTheNext()
    {
        BecomePlayer("somebody patient");
        Teach((TutorialId.Match01Round01, new GivingUp()), (TutorialId.Match01Round02, DataAsset.Create<WaitForDelay>().With("delayInSeconds", 1)));
        manager.TryStartTutorial();
        // The first step is cancelled from the start, so the manager is at the second lesson
        // before the loop has turned once.
        Assert.Equal("match01_round02_ftue", manager.GetRunningTutorial()?.TutorialId);
        // Three steps of 0.3 make 0.9, still short of the delay of 1. The 0.2 that follow bring it
        // to 1.1 and end it.
        for (var i = 0; i < 3; i++) loop.Step(0.3);
        Assert.Equal("match01_round02_ftue", manager.GetRunningTutorial()?.TutorialId);
        loop.Step(0.2);
        Step();
        Assert.False(manager.IsAnyTutorialPlaying());
    }

    /// <summary>After a lost line, or in place of somebody else.</summary>
    private void ComeIn()
    {
        manager.CancelTutorial();
        // The cancelled step needs some turns of the loop to unwind before a new start. On the
        // first call in a test nothing is running yet, and the cancel has no effect.
        Step();
        manager.TryStartTutorial();
    }

    /// <summary>
    /// Sets the id first and then the learned lessons as the profile would hold them, a JSON object
    /// of lesson names; the default "empty" stands for none.
    /// </summary>
    private void BecomePlayer(string id, string learned = "empty")
    {
        UserService.UserData = new UserData { UserId = id };
        services.Profiles.LocalUserProfileManager.UpdateFields(new FTUEField { Value = learned });
    }

    /// <summary>
    /// Replaces all lessons of the manager with collections of one step each, in the order given,
    /// which is also the order they are taught in.
    /// </summary>
    private void Teach(params (TutorialId Id, TutorialStep Step)[] lessons) => manager.With("tutorials", lessons
        .Select(lesson => DataAsset.Create<TutorialStepCollection>().With("tutorialId", lesson.Id).With("Steps", new[] { lesson.Step })).ToArray());

    private void Step()
    {
        // One turn is not enough, as the end of a step, the storing and the next start follow from
        // each other over several.
        for (var i = 0; i < 5; i++) loop.Step();
    }

    /// <summary>
    /// Runs until the test sets IsOver or the lesson is cancelled. Begun counts the starts, so a
    /// repeated lesson can be told from one that merely went on.
    /// </summary>
    private sealed class Waiting : TutorialStep
    {
        public bool IsOver { get; set; }

        public int Begun { get; private set; }

        protected override Task CustomExecuteTask(CancellationToken cancellation)
        {
            Begun++;
            return Wait.Until(() => IsOver, cancellation);
        }
    }

    private sealed class Elsewhere : TutorialConditionBase
    {
        public override bool IsValid() => false;
    }

    private sealed class GivingUp : TutorialStep
    {
        /// <summary>
        /// The task is cancelled through a token of its own while the manager's token is untouched,
        /// which sets this case apart from CancelTutorial.
        /// </summary>
        protected override Task CustomExecuteTask(CancellationToken cancellation) => Task.FromCanceled(new CancellationToken(canceled: true));
    }

    private sealed class Failing : InstantStep
    {
        protected override void Execute() => throw new InvalidOperationException("The button is missing.");
    }

    private sealed class FailingWhenCutOff : TutorialStep
    {
        protected override async Task CustomExecuteTask(CancellationToken cancellation)
        {
            // The wait can end only by cancellation. QuietCancel keeps that from being thrown, so
            // the exception below is what the manager gets.
            await Wait.Until(static () => false, cancellation).QuietCancel();
            throw new InvalidOperationException("The pitch is gone.");
        }
    }

    private sealed class Services : IDependencyResolver
    {
        public ProfileManager Profiles { get; } = new(null!, DataAsset.Create<CountryInfoCollection>(), DataAsset.Create<CoachInfo>());
        public ProfileUserSettings Settings { get; set; } = null!;
        public NoExits Exits { get; } = new();

        /// <summary>
        /// Looks through the current values at each call, so Settings may be assigned after
        /// construction. It throws if no service fits the type, also while Settings is null, or if
        /// more than one does.
        /// </summary>
        public T Resolve<T>() where T : class => new object[] { Profiles, Settings, Exits }.OfType<T>().Single();
    }

    /// <summary>
    /// Counts the requests for the main menu and lets every other exit finish at once, so no lesson
    /// waits for a screen.
    /// </summary>
    private sealed class NoExits : IMatchExits
    {
        public int MenuRequests { get; private set; }
        public void ToMainMenu() => MenuRequests++;
        public void ToLogin() { }
        public void TellOfMatch() { }
        public void ToConnecting() { }
        public Task ShowLoadingAsync() => Task.CompletedTask;
        public Task HideLoadingAsync() => Task.CompletedTask;
        public Task ShowHeaderAsync() => Task.CompletedTask;
        public Task HideHeaderAsync() => Task.CompletedTask;
    }
}
