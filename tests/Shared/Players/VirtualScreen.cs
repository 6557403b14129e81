using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Shared;

/// <summary>A screen of its own with a mouse and keys, so that nobody's desktop is in the way. Only on Linux.</summary>
public sealed partial class VirtualScreen : IDisposable
{
    private readonly string? formerDisplay = Environment.GetEnvironmentVariable("DISPLAY");
    private readonly Process server;

    public VirtualScreen(int width, int height)
    {
        server = Process.Start(new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-nolisten", "tcp", "-screen", "0", $"{width}x{height}x24"]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        SetDisplay(":" + server.StandardOutput.ReadLine());
    }

    public void MoveMouse(int x, int y) => Do("mousemove", $"{x}", $"{y}");

    public void PressMouse() => Do("mousedown", "1");

    public void ReleaseMouse() => Do("mouseup", "1");

    /// <summary>Without a window manager nobody else gives the window the keys.</summary>
    public void PressKey(string window, string name) => Do("search", "--name", window, "windowfocus", "--sync", "key", name);

    public void Dispose()
    {
        SetDisplay(formerDisplay ?? "");
        server.Kill();
        server.Dispose();
    }

    private static void Do(params string[] command)
    {
        using var tool = Process.Start("xdotool", command);
        tool.WaitForExit();
        Assert.Equal(0, tool.ExitCode);
    }

    /// <summary>The window library reads the process's own variables, which the runtime only copies at its start.</summary>
    private static void SetDisplay(string name)
    {
        Environment.SetEnvironmentVariable("DISPLAY", name);
        SetVariable("DISPLAY", name, 1);
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
