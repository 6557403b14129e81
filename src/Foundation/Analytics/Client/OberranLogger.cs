/*
 * Passes each line of the analytics client through the switch of its level, then to the engine's
 * log if UseEngineLog is on, and last to the listeners of that level. A level switched off
 * therefore silences its listeners too, while UseEngineLog = false leaves them hearing everything.
 */
using Engine;

namespace Foundation.Analytics;

/// <summary>The log of the analytics client, with switches and listeners of its own.</summary>
public sealed class OberranLogger
{
    private const string Tag = "Oberran";

    public event Action<string>? OnLogErrorReceived;
    public event Action<string>? OnLogWarningReceived;
    public event Action<string>? OnLogInfoReceived;

    public bool LogErrors { get; set; } = true;
    public bool LogWarnings { get; set; } = true;
    public bool LogInfo { get; set; } = true;
    public bool UseEngineLog { get; set; } = true;
    public bool ShowVerboseLogs { get; }

    public void Info(string line, bool isVerbose = false)
    {
        // A verbose line needs both LogInfo and ShowVerboseLogs, a plain one just LogInfo.
        if (!LogInfo || (isVerbose && !ShowVerboseLogs)) return;
        if (UseEngineLog) Log.Info($"{Tag}: {line}");
        OnLogInfoReceived?.Invoke(line);
    }

    public void Warning(string line)
    {
        if (!LogWarnings) return;
        if (UseEngineLog) Log.Warning($"{Tag}: {line}");
        OnLogWarningReceived?.Invoke(line);
    }

    public void Error(string line)
    {
        if (!LogErrors) return;
        if (UseEngineLog) Log.Error($"{Tag}: {line}");
        OnLogErrorReceived?.Invoke(line);
    }
}
