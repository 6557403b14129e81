using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Keeps the screen on: who watches a match touches nothing for a while.</summary>
internal sealed partial class WakefulScreen : IDisposable
{
    private const uint Continuous = 0x80000000, SystemRequired = 1, DisplayRequired = 2;

    /// <summary>Shorter than any time after which a screen may be set to sleep.</summary>
    private static readonly TimeSpan Period = TimeSpan.FromSeconds(30);

    private readonly nint display;
    private long last;

    public WakefulScreen()
    {
        try
        {
            if (OperatingSystem.IsWindows()) _ = SetThreadExecutionState(Continuous | SystemRequired | DisplayRequired);
            else if (OperatingSystem.IsMacOS()) Process.Start("caffeinate", ["-d", "-w", $"{Environment.ProcessId}"]).Dispose();
            else display = XScreen.Open(0);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException or System.ComponentModel.Win32Exception)
        {
            Log.Info($"The screen may fall asleep: {e.Message}");
        }
    }

    /// <summary>Called with every frame: on Linux the screen has to be told again and again.</summary>
    public void Tell()
    {
        if (display == 0 || (last != 0 && TimeProvider.System.GetElapsedTime(last) < Period)) return;
        last = TimeProvider.System.GetTimestamp();
        _ = XResetScreenSaver(display);
        _ = XFlush(display);
    }

    public void Dispose()
    {
        if (display != 0) _ = XScreen.Close(display);
    }

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint flags);

    [LibraryImport("libX11.so.6")]
    private static partial int XResetScreenSaver(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);
}
