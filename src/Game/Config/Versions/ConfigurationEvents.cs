namespace Game.Config;

/// <summary>A look for new content has ended.</summary>
/// <param name="Success">False also when there was nothing new.</param>
public sealed record ContentDownloadEvent(bool Success, int Version);

/// <summary>All tables were loaded anew.</summary>
public sealed record ConfigurationLoadedEvent;

/// <param name="Time">Seconds from the start of the update to the end of the reload.</param>
public readonly record struct ConfigurationUpdateEvent(float Time, int PreviousVersion, int NextVersion, int FilesDownloaded, long FilesSize);

public readonly record struct ConfigurationRestoreEvent(
    string FaultyContentVersion, string FallbackContentVersion, string Success, string Reason, string FaultyTableName);

public readonly record struct ConfigurationDownloadFailureEvent(int currentContentVersion, int targetContentVersion, string reason);

public readonly record struct DownloadedConfigurationKeyMismatchEvent(string missingKey, int currentContentVersion, int targetContentVersion);
