/*
 * Plays timelines written as JSON in a temporary content folder and checks what reaches the scene.
 * The constructor puts a Stage and a TimelinePlayer on one object and binds the track names Stage
 * and Actor; a test then loads a timeline, plays it and moves time on with loop.Step. Results are
 * read from the actor, from the words Stage has collected and from the errors that Note gathers.
 * xUnit makes a new instance for each test case, so none of this carries over.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.Animation;

public sealed class TimelineTests : IDisposable
{
    /// <summary>
    /// The last moment, at 1, comes after the scaling, which is over at 0.2 + 0.4 = 0.6. Fail
    /// throws, Secret carries no Signal attribute and nothing is bound to Absent, so an ordinary
    /// run meets these cases too.
    /// </summary>
    private const string Meeting = """
        {
          "$type": "Timeline",
          "Skips": [{ "From": 0.3, "To": 1 }],
          "Tracks": [
            { "$type": "SignalTrack", "Name": "Stage", "Moments": [
              { "At": 0, "Call": "Open", "Value": true }, { "At": 0.5, "Call": "Fail" }, { "At": 0.5, "Call": "Secret" }, { "At": 1, "Call": "Bow" } ] },
            { "$type": "MotionTrack", "Name": "Actor", "Steps": [{ "$type": "ScaleStep", "Delay": 0.2, "Seconds": 0.4, "From": 0.5, "To": 2, "Ease": "Linear" }] },
            { "$type": "MotionTrack", "Name": "Absent", "Steps": [{ "$type": "ScaleStep" }] }
          ]
        }
        """;

    private readonly GameLoop loop = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<string> errors = [];
    private readonly SceneObject actor = new("actor");
    private readonly Stage stage;
    private readonly TimelinePlayer player;

    public TimelineTests()
    {
        Log.Written += Note;
        loop.Assets.ContentFolder = folder;
        File.WriteAllText(Path.Combine(folder, "meeting.json"), Meeting);
        stage = new SceneObject("stage").AddComponent<Stage>();
        player = stage.Owner.AddComponent<TimelinePlayer>();
        player.Bind("Stage", stage.Owner);
        player.Bind("Actor", actor);
    }

    public void Dispose()
    {
        // Log.Written is static: a handler left on it would keep this instance alive and go on
        // collecting the errors of later tests.
        Log.Written -= Note;
        loop.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The first step shows time 0, so five steps stand at 0.4, halfway through the scaling: 0.5 +
    /// 1.5 * 0.5 = 1.25. Twelve steps stand at 1.1. By then Hold keeps 2, Reset is back at the 1
    /// from before Play, and Loop is 0.1 into its second round: in the delay, at 0.5, with a second
    /// "open" but no second Fail yet.
    /// </summary>
    [Theory]
    [InlineData(TimelineEnd.Hold, 2f, 1)]
    [InlineData(TimelineEnd.Reset, 1f, 1)]
    [InlineData(TimelineEnd.Loop, 0.5f, 2)]
    public void SignalsComeInTheirMomentsAndTheEndIsAsAskedFor(TimelineEnd end, float scaleAfterwards, int openings)
    {
        player.Play(loop.Assets.Load<Timeline>("meeting").Result!, end);
        loop.Step(0.1);
        Assert.Equal((0.5f, "open"), (actor.Transform.LocalScale.X, string.Join(' ', stage.Heard)));
        for (var i = 0; i < 4; i++) loop.Step(0.1);
        Assert.Equal(1.25f, actor.Transform.LocalScale.X, 0.01f);
        for (var i = 0; i < 7; i++) loop.Step(0.1);
        Assert.Equal(scaleAfterwards, actor.Transform.LocalScale.X);
        Assert.Equal(openings, stage.Heard.Count(word => word == "open"));
        Assert.Equal(1, stage.Heard.Count(word => word == "bow"));
        Assert.Equal(end == TimelineEnd.Loop, player.IsPlaying);
        // What fails, and what is no signal, is told of and stops nothing.
        Assert.Equal(2, errors.Count);
    }

    [Fact]
    public void TheImpatientSkipOnlyWhatTheTimelineLetsThemAndMissNothing()
    {
        player.Play(loop.Assets.Load<Timeline>("meeting").Result!, TimelineEnd.Hold);
        loop.Step(0.1);
        loop.Step(0.1);
        // Two steps stand at 0.1, before the skippable stretch begins at 0.3; three more reach
        // 0.4, inside it.
        Assert.False(player.Hurry());
        for (var i = 0; i < 3; i++) loop.Step(0.1);
        Assert.True(player.Hurry());
        // The jump lands on 1 without another step: the scaling gets its end value, and Bow, which
        // lay in the skipped stretch, is still called.
        Assert.Equal((2f, "open bow"), (actor.Transform.LocalScale.X, string.Join(' ', stage.Heard)));
        Assert.False(player.Hurry());
    }

    [Fact]
    public void StepsCountFromThePlaceThatTheContentGaveAndPlayersAboveKnowTheObjects()
    {
        actor.Transform.LocalPosition = Vector3.One;
        actor.AddComponent<VirtualCamera>().FieldOfView = 40;
        File.WriteAllText(Path.Combine(folder, "turn.json"), """
            { "$type": "Timeline", "Tracks": [{ "$type": "MotionTrack", "Name": "Actor", "Steps": [
              { "$type": "PlaceStep", "To": "0 1 0", "Seconds": 0.2 },
              { "$type": "SpinStep", "To": "0 0 450", "Seconds": 0.2 },
              { "$type": "NumberStep", "Member": "FieldOfView", "To": 60, "Seconds": 0.2 }] }] }
            """);
        File.WriteAllText(Path.Combine(folder, "below.xml"), """<Object><TimelinePlayer Timeline="turn" /></Object>""");
        var below = loop.Assets.Load<Template>("below").Result!.Copy<TimelinePlayer>(stage.Owner);
        // The move ends at (1, 2, 1), which is (1, 1, 1) plus the step's (0, 1, 0). So the
        // starting place was taken while the copy was made, and this later change does not count.
        actor.Transform.LocalPosition = Vector3.Zero;
        // Nothing was bound on this player; it finds Actor through the one on stage.Owner, its
        // parent.
        below.Play();
        for (var i = 0; i < 4; i++) loop.Step(0.1);
        Assert.Equal(new Vector3(1, 2, 1), actor.Transform.LocalPosition);
        Assert.Equal(60, actor.GetComponent<VirtualCamera>()!.FieldOfView);
        // Once round and a quarter.
        Assert.Equal(0, Vector3.Distance(Vector3.UnitY, actor.Transform.Right), 0.001f);
    }

    private void Note(LogLevel level, string text)
    {
        // Lower levels are dropped, so the count of two in the signal test is a count of errors
        // alone.
        if (level == LogLevel.Error) errors.Add(text);
    }

    private sealed class Stage : Component
    {
        public List<string> Heard { get; } = [];

        [Signal] public void Open(bool value) => Heard.Add(value ? "open" : "shut");

        [Signal] public void Bow() => Heard.Add("bow");

        [Signal] public void Fail() => throw new InvalidOperationException("The curtain is stuck.");

        public void Secret() => Heard.Add("secret");
    }
}
