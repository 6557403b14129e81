using Engine;

namespace Foundation.Core;

/// <summary>The packages' logging facade. Its messages go nowhere, failures reach the engine's log.</summary>
public static class Debug
{
    /// <summary>True when a developer asked for it at the start.</summary>
    public static bool IsDebugBuild { get; set; }

    public static void Log(object? message) { }
    public static void LogWarning(object? message) { }
    public static void LogWarningFormat(string format, params object?[] arguments) { }
    public static void LogError(object? message) { }
    public static void LogError(object? message, EngineObject context) { }
    public static void LogException(Exception exception) => Engine.Log.Exception(exception, "Caught");
}
