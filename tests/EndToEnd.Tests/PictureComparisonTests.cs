using System.Diagnostics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace EndToEnd.Tests;

/// <summary>
/// Draws pages of the gallery in a real window and compares them with the pictures that are kept beside this file. After a wanted change:
/// look at the new picture, whose place the failure tells, and put it in the old one's place.
/// </summary>
public class PictureComparisonTests
{
    /// <summary>Mean difference of a colour's parts, 0 to 255: renderers differ a little along edges.</summary>
    private const double Tolerance = 2.5;

    /// <summary>The same in each square of so many pixels. In the whole picture nobody would miss some letters.</summary>
    private const double SquareTolerance = 15;
    private const int Side = 30;

    [Theory]
    [InlineData("home")]
    [InlineData("buttons")]
    [InlineData("texts")]
    public void ThePageLooksAsItDid(string page)
    {
        var now = Path.Combine(Path.GetTempPath(), $"tenplusone-{page}.png");
        File.Delete(now);
        var folder = Directory.CreateTempSubdirectory().FullName;
        Draw(page, now, folder);
        Directory.Delete(folder, true);
        Assert.True(File.Exists(now), "The program saved no picture.");

        using var drawn = SKBitmap.Decode(now);
        using var kept = SKBitmap.Decode(Path.Combine(Folder(), "Pictures", page + ".png"));
        Assert.Equal((kept.Width, kept.Height), (drawn.Width, drawn.Height));
        var squares = (from y in Enumerable.Range(0, kept.Height / Side) from x in Enumerable.Range(0, kept.Width / Side) select Difference(kept, drawn, x * Side, y * Side)).ToArray();
        Assert.True(squares.Average() < Tolerance && squares.Max() < SquareTolerance, $"The page \"{page}\" looks different: see {now}");
    }

    private static void Draw(string page, string file, string folder)
    {
        string[] program =
        [
            "dotnet", Path.Combine(AppContext.BaseDirectory, "tenplusone.dll"), "--data", folder, "--scene", "gallery", "--page", page, "--size", "270x480",
            "--picture", file,
        ];
        var hasScreen = !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };
        string[] command = hasScreen ? program : ["xvfb-run", "-a", .. program];
        using var run = Process.Start(command[0], command[1..]);
        if (run.WaitForExit(TimeSpan.FromSeconds(60))) return;
        run.Kill(entireProcessTree: true);
        Assert.Fail("The program did not end.");
    }

    private static double Difference(SKBitmap a, SKBitmap b, int left, int top)
    {
        var sum = 0;
        for (var x = left; x < left + Side; x++)
            for (var y = top; y < top + Side; y++)
            {
                var (first, second) = (a.GetPixel(x, y), b.GetPixel(x, y));
                sum += Math.Abs(first.Red - second.Red) + Math.Abs(first.Green - second.Green) + Math.Abs(first.Blue - second.Blue);
            }
        return sum / 3.0 / (Side * Side);
    }

    private static string Folder([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
