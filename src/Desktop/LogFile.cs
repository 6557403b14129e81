using Engine;

namespace Desktop;

/// <summary>Keeps what a run has told, beside the console: "log.txt" is the latest run, "log-before.txt" the one before.</summary>
internal sealed class LogFile : IDisposable
{
    /// <summary>A mistake that comes back in every frame must not fill the disk.</summary>
    private const int LargestSize = 8_000_000;

    private readonly StreamWriter writer;

    public LogFile(string folder)
    {
        SafeFile.CreateFolder(folder);
        var file = Path.Combine(folder, "log.txt");
        try
        {
            if (File.Exists(file)) File.Move(file, Path.Combine(folder, "log-before.txt"), overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // On Windows, whoever reads one of them keeps it where it is. Then the last run's lines go.
        }
        writer = new StreamWriter(file) { AutoFlush = true };
        Log.Written += Write;
    }

    public void Dispose()
    {
        Log.Written -= Write;
        try
        {
            writer.Dispose();
        }
        catch (IOException)
        {
            // A full disk keeps the last line. The game must end all the same.
        }
    }

    private void Write(LogLevel level, string message)
    {
        Log.Print($"{level}: {message}");
        try
        {
            if (writer.BaseStream.Length < LargestSize) writer.WriteLine($"{TimeProvider.System.GetLocalNow():HH:mm:ss} {level}: {message}");
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException)
        {
            // Such as a full disk. Whoever logs something has troubles enough.
            Log.Written -= Write;
            Log.Print($"No more lines go into the log file: {e.Message}");
        }
    }
}
