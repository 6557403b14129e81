/*
 * Keeps its counts in StoredSettings, so they outlast a run, under keys with the program's
 * version, so a new program starts afresh. Register adds one failure and calls MarkCorrupt at the
 * maximum; IsCorrupt then tells the catalog manager to skip that version.
 */
using Engine;

namespace Foundation.Config;

/// <summary>Remembers, for this version of the program, which content worked last and how often other content has failed.</summary>
internal sealed class InstallAttempts(int maximum)
{
    private static string LatestKey => $"ASSETCATALOG_LATEST_CONTENT_VERSION_{Engine.App.Version}";
    private static string FailedKey => $"ASSETCATALOG_FAILED_CONTENT_VERSION_{Engine.App.Version}";

    public static int LastApplied
    {
        get => StoredSettings.GetInt(LatestKey, ZoAssetCatalog.BundledContentVersion);
        set => StoredSettings.SetInt(LatestKey, value);
    }

    /// <summary>
    /// Only the version that failed last can be corrupt. With a maximum of 3, version 7 is skipped
    /// after three failures, but is tried again once version 8 has failed.
    /// </summary>
    public bool IsCorrupt(int version) => StoredSettings.GetInt(FailedKey, -1) == version && HasReachedMaximum(version);

    public void Register(int version)
    {
        var attempts = StoredSettings.GetInt(AttemptsKey(version), 0) + 1;
        StoredSettings.SetInt(FailedKey, version);
        StoredSettings.SetInt(AttemptsKey(version), attempts);
        // Without a limit failures are still counted, but no version becomes corrupt.
        if (maximum <= 0) return;
        Log.Error($"The content version \"{version}\" failed to load {attempts} out of {maximum} times with the current application binary version \"{Engine.App.Version}\". ");
        if (HasReachedMaximum(version)) MarkCorrupt(version);
    }

    public void MarkCorrupt(int version)
    {
        StoredSettings.SetInt(FailedKey, version);
        // Jumps to the maximum, so that one call is enough however few failures were counted.
        StoredSettings.SetInt(AttemptsKey(version), maximum);
        Log.Error($"The content version \"{version}\" with the current application binary version \"{Engine.App.Version}\" has been marked as CORRUPT.");
    }

    private static string AttemptsKey(int version) => $"ASSETCATALOG_CONTENT_INSTALL_ATTEMPTS_{Engine.App.Version}_{version}";

    private bool HasReachedMaximum(int version) => maximum > 0 && StoredSettings.GetInt(AttemptsKey(version), 0) >= maximum;
}
