/*
 * Drives a ZoStatesManager frame by frame and checks the order in which states are left, entered
 * and made active. The constructor registers the states and lets Maker create them; the tests then
 * ask for transitions and call Steps to let them happen. States derived from Logged write to the
 * static Log, while the static gate can hold back their exit and the entry of Waiting. Both are
 * shared by the nested classes and must be reset for each test.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Tests.Core;

public class StateMachineTests : CoreStage
{
    private static readonly List<string> Log = [];
    private static TaskCompletionSource? gate;

    private readonly ZoStatesManager manager;

    public StateMachineTests()
    {
        Log.Clear();
        gate = null;
        manager = new SceneObject("machine").AddComponent<ZoStatesManager>();
        var setup = new ZoStatesManagerSetup();
        // The machine enters A by itself, within two frames, without a request from the tests.
        setup.RegisterState<A>(true, ZoStatesCachingMode.DiscardInstanceAfterExit);
        setup.RegisterState<B>();
        setup.RegisterState<C>();
        setup.RegisterState<Broken>();
        setup.RegisterState<Detour>();
        setup.RegisterState<Waiting>();
        manager.Initialize(new Maker(manager), setup);
    }

    private sealed class Maker(ZoStatesManager manager) : IZoStatesInstantiator
    {
        public ZoState? Instantiate(Type type) => (ZoState?)Activator.CreateInstance(type, manager);
    }

    private abstract class Logged(ZoStatesManager m) : ZoState(m)
    {
        public override Task OnStateEnter() { Log.Add("enter " + GetType().Name); return Task.CompletedTask; }
        /// <summary>
        /// Without a gate the exit ends at once; with one, it lasts until the test completes the
        /// gate.
        /// </summary>
        public override Task OnStateExit() { Log.Add("exit " + GetType().Name); return gate?.Task ?? Task.CompletedTask; }
    }

    private sealed class A(ZoStatesManager m) : Logged(m);
    private sealed class B(ZoStatesManager m) : Logged(m);
    private sealed class C(ZoStatesManager m) : Logged(m);
    private sealed class Detour(ZoStatesManager m) : Logged(m)
    {
        public override Task OnStateEnter()
        {
            StatesManager.TransitionImmediatelyTo<B>();
            // This task never completes, so the machine can go on only through the transition
            // asked for above.
            return new TaskCompletionSource().Task;
        }
    }

    /// <summary>Goes on to C when its wait is over.</summary>
    private sealed class Waiting(ZoStatesManager m) : ZoState(m)
    {
        public override async Task OnStateEnter()
        {
            await gate!.Task;
            GoOnTo<C>();
        }
    }

    private sealed class Broken(ZoStatesManager m) : ZoState(m)
    {
        public override Task OnStateEnter() => throw new InvalidOperationException("on purpose");
    }

    private void Steps(int count)
    {
        for (var i = 0; i < count; i++) Loop.Step();
    }

    [Fact]
    public void ATransitionTakesThreeFramesAndTheFormerStateStaysActiveUntilItsEnd()
    {
        Assert.Empty(Log);
        Steps(2);
        Assert.Equal(typeof(A), manager.ActiveStateType);

        // First frame: A exits. Second: B is entered while A still counts as active. Third: B
        // becomes active.
        manager.TransitionTo<B>();
        Steps(1);
        Assert.Equal(["enter A", "exit A"], Log);
        Steps(1);
        Assert.Equal("enter B", Log[^1]);
        Assert.Equal(typeof(A), manager.ActiveStateType);
        Steps(1);
        Assert.Equal(typeof(B), manager.ActiveStateType);
    }

    [Fact]
    public void ListenersOfAnExitGetTheStateThatComes()
    {
        Steps(2);
        Type? seen = null;
        var any = 0;
        manager.AddExitEventListener<A>((args, _) => seen = args.State.GetType());
        manager.AddEnterEventListener((_, _) => any++);
        manager.TransitionTo<B>();
        Steps(3);
        Assert.Equal(typeof(B), seen);
        Assert.Equal(1, any);
    }

    [Fact]
    public void RequestsWaitAndHistoryLeadsBack()
    {
        Steps(2);
        manager.TransitionTo<B>();
        manager.TransitionTo<C>();
        // Two transitions of three frames each; the request for C waits until B is reached.
        Steps(6);
        Assert.Equal(typeof(C), manager.ActiveStateType);
        // The way back is B, then A, then null, as a step back does not put the state it leaves
        // into the history.
        Assert.Equal(typeof(B), manager.TransitionToPrevious());
        Steps(3);
        Assert.Equal(typeof(A), manager.TransitionToPrevious());
        Steps(3);
        Assert.Null(manager.TransitionToPrevious());
    }

    [Fact]
    public void ASlowExitHoldsTheEntryBack()
    {
        Steps(2);
        gate = new TaskCompletionSource();
        manager.TransitionTo<B>();
        Steps(10);
        Assert.DoesNotContain("enter B", Log);
        gate.SetResult();
        Steps(1);
        Assert.Contains("enter B", Log);
    }

    [Fact]
    public void AStateMayLeadElsewhereWhileItIsEntered()
    {
        Steps(2);
        manager.TransitionTo<Detour>();
        Steps(3);
        Assert.Equal(typeof(B), manager.ActiveStateType);
        Assert.Equal(1, Log.Count(line => line == "enter B"));
    }

    /// <summary>
    /// With nobody asking, Waiting goes on to C by itself. If B was asked for first, the later
    /// GoOnTo is dropped. If Waiting was asked for again, C is still entered, and once only.
    /// Neither A nor Waiting shows in the log: A was never entered, and Waiting does not derive
    /// from Logged.
    /// </summary>
    [Theory]
    [InlineData(null, "enter C")]
    [InlineData(typeof(B), "enter B")]
    [InlineData(typeof(Waiting), "enter C")]
    public void AWaitThatEndsLateStartsNoSecondFlowAndLosesNoneToItsOwnState(Type? asked, string entered)
    {
        gate = new TaskCompletionSource();
        manager.TransitionImmediatelyTo<Waiting>();
        Steps(3);
        if (asked is not null) manager.TransitionTo(asked);
        gate.SetResult();
        Steps(12);
        Assert.Equal([entered], Log);
    }

    [Fact]
    public void AFailedEntryStopsTheMachineAndNothingElse()
    {
        Steps(2);
        manager.TransitionTo<Broken>();
        manager.TransitionTo<B>();
        Steps(10);
        Assert.Equal(typeof(A), manager.ActiveStateType);
        // The request for B stays in the queue, as nothing is taken from it after the failure.
        Assert.Equal(1, manager.GetTransitionsQueueCount());
    }
}
