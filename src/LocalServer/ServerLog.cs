namespace LocalServer;

/// <summary>What the server has to tell its owner. Never what is in a message: tokens travel there.</summary>
internal static class ServerLog
{
    /// <summary>In a minute. Clients can make faults on purpose, and would fill the disk with them.</summary>
    private const int MostEntries = 100;

    private static readonly Lock Gate = new();
    private static (long Minute, int Entries) last;

    public static void Write(string text)
    {
        var now = TimeProvider.System.GetLocalNow();
        var minute = now.Ticks / TimeSpan.TicksPerMinute;
        int entries;
        lock (Gate) entries = (last = (minute, minute == last.Minute ? last.Entries + 1 : 1)).Entries;
        if (entries > MostEntries) return;
        if (entries == MostEntries) text = "There is more to tell than this log takes in a minute.";
        try
        {
            Console.Error.WriteLine($"{now:yyyy-MM-dd HH:mm:ss} Server: {text}");
        }
        catch (IOException)
        {
            // It may be a file on the full disk that there is something to say about. The server goes on.
        }
    }
}
