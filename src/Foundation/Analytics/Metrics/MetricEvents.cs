/*
 * Defines the messages that DatadogManager turns into metrics. Most are plain records with raw
 * numbers and texts; the restore event instead turns its arguments into finished tag texts in its
 * constructor. Texts.Cut serves both sides and limits free text to 20 characters.
 */
using System.Globalization;

namespace Foundation.Analytics;

/// <param name="Time">Seconds.</param>
/// <param name="FilesSize">Bytes.</param>
public sealed record ConfigurationUpdateEvent(float Time, int PreviousVersion, int NextVersion, int FilesDownloaded, long FilesSize);

/// <summary>
/// Has only getters and one constructor, so an instance cannot skip the replacements for missing
/// texts.
/// </summary>
public sealed record ConfigurationRestoreEvent
{
    public ConfigurationRestoreEvent(float faultyContentVersion, int fallbackContentVersion, bool success, string? faultyTableName, string? reason)
    {
        // A float version is written with a point on every device, 12.5 as "12.5".
        FaultyContentVersion = faultyContentVersion.ToString(CultureInfo.InvariantCulture);
        FallbackContentVersion = fallbackContentVersion.ToString(CultureInfo.InvariantCulture);
        Success = success ? "True" : "False";
        // Null and empty both become a fixed word, so the tag is never blank and Cut never gets
        // null.
        FaultyTableName = string.IsNullOrEmpty(faultyTableName) ? "Unknown" : Texts.Cut(faultyTableName);
        Reason = string.IsNullOrEmpty(reason) ? "none" : Texts.Cut(reason);
    }

    public string FaultyContentVersion { get; }
    public string FallbackContentVersion { get; }
    public string Success { get; }
    public string Reason { get; }
    public string FaultyTableName { get; }
}

public sealed record DownloadedConfigurationKeyMismatchEvent(string MissingKey, int CurrentContentVersion, int TargetContentVersion);

public sealed record ConfigurationDownloadFailureEvent(int CurrentContentVersion, int TargetContentVersion, string Reason);

/// <param name="Time">Seconds.</param>
public sealed record LoginUpdateEvent(string Realm, bool Success, float Time);

internal static class Texts
{
    /// <summary>Long texts would make a metric of their own each.</summary>
    public static string Cut(string text) => text.Length > 20 ? text[..20] : text;
}
