/*
 * Brings the game to the home screen by stepping its window and loop on the calling thread, then
 * lets benchmarks drive it further. The constructor returns only when the menu is open and has run
 * for five seconds. Frame takes one step of fixed length, while StepFor and StepUntil pass on the
 * time that has really gone by.
 */
using System.Diagnostics;
using Desktop;
using Engine;
using Foundation.Ui;
using Game.Accounts;
using Game.App;

namespace Bench.Start;

/// <summary>The game in a window, with a new guest on the home screen.</summary>
internal sealed class PlayedMenu : IDisposable
{
    private readonly GameRun run;
    private readonly DesktopWindow window;

    public PlayedMenu(string folder)
    {
        run = GameRun.Prepare(Options.Read(["--data", folder, "--no-tutorial"])!, out _)!;
        window = new DesktopWindow("Benchmark", 540, 960);
        window.Pace.ShortestFrame = 0;
        Loop = new GameLoop(window);
        // Not awaited, because the start moves on only while this thread steps the loop, as the
        // next line does.
        run.BeginAsync(Loop).Forget();
        StepUntil(() => GameUIManager.Instance?.GetTopMostInstance() is LoginWindow);
        GameInstaller.ResolveDependency<LoginManager>().OnGuestLogin();
        StepUntil(() => GameUIManager.Instance.IsUIOpen(typeof(MainMenuWindow)) && !GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow)));
        StepFor(5);
    }

    public GameLoop Loop { get; }

    public void Dispose()
    {
        // The loop goes before the window it was created with, and the run that began on it goes
        // last.
        Loop.Dispose();
        window.Dispose();
        run.Dispose();
    }

    public void Frame() => window.Step(Loop, 0.016);

    public void StepFor(double seconds)
    {
        var start = Stopwatch.GetTimestamp();
        StepUntil(() => Stopwatch.GetElapsedTime(start).TotalSeconds > seconds);
    }

    /// <summary>In real time.</summary>
    public void StepUntil(Func<bool> isThere)
    {
        // Each step gets the time since the one before, so the first is close to zero. If the
        // condition already holds, no frame is run.
        var last = Stopwatch.GetTimestamp();
        while (!isThere())
        {
            var now = Stopwatch.GetTimestamp();
            window.Step(Loop, Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
    }
}
