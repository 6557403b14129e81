/*
 * Tags attribution messages and passes them to replaceable info and error sinks, but only while
 * logging is switched on; it starts switched off, and that silences errors too.
 */
namespace Foundation.Analytics;

public static class AttributionLogger
{
    private const string Tag = "ATTRIBUTION - ";

    private static Action<string> logger = Engine.Log.Info;
    private static Action<string> loggerError = Engine.Log.Error;
    private static bool logsAreEnabled;

    public static void SetLogsEnabled(bool enabled) => logsAreEnabled = enabled;

    /// <summary>
    /// Null keeps the present sink, so the field never becomes null.
    /// </summary>
    public static void SetLogger(Action<string>? callback) => logger = callback ?? logger;

    public static void SetLoggerError(Action<string>? callback) => loggerError = callback ?? loggerError;

    public static void Log(string message)
    {
        if (logsAreEnabled) logger(Tag + message);
    }

    public static void LogError(string message)
    {
        if (logsAreEnabled) loggerError(Tag + message);
    }
}
