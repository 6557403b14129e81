using System.Diagnostics;
using Engine;
using Raylib_cs;

namespace Bench.Start;

/// <summary>The least that a game with this content can do: open a window, read the files, show a frame.</summary>
internal static class BareWindow
{
    public static void Run()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitWindow(540, 960, "Bare");
        var files = Directory.GetFiles(AssetCatalog.FindContentFolder(), "*", SearchOption.AllDirectories).Select(File.ReadAllBytes).ToArray();
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        Raylib.EndDrawing();
        using var process = Process.GetCurrentProcess();
        Console.Error.WriteLine($"Bare window with {files.Length} files {(DateTime.Now - process.StartTime).TotalSeconds:0.00} s after the start, {process.WorkingSet64 >> 20} MB.");
        Raylib.CloseWindow();
    }
}
