using System.Diagnostics;
using Bench.Drawing;
using Desktop;
using Engine;
using Foundation.Ui;
using Game.Accounts;
using Game.App;
using Raylib_cs;

namespace Bench.Start;

/// <summary>What the way to the home screen takes, from the start of the process, and what the screen costs while nobody touches it.</summary>
internal sealed class HomeScreenBenchmark : IBenchmark
{
    private const int Starts = 5;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        using (var run = GameRun.Prepare(Options.Read(["--data", folder])!, out _)!)
        {
            using var window = new DesktopWindow("Benchmark", 540, 960);
            Raylib.SetTargetFPS(0);
            using var loop = new GameLoop(window);
            run.BeginAsync(loop).Forget();
            Step(window, loop, () => GameUIManager.Instance?.GetTopMostInstance() is LoginWindow);
            GameInstaller.ResolveDependency<LoginManager>().OnGuestLogin();
            Step(window, loop, () => GameUIManager.Instance.IsUIOpen(typeof(MainMenuWindow)) && !GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow)));
            var end = Stopwatch.GetTimestamp() + 5 * Stopwatch.Frequency;
            Step(window, loop, () => Stopwatch.GetTimestamp() > end);
            measure.CompareFrames("Home screen at rest", () => window.Step(loop, 0.016), new RecordedFrame().Draw);
        }
        for (var i = 0; i < Starts; i++) StartProgram("Home screen", PlayedGame.Program, "--data", folder, "--size", "540x960");
        for (var i = 0; i < Starts; i++) StartProgram("Bare window", typeof(Program).Assembly.Location, nameof(BareWindow));
        Directory.Delete(folder, recursive: true);
    }

    private static void Step(DesktopWindow window, GameLoop loop, Func<bool> isThere)
    {
        var last = Stopwatch.GetTimestamp();
        while (!isThere())
        {
            var now = Stopwatch.GetTimestamp();
            window.Step(loop, Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
    }

    /// <summary>Starts a program, and prints what it says about itself once it is there.</summary>
    private static void StartProgram(string announcement, params string[] command)
    {
        using var program = Process.Start(new ProcessStartInfo("dotnet", command) { RedirectStandardError = true })!;
        string? line;
        do line = program.StandardError.ReadLine();
        while (line?.Contains(announcement, StringComparison.Ordinal) == false);
        program.Kill();
        program.WaitForExit();
        Console.WriteLine(line ?? "The program ended too early.");
    }
}
