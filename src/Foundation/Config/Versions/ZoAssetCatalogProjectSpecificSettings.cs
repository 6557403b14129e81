using Engine;

namespace Foundation.Config;

public sealed class ZoAssetCatalogProjectSpecificSettings : DataAsset
{
    [Serialized] private string[] keysOrLabelsToDownloadOnBackground = [];
    [Serialized] private int maxAttemptsToInstallConfiguration = 3;

    /// <summary>What is fetched with a new version.</summary>
    public string[] KeysOrLabelsToDownloadOnBackground => keysOrLabelsToDownloadOnBackground;

    /// <summary>How often a version may fail before it is left alone; 0 for no limit.</summary>
    public int MaxAttemptsToInstallConfiguration => maxAttemptsToInstallConfiguration;
}
