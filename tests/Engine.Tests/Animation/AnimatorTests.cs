/*
 * Checks the animator's states, triggers, fades, clip events and widget sequences with small
 * graphs, clips and templates that are written to a temporary folder and loaded as assets. Start
 * wraps the text of a layer in a graph with common parameters and puts an Animator on a new
 * object. The test then steps the loop with fixed times and looks at the state, the position or
 * the list Heard. Heard is static because the behaviours are named by "$type" in the JSON and get
 * no reference to the test; they and the clip events write to it.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.Animation;

public sealed class AnimatorTests : IDisposable
{
    private static readonly int Go = Animator.Hash("Go"), Hit = Animator.Hash("Hit"), Pace = Animator.Hash("Pace");
    private static readonly List<string> Heard = [];

    private readonly GameLoop loop = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public AnimatorTests()
    {
        // A new instance of the class is made for each test, but the static list would keep the
        // entries of the one before.
        Heard.Clear();
        loop.Assets.ContentFolder = folder;
        // This clip moves the body by its speed, 2 units a second, and loops. The leap below ends
        // after 0.4 seconds and moves it by its root track, 1 unit along Z.
        Write("step", """{ "length": 1, "loop": true, "speed": 2, "events": [[0, "left"], [0.5, "right"]] }""");
        Write("leap", """{ "length": 0.4, "events": [[0.1, "up"], [0.4, "down"]], "tracks": { "root.p": [[0, 0, 0, 0], [0.4, 0, 0, 1, "lin"]] } }""");
    }

    public void Dispose()
    {
        loop.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void Write(string name, string text) => File.WriteAllText(Path.Combine(folder, name + ".json"), text);

    private Animator Start(string layer)
    {
        // The layer's text is pasted between the braces as it stands, so a caller may close the
        // first layer in it and open another.
        Write("graph", $$"""
            {
              "$type": "AnimatorGraph",
              "Parameters": { "Go": "Bool", "Hit": "Trigger", "Pace": "Float", "Count": "Integer" },
              "Defaults": { "Pace": 1 },
              "Layers": [ { {{layer}} } ]
            }
            """);
        var animator = new SceneObject("body").AddComponent<Animator>();
        animator.Graph = loop.Assets.Load<AnimatorGraph>("graph").Result!;
        return animator;
    }

    [Fact]
    public void MachinesTellTheirStatesAndTheirOwnBeginAndEnd()
    {
        var animator = Start("""
            "States": [
              { "Name": "Rest", "Behaviours": [{ "$type": "Diary", "Note": "rest" }], "Transitions": [{ "To": "Act", "If": ["Go"] }] },
              { "Name": "Act/Ready", "Seconds": 0.2, "Behaviours": [{ "$type": "Diary", "Note": "ready" }], "Transitions": [{ "To": "Act/Done", "ExitTime": 1 }] },
              { "Name": "Act/Done", "Behaviours": [{ "$type": "Diary", "Note": "done" }], "Transitions": [{ "To": "Rest", "If": ["!Go", "Pace > 0.5"] }] }
            ],
            "Machines": [{ "Name": "Act", "Behaviours": [{ "$type": "Diary", "Note": "act" }] }]
            """);
        loop.Step(0.1);
        animator.SetBool(Go, true);
        // The first step leaves Rest for Act/Ready, which lasts 0.2 seconds; the others lead on to
        // Act/Done. That state stays while Go is true, and once Go is false it leaves, since Pace
        // is 1 by default and so above 0.5.
        for (var i = 0; i < 4; i++) loop.Step(0.1);
        Assert.True(animator.IsInState(Animator.Hash("Act")) && animator.IsInState(Animator.Hash("Act/Done")));
        animator.SetBool(Go, false);
        loop.Step(0.1);
        // A machine begins before its first state and ends after its last one. The change from
        // ready to done stays inside Act and so writes no bracket.
        Assert.Equal(["+rest", "-rest", "(act", "+ready", "-ready", "+done", "-done", ")act", "+rest"], Heard);
    }

    [Fact]
    public void ATriggerWorksOnceAndABehaviourMayRestartItsState()
    {
        var animator = Start("""
            "AnyState": [{ "To": "Leap", "If": ["Hit"] }],
            "States": [
              { "Name": "Rest" },
              { "Name": "Leap", "Clip": "leap", "Behaviours": [{ "$type": "StartInTheMiddle" }], "Transitions": [{ "To": "Rest", "ExitTime": 1 }] }
            ]
            """);
        loop.Step(0.05);
        animator.SetTrigger(Hit);
        loop.Step(0.05);
        Assert.True(animator.IsInState(Animator.Hash("Leap")));
        // The behaviour restarts the leap at 0.5, and the step of 0.05 seconds is 0.125 of its 0.4
        // seconds: 0.625 together.
        Assert.Equal(0.625f, animator.CurrentState.NormalizedTime, 1e-4f);
        for (var i = 0; i < 5; i++) loop.Step(0.05);
        Assert.True(animator.IsInState(Animator.Hash("Rest")));
        // Two entries come from the one trigger. Had it not been used up, AnyState would have
        // started the leap again and added more.
        Assert.Equal(["at 0", "at 0.5"], Heard);
    }

    [Fact]
    public void ABehaviourMayLeaveItsStateWhileItIsUpdated()
    {
        var animator = Start("""
            "States": [{ "Name": "Rest", "Behaviours": [{ "$type": "LeaveFor", "State": "Leap" }] }, { "Name": "Leap", "Clip": "leap" }]
            """);
        // Play is called in the middle of Rest's own update, and this single step has to end in
        // Leap.
        loop.Step(0.05);
        Assert.True(animator.IsInState(Animator.Hash("Leap")));
    }

    [Fact]
    public void OnePostureMeltsIntoTheNextWithoutAJump()
    {
        Write("low", """{ "length": 1, "tracks": { "hips.p": [[0, 0, -1, 0]], "hips.r": [[0, 0, 170, 0]] } }""");
        Write("high", """{ "length": 1, "tracks": { "hips.p": [[0, 0, 1, 0]], "hips.r": [[0, 0, -170, 0]] } }""");
        Write("body", """{ "$type": "Skeleton", "Joints": [{ "Name": "root" }, { "Name": "hips", "Parent": "root", "Pivot": "0 1 0" }] }""");
        var animator = Start("""
            "States": [{ "Name": "Low", "Clip": "low", "Transitions": [{ "To": "High", "If": ["Go"], "Fade": 0.5 }] }, { "Name": "High", "Clip": "high" }]
            """);
        animator.Skeleton = loop.Assets.Load<Skeleton>("body").Result;
        var heights = new List<float>();
        // Index 1 is hips, the second joint of the skeleton.
        animator.Posed += pose => heights.Add(pose.Shifts[1].Y);
        loop.Step(0.1);
        animator.SetBool(Go, true);
        for (var i = 0; i < 7; i++) loop.Step(0.1);
        // The fade eases in and out by 3w² - 2w³. After 0.1 of 0.5 seconds w is 0.2, which gives
        // 0.104 and a height of -1 + 2 × 0.104 = -0.792. From w = 1 on the height stays at 1.
        Assert.Equal([-1, -0.792f, -0.296f, 0.296f, 0.792f, 1, 1, 1], heights, (a, b) => MathF.Abs(a - b) < 1e-3f);
    }

    [Theory]
    [InlineData(0.01)]
    [InlineData(0.09)]
    [InlineData(0.3)]
    public void EachMomentOfAClipIsToldOnceAndTheBodyGoesTheClipsWay(double step)
    {
        var animator = Start("""
            "States": [
              { "Name": "Run", "Clip": "step", "SpeedBy": "Pace", "Transitions": [{ "To": "Leap", "If": ["Go"], "Fade": 0 }] },
              { "Name": "Leap", "Clip": "leap" }
            ]
            """);
        animator.ClipEvent += Heard.Add;
        // At half pace the clip moves 1 unit a second, and one round of it takes 2 seconds.
        animator.SetFloat(Pace, 0.5f);
        animator.Transform.Rotation = Rotations.Euler(0, 90, 0);
        // 3.6 seconds are 360, 40 or 12 whole steps; the small margin keeps rounding from adding
        // another. They cover 1.8 rounds, so left is told at 0 and 1 and right at 0.5 and 1.5.
        for (var time = 0.0; time < 3.6 - 1e-9; time += step) loop.Step(step);
        Assert.Equal(["left", "right", "left", "right"], Heard);
        // The clip goes along Z, and the quarter turn about Y makes that X.
        Assert.Equal(3.6f, animator.Transform.Position.X, 1e-3f);

        animator.SetBool(Go, true);
        // 0.9 seconds outlast the leap, which does not loop: each of its events comes once, and
        // the body ends 1 unit further on, at 4.6.
        for (var time = 0.0; time < 0.9; time += step) loop.Step(step);
        Assert.Equal(["up", "down"], Heard[4..]);
        Assert.Equal(4.6f, animator.Transform.Position.X, 1e-3f);
    }

    [Fact]
    public void ALayerIsHeardOnlyWhileItShows()
    {
        // Closes the first layer and opens a second one, which the brace in Start ends. That one
        // has index 1 and begins with no weight.
        var animator = Start("""
            "States": [{ "Name": "Rest" }] }, { "Weight": 0, "States": [{ "Name": "Run", "Clip": "step" }]
            """);
        animator.ClipEvent += Heard.Add;
        for (var i = 0; i < 10; i++) loop.Step(0.1);
        // A whole second has passed both events of the clip, at 0 and 0.5, so the silence is due
        // to the weight.
        Assert.Empty(Heard);
        animator.SetLayerWeight(1, 1);
        for (var i = 0; i < 10; i++) loop.Step(0.1);
        Assert.Contains("right", Heard);
    }

    [Fact]
    public void AFailingBehaviourStopsNothingAndOneThatMovesTheBodyDoesSoAlone()
    {
        var errors = new List<string>();
        void Listen(LogLevel level, string text) => errors.Add(text);
        Log.Written += Listen;
        var animator = Start("""
            "States": [{ "Name": "Run", "Clip": "step", "Behaviours": [{ "$type": "Upwards" }, { "$type": "Diary", "Note": "run" }] }]
            """);
        loop.Step(0.5);
        Log.Written -= Listen;
        // The clip alone would have moved the body 1 unit along Z in this half second. Only the
        // single step upwards of OnStateMove may show.
        Assert.Equal(new Vector3(0, 1, 0), animator.Transform.Position);
        Assert.Contains(errors, text => text.Contains("Upwards of body, Run", StringComparison.Ordinal));
        // Diary comes after the behaviour that throws, so its entry proves that the rest of the
        // list is still called.
        Assert.Equal(["+run"], Heard);
    }

    [Fact]
    public void AGraphTellsAllItsMistakesAtOnce()
    {
        var errors = new List<string>();
        void Listen(LogLevel level, string text) => errors.Add(text);
        Log.Written += Listen;
        // Written without Start, which counts on a graph that loads; this one has to give null.
        Write("graph", """
            { "$type": "AnimatorGraph", "Parameters": { "Go": "Bool" },
              "Layers": [{ "States": [{ "Name": "Rest", "Transitions": [{ "To": "Rum", "If": ["Gone", "Go == x"] }] }] }] }
            """);
        Assert.Null(loop.Assets.Load<AnimatorGraph>("graph").Result);
        Log.Written -= Listen;
        // The three mistakes, an unknown state, an unknown parameter and a comparison with a word,
        // have to stand in the first message together.
        Assert.Contains("there is no state \"Rum\"; Rest to Rum: there is no parameter \"Gone\"; Rest to Rum: \"Go == x\" compares with no number", errors[0], StringComparison.Ordinal);
    }

    [Fact]
    public void WidgetsPlayTheSequenceOfEachTrigger()
    {
        File.WriteAllText(Path.Combine(folder, "banner.xml"), """
            <Object Size="10 10" Active="false">
              <Animator><Sequences triggerEntry="#entry" triggerExit="#exit" /></Animator>
              <Banner />
              <AnimationSequencer id="entry"><steps><MoveStep From="0 100" Seconds="0.2" /></steps></AnimationSequencer>
              <AnimationSequencer id="exit"><steps><MoveStep To="0 -100" Seconds="0.2" /><EventStep Event="Leave" /></steps></AnimationSequencer>
            </Object>
            """);
        var (entry, exit) = (Animator.Hash("triggerEntry"), Animator.Hash("triggerExit"));
        var animator = loop.Assets.Load<Template>("banner").Result!.Copy<Animator>();
        // Set while the object is still inactive, so the trigger has to be kept until it wakes.
        animator.SetTrigger(entry);
        animator.Owner.SetActive(true);
        loop.Step(0.1);
        loop.Step(0.1);
        // After two steps the widget stands at the From of its entry, 100 above its place.
        Assert.Equal(100, animator.RectTransform.AnchoredPosition.Y);

        // Cut short; then both once more.
        for (var round = 1; round <= 2; round++)
        {
            animator.SetTrigger(exit);
            for (var i = 0; i < 6; i++) loop.Step(0.1);
            // Six steps are 0.6 seconds, more than the 0.2 of the sequence. Departures equals the
            // round only if the event at its end reaches Banner exactly once each time.
            Assert.Equal((-100, round), (animator.RectTransform.AnchoredPosition.Y, animator.GetComponent<Banner>()!.Departures));
            animator.SetTrigger(entry);
            for (var i = 0; i < 6; i++) loop.Step(0.1);
            Assert.Equal(0, animator.RectTransform.AnchoredPosition.Y);
        }
    }

    [Fact]
    public void ASequenceLeadsToItsEndWhereverASlowFrameFalls()
    {
        File.WriteAllText(Path.Combine(folder, "pack.xml"), """
            <Object Size="10 10">
              <Animator><Sequences Leave="#leave" Rest="#rest" /></Animator>
              <AnimationSequencer id="leave"><steps><MoveStep To="0 -100" Seconds="0.1" /></steps></AnimationSequencer>
              <AnimationSequencer id="rest"><steps><ScaleStep To="1.1" Seconds="0.1" Loops="-1" /></steps></AnimationSequencer>
            </Object>
            """);
        var animator = loop.Assets.Load<Template>("pack").Result!.Copy<Animator>();
        loop.Step(0.1);
        // As timelines do it.
        new Sequence().InsertCallback(0, () => animator.Play(Animator.Hash("Leave")));
        // One step is three times as long as the whole move, so the sequence has to arrive at its
        // To even when a single frame skips past it.
        for (var i = 0; i < 3; i++) loop.Step(0.3);
        Assert.Equal(-100, animator.RectTransform.AnchoredPosition.Y);
    }

    private sealed class Banner : Component
    {
        public int Departures { get; private set; }

        /// <summary>
        /// Found by the name that the EventStep in the template gives; nothing here calls it
        /// directly.
        /// </summary>
        [Signal] private void Leave() => Departures++;
    }

    public sealed class Diary : AnimatorStateBehaviour
    {
        /// <summary>
        /// Filled from the JSON. The sign before it in Heard tells the call: + and - for a state, (
        /// and ) for a machine.
        /// </summary>
        public string Note = "";

        protected override void OnStateEnter(Animator animator) => Heard.Add("+" + Note);
        protected override void OnStateExit(Animator animator) => Heard.Add("-" + Note);
        protected override void OnMachineEnter(Animator animator) => Heard.Add("(" + Note);
        protected override void OnMachineExit(Animator animator) => Heard.Add(")" + Note);
    }

    public sealed class StartInTheMiddle : AnimatorStateBehaviour
    {
        protected override void OnStateEnter(Animator animator)
        {
            // Formatted independently of the machine's culture, so that 0.5 is not written with a
            // comma.
            Heard.Add(FormattableString.Invariant($"at {animator.CurrentState.NormalizedTime}"));
            // Play enters the same state again and so calls this method once more. The check for 0
            // ends that: the second time it finds 0.5.
            if (animator.CurrentState.NormalizedTime == 0) animator.Play(animator.CurrentState.Hash, 0.5f);
        }
    }

    public sealed class LeaveFor : AnimatorStateBehaviour
    {
        public string State = "";

        protected override void OnStateUpdate(Animator animator) => animator.Play(Animator.Hash(State));
    }

    public sealed class Upwards : AnimatorStateBehaviour
    {
        protected override void OnStateEnter(Animator animator) => throw new InvalidOperationException("on purpose");
        /// <summary>
        /// Overriding this takes the movement over from the clip, and it still runs after
        /// OnStateEnter has thrown.
        /// </summary>
        protected override void OnStateMove(Animator animator) => animator.Transform.Position += Vector3.UnitY;
    }
}
