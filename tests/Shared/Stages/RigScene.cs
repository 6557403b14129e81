using Engine;
using Rigward;

namespace Shared;

/// <summary>The pitch of the scenarios without a window, stepped faster than real time.</summary>
public sealed class RigScene : IDisposable
{
    private readonly List<string> errors = [];

    public RigScene()
    {
        Loop = new GameLoop();
        Log.Written += Listen;
        RunActionTester? tester = null;
        // It would begin with its own list of scenarios.
        Loop.Scenes.Waking += (_, roots) => (tester = roots.SelectMany(root => root.GetComponentsInChildren<RunActionTester>(true)).First()).Enabled = false;
        Loop.Run(Loop.Scenes.LoadAsync("rig", LoadMode.Single));
        Tester = tester!;
        Loop.Step();
        Master.OnEventUpdate += (_, moment) =>
        {
            if (moment is not (AnimationEvent.LoseBall or AnimationEvent.StealMiss)) Moments.Add(moment);
        };
    }

    public GameLoop Loop { get; }
    public RunActionTester Tester { get; }
    public PuppetsMaster Master => Tester.PuppetsMaster;

    /// <summary>What was logged as an error.</summary>
    public IReadOnlyList<string> Errors => errors;

    /// <summary>Without those of the losers of duels.</summary>
    public List<AnimationEvent> Moments { get; } = [];

    public void Dispose()
    {
        PuppetLookup.Instance.Clear();
        Loop.Dispose();
        Log.Written -= Listen;
    }

    private void Listen(LogLevel level, string text)
    {
        // Other threads may still be busy with what an earlier test saved.
        if (level == LogLevel.Error && Loop.MainThread.IsCurrent) errors.Add(text);
    }
}
