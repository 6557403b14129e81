using System.Diagnostics;
using Desktop;
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.App;

namespace Shared;

/// <summary>The whole game without a window.</summary>
public sealed class HeadlessGame : IDisposable
{
    private const double FrameSeconds = 1 / 60.0;

    /// <summary>Seconds. Many frames are shorter than a sleep, which also ends late.</summary>
    private const double ShortestSleep = 0.001, MostToCatchUp = 0.01;

    private readonly GameRun run;

    private readonly long beginning = Stopwatch.GetTimestamp();

    /// <summary>When the next frame is to come, in real seconds since the beginning.</summary>
    private double due;

    /// <param name="folder">The player's data.</param>
    /// <param name="invitation">The server that he plays on.</param>
    /// <param name="options">More of what one can tell `./play`.</param>
    public HeadlessGame(string folder, string invitation, params string[] options)
    {
        run = GameRun.Prepare(Options.Read(["--data", folder, "--server", invitation, .. options])!, out var refusal) ?? throw new InvalidOperationException(refusal);
        Log.Written += Note;
        Loop.Run(run.BeginAsync(Loop), realTime: true);
        States = Loop.Scenes.FindAll<ZoStatesManager>().First(machine => machine.Owner.Name == "MainStatesManager");
    }

    public GameLoop Loop { get; } = new();

    public ZoStatesManager States { get; }

    /// <summary>What the log has called an error since it was last emptied.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>Milliseconds of processor time that each frame took since this was last emptied.</summary>
    public List<double> Frames { get; } = [];

    /// <summary>How much faster than real time it goes, if the machine can.</summary>
    public double Speed { get; set; } = 1;

    /// <summary>Hears after each frame how much time of the game it took.</summary>
    public event Action<TimeSpan>? Stepped;

    public static T Resolve<T>() where T : class => GameInstaller.ResolveDependency<T>();

    public static bool IsOpen<T>() where T : UIComponent => GameUIManager.Instance.IsUIOpen(typeof(T));

    public bool IsIn<T>() where T : ZoState => States.ActiveStateType == typeof(T);

    public void Step()
    {
        var start = Stopwatch.GetTimestamp();
        Loop.Step(FrameSeconds);
        Frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        Stepped?.Invoke(TimeSpan.FromSeconds(FrameSeconds));
        var now = Stopwatch.GetElapsedTime(beginning).TotalSeconds;
        due = Math.Max(due, now - MostToCatchUp) + FrameSeconds / Speed;
        if (due - now > ShortestSleep) Thread.Sleep(TimeSpan.FromSeconds(due - now));
    }

    /// <returns>False when the time was over before.</returns>
    public bool StepUntil(Func<bool> condition, double seconds)
    {
        for (var end = Time.RealNow + seconds; !condition(); Step())
            if (Time.RealNow > end) return false;
        return true;
    }

    public void TellErrors()
    {
        foreach (var error in Errors.Distinct()) Console.WriteLine($"       {error.Split('\n')[0]}");
    }

    /// <summary>From wherever the player is to the home screen.</summary>
    public void SignIn()
    {
        if (!StepUntil(() => IsIn<LoginState>() || IsIn<MainMenuState>(), 60)) throw new TimeoutException("There is no login.");
        if (IsIn<LoginState>()) Resolve<LoginManager>().OnGuestLogin();
        if (!StepUntil(() => IsIn<MainMenuState>() && IsOpen<MainMenuWindow>() && !IsOpen<LoadingWindow>(), 60)) throw new TimeoutException("There is no home screen.");
    }

    public void Dispose()
    {
        Log.Written -= Note;
        Loop.Dispose();
        run.Dispose();
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Errors.Add(text);
    }
}
