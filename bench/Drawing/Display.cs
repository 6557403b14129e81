namespace Bench.Drawing;

internal static class Display
{
    /// <summary>Says so when there is no screen to draw on.</summary>
    public static bool Exists()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }) return true;
        Console.WriteLine("Drawing is not measured: there is no screen. Try: xvfb-run dotnet run -c Release --project bench");
        return false;
    }
}
