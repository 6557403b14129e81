namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The engine's log. May be called from any thread.</summary>
public static class Log
{
    /// <summary>In the data folder. The running game holds it open.</summary>
    public const string FileName = "log.txt";

    private static readonly Lock Gate = new();

    /// <summary>Every line goes here; tests listen, the desktop program writes a file. Called under a lock, on the caller's thread.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>Every exception that is reported here, for whoever collects them. Called on the thread that reports.</summary>
    public static event Action<Exception>? ExceptionReported;

    public static void Info(string message) => Write(LogLevel.Info, message);

    public static void Warning(string message) => Write(LogLevel.Warning, message);

    public static void Error(string message) => Write(LogLevel.Error, message);

    /// <summary>Reports a caught exception; <paramref name="where"/> says what was being done.</summary>
    public static void Exception(Exception exception, string where)
    {
        Write(LogLevel.Error, $"{where}: {exception}");
        ExceptionReported?.Invoke(exception);
    }

    /// <summary>Tells the console alone. What it doesn't take is lost: it may be a file on a full disk.</summary>
    public static void Print(string line)
    {
        try
        {
            Console.Error.WriteLine(line);
        }
        catch (IOException)
        {
            // Nobody else can be told.
        }
    }

    private static void Write(LogLevel level, string message)
    {
        lock (Gate)
        {
            if (Written is { } written) written(level, message);
            else Print($"{level}: {message}");
        }
    }
}
