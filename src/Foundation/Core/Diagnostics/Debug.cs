using Engine;

namespace Foundation.Core;

/// <summary>The packages' logging facade. Errors reach the engine's log, whatever is less goes nowhere.</summary>
public static class Debug
{
    /// <summary>True when a developer asked for it at the start.</summary>
    public static bool IsDebugBuild { get; set; }

    public static void Log(object? message) { }
    public static void LogWarning(object? message) { }
    public static void LogWarningFormat(string format, params object?[] arguments) { }
    public static void LogError(object? message) => Engine.Log.Error($"{message}");
    public static void LogError(object? message, EngineObject context) => LogError($"{context}: {message}");
    public static void LogException(Exception exception) => Engine.Log.Exception(exception, "Caught");
}
