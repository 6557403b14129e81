using System.Runtime.InteropServices;

namespace Bench;

/// <summary>The time that the processor has spent on this thread: neither other programs nor waiting for the screen count.</summary>
internal static partial class ProcessorClock
{
    private const int ThreadOnLinux = 3, ThreadOnMac = 16;

    /// <summary>Without such a clock, that of the whole program.</summary>
    public static double Microseconds
    {
        get
        {
            if (OperatingSystem.IsWindows()) return Environment.CpuUsage.TotalTime.TotalMicroseconds;
            _ = GetTime(OperatingSystem.IsMacOS() ? ThreadOnMac : ThreadOnLinux, out var time);
            return time.Seconds * 1e6 + time.Nanoseconds / 1e3;
        }
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);

    private readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}
