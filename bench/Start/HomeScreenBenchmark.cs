using System.Diagnostics;
using Bench.Drawing;

namespace Bench.Start;

/// <summary>What the way to the home screen takes, from the start of the process, and what the screen costs while nobody touches it.</summary>
internal sealed class HomeScreenBenchmark : IBenchmark
{
    private const int Starts = 5;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        using (var menu = new PlayedMenu(folder)) measure.CompareFrames("Home screen at rest", menu.Frame, new RecordedFrame().Draw);
        for (var i = 0; i < Starts; i++) StartProgram("Home screen", PlayedGame.Start("--data", folder, "--size", "540x960"));
        for (var i = 0; i < Starts; i++) StartProgram("Bare window", new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, nameof(BareWindow)]) { RedirectStandardError = true });
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Starts a program, and prints what it says about itself once it is there.</summary>
    private static void StartProgram(string announcement, ProcessStartInfo start)
    {
        using var program = Process.Start(start)!;
        string? line;
        do line = program.StandardError.ReadLine();
        while (line?.Contains(announcement, StringComparison.Ordinal) == false);
        // It notes what the next start may compile before it is needed.
        program.WaitForExit(1000);
        program.Kill();
        program.WaitForExit();
        Console.WriteLine(line ?? "The program ended too early.");
    }
}
