/*
 * Pins down what happens in a frame and in which order: component callbacks, frame systems, waits,
 * routines, posted work, and the creation, copying and destruction of objects. Probes write their
 * callbacks into the test's shared log. Most tests that read it first run one step and clear it,
 * so that activation and start don't mix with what they look at. Work started with Forget moves on
 * only when the loop steps or its task is completed.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace Engine.Tests.Loop;

public class FrameTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly List<string> log = [];

    public void Dispose() => loop.Dispose();

    private sealed class Probe : Component
    {
        /// <summary>
        /// Unlike Friend and strength, this has no Serialized mark, so whoever wants to hear a copy
        /// must set it on the copy.
        /// </summary>
        public List<string>? Log;
        [Serialized] public Component? Friend;
        [Serialized] private int strength = 1;

        public int Strength { get => strength; set => strength = value; }

        protected override void OnCreated() => Log?.Add("created");
        protected override void OnActivated() => Log?.Add("activated");
        protected override void OnStarted() => Log?.Add("started");
        protected override void OnFrame() => Log?.Add("frame");
        protected override void OnLateFrame() => Log?.Add("late");
        protected override void OnDeactivated() => Log?.Add("deactivated");
        protected override void OnDestroyed() => Log?.Add("destroyed");
    }

    private sealed class Failing : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("on purpose");
    }

    /// <summary>
    /// Inside FrameTests the name System means this class, not the namespace, so a qualified name
    /// such as System.IO.File needs global:: in front.
    /// </summary>
    private sealed class System(Action run) : IFrameSystem
    {
        public void Run() => run();
    }

    private Probe NewProbe()
    {
        var probe = new SceneObject("probe").AddComponent<Probe>();
        // Set only after AddComponent has returned, so callbacks that run within that call are not
        // logged.
        probe.Log = log;
        return probe;
    }

    [Fact]
    public void PartsOfAFrameRunInOrder()
    {
        NewProbe();
        loop.Add(FramePhase.PointerEvents, new System(() => log.Add("pointer")));
        loop.Add(FramePhase.Animation, new System(() => log.Add("animation")));
        loop.Add(FramePhase.Draw, new System(() => log.Add("draw")));
        loop.Step();
        log.Clear();

        // Runs at once up to its first await, so the post and both waits are in place before the
        // step. The expected order shows where each resumes: posted work and NextFrame between
        // OnFrame and the animation phase, EndOfFrame after drawing.
        AwaitAll().Forget();
        loop.Step();

        Assert.Equal(["pointer", "frame", "posted", "waited", "animation", "late", "draw", "end"], log);

        async Task AwaitAll()
        {
            loop.MainThread.Post(_ => log.Add("posted"), null);
            End().Forget();
            await Wait.NextFrame();
            log.Add("waited");
        }

        async Task End()
        {
            await Wait.EndOfFrame();
            log.Add("end");
        }
    }

    [Fact]
    public void FramesThatNobodySeesAreDrawnTogether()
    {
        NewProbe();
        loop.Step();
        loop.Add(FramePhase.Draw, new System(() => log.Add("draw")));
        log.Clear();

        // A step without drawing still runs OnFrame and OnLateFrame but skips the Draw phase,
        // which loop.Draw then runs once for both.
        loop.Step(draws: false);
        loop.Step(draws: false);
        loop.Draw();

        Assert.Equal(["frame", "late", "frame", "late", "draw"], log);
    }

    [Fact]
    public void DestroyedObjectsCountAsNoneAtOnceAndGoWhenTheFrameEnds()
    {
        var probe = NewProbe();
        loop.Step();
        log.Clear();

        // Destroy only marks the object: Exists is false at once, but its name stays readable and
        // its callbacks wait for the next step. That step no longer runs OnFrame on it.
        probe.Owner.Destroy();
        Assert.False(probe.Exists());
        Assert.Equal("probe", probe.Name);
        Assert.Empty(log);

        loop.Step();
        Assert.Equal(["deactivated", "destroyed"], log);
        Assert.True(probe.DestroyedToken.IsCancellationRequested);
    }

    [Fact]
    public void AFailingCallbackStopsNothing()
    {
        // Added before the probe and throwing in both steps, so the probe's two frames show that
        // neither the rest of the frame nor the next one is lost.
        new SceneObject("bad").AddComponent<Failing>();
        NewProbe();
        loop.Step();
        loop.Step();
        Assert.Equal(2, log.Count(l => l == "frame"));
    }

    [Fact]
    public void ComponentsMayComeAndGoWhileOthersStay()
    {
        var probes = Enumerable.Range(0, 9).Select(_ => NewProbe()).ToArray();
        loop.Step();
        foreach (var probe in probes[..7]) probe.Enabled = false;
        loop.Step();
        log.Clear();
        probes[0].Enabled = true;
        loop.Step();
        // Two of the nine were never disabled, and probes[0] has come back.
        Assert.Equal(3, log.Count(l => l == "frame"));
    }

    [Fact]
    public void CopiesOfATemplateHaveTheirOwnFieldsAndPointIntoThemselves()
    {
        var root = new SceneObject("card", inert: true);
        var child = new SceneObject("child", inert: true);
        child.SetParent(root);
        var probe = root.AddComponent<Probe>();
        probe.Strength = 7;
        // The reference leads to another object of the same template, so each copy must have it
        // turned to its own child. The value 7 differs from the default 1, which shows that the
        // private field is copied.
        probe.Friend = child.AddComponent<Probe>();
        var template = new Template(root);

        var first = template.Copy<Probe>();
        var second = template.Copy<Probe>();

        Assert.Equal(7, first.Strength);
        Assert.Same(first.Owner.Children[0].GetComponent<Probe>(), first.Friend);
        Assert.NotSame(first.Friend, second.Friend);
        Assert.True(first.IsActiveAndEnabled);
        Assert.False(probe.IsActiveAndEnabled);
    }

    [Fact]
    public void ACopyLacksWhatWasDestroyedInTheSameFrame()
    {
        var list = new SceneObject("list");
        foreach (var name in (string[])["old", "new"]) new SceneObject(name).SetParent(list);
        list.AddComponent<Probe>().Destroy();
        list.Find("old")!.Destroy();
        // No step has run since the two Destroy calls, so the child and the component are still
        // waiting to be removed and Duplicate has to leave them out itself.
        var copy = list.Duplicate();
        Assert.Equal("new", Assert.Single(copy.Children).Name);
        Assert.Null(copy.GetComponent<Probe>());
    }

    /// <summary>A window has closed while somebody still waited for what it should show.</summary>
    [Fact]
    public void WhatComesTooLateForItsParentNeverWakes()
    {
        var window = new SceneObject("window");
        var item = new SceneObject("item", inert: true);
        item.AddComponent<Probe>();
        window.Destroy();
        loop.Step();

        // The callback gives the copy its log before it could wake, so even an early callback
        // would be noticed.
        var late = new Template(item).Copy<Probe>(window, copy => copy.GetComponent<Probe>()!.Log = log);
        window.AddComponent<Probe>().Log = log;
        loop.Step();
        Assert.Empty(log);
        Assert.False(late.IsActiveAndEnabled);
    }

    [Fact]
    public void WhoeverGetsANewParentStaysWhereAndAsLargeAsHeIs()
    {
        var (ball, player) = (new SceneObject("ball"), new SceneObject("player"));
        player.Transform.LocalPosition = new Vector3(2, 0, 0);
        player.Transform.LocalScale = new Vector3(2);
        player.Transform.LocalRotation = Rotations.Euler(0, 90, 0);
        // Seen from the player, who is turned by 90 degrees and twice as large, the ball at the
        // origin lies at Z = -2 / 2 = -1 with a scale of 0.5. The second round shows that coming
        // and going adds up no error.
        for (var i = 0; i < 2; i++)
        {
            ball.SetParent(player);
            Assert.Equal((0.5f, -1f), (ball.Transform.LocalScale.X, MathF.Round(ball.Transform.LocalPosition.Z, 3)));
            ball.SetParent(null);
            Assert.Equal((Vector3.One, 0f), (ball.Transform.LocalScale, MathF.Round(ball.Transform.LocalPosition.X, 3)));
        }
        // Now the local values stay as they are, so the ball jumps to the player's place and takes
        // on his scale of 2.
        ball.SetParent(player, keepWorldPlacement: false);
        Assert.Equal((2f, 2f), (ball.Transform.WorldScale.X, ball.Transform.Position.X));
    }

    [Fact]
    public void WaitsCountFramesAndTheRightClock()
    {
        Time.Scale = 0.5f;
        // Even a wait of zero seconds lasts until the next step. At half speed, four steps of 0.25
        // make 1 unscaled second but only 0.5 scaled ones, so the scaled wait needs eight. These
        // numbers are exact in binary, so no rounding error can delay a wait by a step.
        var zero = Wait.Seconds(0);
        var scaled = Wait.Seconds(1);
        var unscaled = Wait.Seconds(1, kind: TimeKind.Unscaled);
        Assert.False(zero.IsCompleted);
        loop.Step(0.25);
        Assert.True(zero.IsCompleted);
        for (var i = 0; i < 3; i++) loop.Step(0.25);
        Assert.True(unscaled.IsCompleted);
        Assert.False(scaled.IsCompleted);
        for (var i = 0; i < 4; i++) loop.Step(0.25);
        Assert.True(scaled.IsCompleted);
    }

    private sealed class Watch : SynchronizationContext
    {
        public int Started { get; private set; }

        public override void OperationStarted() => Started++;
    }

    [Fact]
    public void NobodyWaitsForAForgottenTask()
    {
        var (former, watch) = (SynchronizationContext.Current, new Watch());
        SynchronizationContext.SetSynchronizationContext(watch);
        // This task never ends. An async void method awaiting it would report a started operation
        // to the current context, and a test runner that counts those would wait forever.
        new TaskCompletionSource().Task.Forget();
        SynchronizationContext.SetSynchronizationContext(former);
        Assert.Equal(0, watch.Started);
    }

    [Fact]
    public void CompletingOnTheMainThreadContinuesInTheSameCall()
    {
        var source = new TaskCompletionSource();
        Follow().Forget();
        // No step follows: the continuation must run inside SetResult, because the awaiting code
        // belongs to the context that is current here.
        source.SetResult();
        Assert.Equal(["continued"], log);

        async Task Follow()
        {
            await source.Task;
            log.Add("continued");
        }
    }

    [Fact]
    public void WorkOfPoolThreadsComesBackToTheMainThread()
    {
        var main = Environment.CurrentManagedThreadId;
        loop.Run(Work(), realTime: true);

        async Task Work()
        {
            // The sleep makes sure the task is unfinished when awaited, so the continuation really
            // has to travel back from the pool thread.
            await Task.Run(() => Thread.Sleep(5));
            Assert.Equal(main, Environment.CurrentManagedThreadId);
        }
    }

    [Fact]
    public void WhoSendsWorkToTheMainThreadHearsOfItsFailure()
    {
        // Send blocks its pool thread until the main thread has run the callback, which happens
        // only while loop.Run is working. The exception goes back to the sender, makes its task
        // fail and comes out of Run unwrapped.
        var sending = Task.Run(() => loop.MainThread.Send(_ => throw new InvalidOperationException("on purpose"), null));
        Assert.Equal("on purpose", Assert.Throws<InvalidOperationException>(() => loop.Run(sending, realTime: true)).Message);
    }

    [Fact]
    public void RoutinesStepOnceAFrameAndEndWithTheirHost()
    {
        var probe = NewProbe();
        loop.Step();
        log.Clear();
        probe.StartRoutine(Steps());
        Assert.Equal(["one"], log);
        loop.Step();
        // The last entry is "late", so the routine went on between OnFrame and OnLateFrame, and
        // the nested routine began in the same step.
        Assert.Equal("inner", log[^2]);
        probe.Owner.SetActive(false);
        log.Clear();
        loop.Step();
        Assert.Empty(log);

        IEnumerator Steps()
        {
            log.Add("one");
            yield return null;
            yield return Inner();
            log.Add("never");
        }

        IEnumerator Inner()
        {
            log.Add("inner");
            yield return new WaitForSeconds(10);
        }
    }
}
