/*
 * Starts the program five times, prints the first line of its standard error that contains "First
 * frame", and kills it. Nothing is timed here: the printed line itself is the result.
 */
using System.Diagnostics;
using Bench.Start;

namespace Bench.Drawing;

/// <summary>How long the player waits for the first picture after starting the program.</summary>
internal sealed class FirstFrameBenchmark : IBenchmark
{
    private const int Starts = 5;

    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        for (var i = 0; i < Starts; i++)
        {
            var start = PlayedGame.Start("--scene", "gallery", "--page", "home");
            using var program = Process.Start(start)!;
            string? line;
            // ReadLine blocks until a line comes, and returns null once the stream has closed.
            do line = program.StandardError.ReadLine();
            while (line is not null && !line.Contains("First frame", StringComparison.Ordinal));
            program.Kill();
            program.WaitForExit();
            Console.WriteLine(line ?? "The program ended before its first frame.");
        }
    }
}
