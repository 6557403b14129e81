using System.Collections.Concurrent;
using Engine;

namespace Desktop;

/// <summary>Keeps what a run has told, beside the console: "log.txt" is the latest run, "log-before.txt" the one before.</summary>
internal sealed class LogFile : IDisposable
{
    /// <summary>A mistake that comes back in every frame must not fill the disk.</summary>
    private const int LargestSize = 8_000_000;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    // Whoever logs something doesn't wait for the disk, which may hang for seconds. Null is the end.
    private readonly BlockingCollection<string?> lines = [];

    // Of its own: while the game starts, the others are busy, and a crash would take the lines that wait.
    private readonly Thread writing;

    public LogFile(string folder)
    {
        SafeFile.CreateFolder(folder);
        var file = Path.Combine(folder, Log.FileName);
        try
        {
            if (File.Exists(file)) File.Move(file, Path.Combine(folder, "log-before.txt"), overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // On Windows, whoever reads one of them keeps it where it is. Then the last run's lines go.
        }
        var writer = new StreamWriter(file) { AutoFlush = true };
        writing = new Thread(() => Write(writer)) { IsBackground = true };
        writing.Start();
        Log.Written += Take;
    }

    public void Dispose()
    {
        Log.Written -= Take;
        lines.Add(null);
        writing.Join(Patience);
    }

    private void Take(LogLevel level, string message)
    {
        Log.Print($"{level}: {message}");
        lines.Add($"{TimeProvider.System.GetLocalNow():HH:mm:ss} {level}: {message}");
    }

    private void Write(StreamWriter writer)
    {
        try
        {
            using (writer)
                while (lines.Take() is { } line)
                    if (writer.BaseStream.Length < LargestSize) writer.WriteLine(line);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Such as a full disk. Whoever logs something has troubles enough.
            Log.Written -= Take;
            Log.Print($"No more lines go into the log file: {e.Message}");
        }
    }
}
