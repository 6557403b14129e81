using Engine;

public sealed class TimelineTests : IDisposable
{
    private const string Meeting = """
        {
          "$type": "Timeline",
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
        Log.Written -= Note;
        loop.Dispose();
        Directory.Delete(folder, recursive: true);
    }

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

    private void Note(LogLevel level, string text)
    {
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
