using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Engine;

namespace Foundation.Core;

/// <summary>Frames of such methods are left out of recorded call stacks.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StackTraceIgnoreAttribute : Attribute;

/// <summary>What such methods log is not recorded.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class LogEngineOnlyAttribute : Attribute;

/// <summary>Keeps the latest messages of the log, with where they came from, while the game runs inside an editor. Elsewhere it does nothing.</summary>
public static partial class LogProcessor
{
    public const int MaxMessagesToKeep = 1000;

    private const int LongestMessageWithPlace = 100;

    // By short type name. The engine's logging shows once, as the outermost of its methods.
    private static readonly HashSet<string> ShownOnce = [nameof(Engine.Log), nameof(Debug)];

    // Also the lock, which a listener that logs may enter again.
    private static readonly List<ILogListener> LogListeners = [];
    private static readonly LinkedList<LogInfo> RecentMessages = new();
    private static bool alreadyLogging;
    private static long startTick;

    public static bool IsRecording { get; private set; }

    public static IReadOnlyList<LogInfo> Recent
    {
        get
        {
            lock (LogListeners) return [.. RecentMessages];
        }
    }

    public static void LoggerProcessorInit(bool runsInEditor)
    {
        IsRecording = runsInEditor;
        Engine.Log.Written -= EngineLogHandler;
        if (!runsInEditor) return;
        startTick = TimeProvider.System.GetTimestamp();
        Engine.Log.Written += EngineLogHandler;
    }

    public static void AddListener(ILogListener listener)
    {
        lock (LogListeners) LogListeners.Add(listener);
    }

    public static void RemoveListener(ILogListener listener)
    {
        lock (LogListeners) LogListeners.Remove(listener);
    }

    public static double GetRelativeTime() => TimeProvider.System.GetElapsedTime(startTick).TotalSeconds;

    [StackTraceIgnore]
    private static void EngineLogHandler(LogLevel level, string message)
    {
        lock (LogListeners)
        {
            if (alreadyLogging) return;
            alreadyLogging = true;
            try
            {
                Record(level, message);
            }
            finally
            {
                alreadyLogging = false;
            }
        }
    }

    [StackTraceIgnore]
    private static void Record(LogLevel level, string message)
    {
        if (GetCallstack(out var origin) is not { } callstack) return;
        // An exception tells where it was thrown, which is not where it is reported.
        var places = message.Split('\n').Where(static line => line.StartsWith("   at ", StringComparison.Ordinal));
        List<LogStackFrame> thrown = [.. places.Select(static line => new LogStackFrame(line))];
        if (thrown.Count > 0) (callstack, origin) = (thrown, thrown[0]);
        // Messages of compilers name the place themselves.
        if (level != LogLevel.Info && message.Length <= LongestMessageWithPlace && PlaceInMessage().Match(message) is { Success: true } place
            && int.TryParse(place.Groups[2].Value, NumberStyles.None, CultureInfo.InvariantCulture, out var line))
            callstack.Insert(0, new LogStackFrame(message, place.Groups[1].Value, line));
        var severity = level switch { LogLevel.Error => LogSeverity.Error, LogLevel.Warning => LogSeverity.Warning, _ => LogSeverity.Message };
        var info = new LogInfo(null, "", severity, callstack, origin, message);
        RecentMessages.AddLast(info);
        while (RecentMessages.Count > MaxMessagesToKeep) RecentMessages.RemoveFirst();
        foreach (var listener in LogListeners.ToArray()) listener.Log(info);
    }

    /// <summary>Null: the message is not to be recorded.</summary>
    /// <param name="origin">The game's frame nearest to the logging.</param>
    [StackTraceIgnore]
    private static List<LogStackFrame>? GetCallstack(out LogStackFrame? origin)
    {
        origin = null;
        var callstack = new List<LogStackFrame>();
        var hasShownLogging = false;
        foreach (var frame in new StackTrace(fNeedFileInfo: true).GetFrames().Reverse())
        {
            if (frame.GetMethod() is not { } method || method.IsDefined(typeof(StackTraceIgnoreAttribute), inherit: false)) continue;
            if (method.IsDefined(typeof(LogEngineOnlyAttribute), inherit: true)) return null;
            var isLogging = ShownOnce.Contains(method.DeclaringType?.Name ?? "");
            if (isLogging && hasShownLogging) continue;
            hasShownLogging |= isLogging;
            callstack.Add(new LogStackFrame(frame));
            if (!isLogging) origin = callstack[^1];
        }
        callstack.Reverse();
        return callstack;
    }

    [GeneratedRegex(@"(.*)\((\d+).*\)")]
    private static partial Regex PlaceInMessage();
}
