namespace Foundation.Config;

/// <summary>A look for new content has ended.</summary>
/// <param name="Success">False also when there was nothing new.</param>
public sealed record ContentDownloadEvent(bool Success, int Version);

/// <summary>All tables were loaded anew.</summary>
public sealed record ConfigurationLoadedEvent;
