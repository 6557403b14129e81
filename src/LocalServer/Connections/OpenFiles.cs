using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace LocalServer.Connections;

/// <summary>How many files this process may have open. Connections count, too, and when none is left for a new thread, the runtime ends the process.</summary>
internal static class OpenFiles
{
    private const int LinuxNumber = 7, MacNumber = 8;

    private static readonly ulong most =
        OperatingSystem.IsWindows() || GetLimit(OperatingSystem.IsMacOS() ? MacNumber : LinuxNumber, out var limit) != 0 ? ulong.MaxValue : limit.Current;

    /// <summary>Half of them are for connections: each may ask for a file. The system gives a new one the lowest free number.</summary>
    public static bool HaveRoomFor(Socket connection) => (ulong)connection.Handle < most / 2;

    private record struct Limit(ulong Current, ulong Highest);

    [DllImport("libc", EntryPoint = "getrlimit")]
    private static extern int GetLimit(int resource, out Limit limit);
}
