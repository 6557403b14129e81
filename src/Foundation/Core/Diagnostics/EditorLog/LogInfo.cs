/*
 * Holds one log message with its severity, call stack and times, as LogProcessor records it.
 * LogProcessor builds a LogInfo inside its lock, adds it to its recent messages and hands that
 * same object to the ILogListener instances, so they share its Callstack list. Text and times are
 * worked out once, in the constructor.
 */
using System.Globalization;

namespace Foundation.Core;

public enum LogSeverity { Message, Warning, Error, ExternalLogger }

/// <summary>Hears of each recorded message. What it logs itself meanwhile is not recorded.</summary>
public interface ILogListener
{
    void Log(LogInfo info);
}

/// <summary>One recorded message.</summary>
public sealed class LogInfo
{
    public LogInfo(object? source, string channel, LogSeverity severity, List<LogStackFrame> callstack, LogStackFrame? originatingSourceLocation, object? message, params object[] arguments)
    {
        (Source, Channel, Severity, Callstack, OriginatingSourceLocation) = (source, channel, severity, callstack, originatingSourceLocation);
        // Only a string with arguments is formatted: "{0} hp" with 5 becomes "5 hp". Without
        // arguments the text stays as it is, so braces in it cannot make string.Format throw. A
        // null message leaves Message null.
        Message = message is string text && arguments.Length > 0 ? string.Format(CultureInfo.CurrentCulture, text, arguments) : message?.ToString();
        // Relative time counts from a tick that LogProcessor sets when a recording begins. Without
        // one, both numeric times keep their defaults and both strings stay null.
        if (!LogProcessor.IsRecording) return;
        RelativeTimeStamp = LogProcessor.GetRelativeTime();
        RelativeTimeStampAsString = RelativeTimeStamp.ToString("0.0000", CultureInfo.CurrentCulture);
        AbsoluteTimeStamp = TimeProvider.System.GetUtcNow().UtcDateTime;
        AbsoluteTimeStampAsString = AbsoluteTimeStamp.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture);
    }

    public object? Source { get; }
    public string Channel { get; }
    public LogSeverity Severity { get; }
    public string? Message { get; }

    /// <summary>The innermost frame first.</summary>
    public List<LogStackFrame> Callstack { get; }

    public LogStackFrame? OriginatingSourceLocation { get; }

    /// <summary>Seconds since the recording began.</summary>
    public double RelativeTimeStamp { get; }

    public string? RelativeTimeStampAsString { get; }
    public DateTime AbsoluteTimeStamp { get; }
    public string? AbsoluteTimeStampAsString { get; }
}
