/*
 * Builds the desktop program through the play script, once for all starts, and describes how to
 * launch the result with its error output redirected for the caller to read.
 */
using System.Diagnostics;
using Engine;

namespace Bench.Start;

/// <summary>The program as players start it.</summary>
internal static class PlayedGame
{
    /// <summary>
    /// Build runs at the first use of Value, and later starts reuse the path.
    /// </summary>
    private static readonly Lazy<string> File = new(Build);

    /// <summary>The way in which ./play starts it.</summary>
    public static ProcessStartInfo Start(params string[] options) =>
        new("dotnet", [File.Value, .. options]) { RedirectStandardError = true, Environment = { ["DOTNET_EnableWriteXorExecute"] = "0" } };

    private static string Build()
    {
        var folder = Path.GetDirectoryName(AssetCatalog.FindContentFolder())!;
        using var build = Process.Start(new ProcessStartInfo(Path.Combine(folder, "play"), ["--help"]) { RedirectStandardError = true })!;
        // Emptied before waiting: a full pipe would block the script, and WaitForExit would never
        // return.
        build.StandardError.ReadToEnd();
        build.WaitForExit();
        return Path.Combine(folder, "src/Desktop/bin/play/tenplusone.dll");
    }
}
