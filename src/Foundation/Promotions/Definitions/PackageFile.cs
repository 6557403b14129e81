using Engine;

namespace Foundation.Promotions;

/// <summary>The list of campaigns.</summary>
public sealed class PackageFile : DataAsset
{
    [Serialized] public List<PromoPackageInfo> Packages = [];

    /// <summary>Resolved once with each load, for the values that they remember.</summary>
    [Serialized] public Dictionary<string, DataAccess> DataAccessDictionary = [];

    /// <summary>For whoever delivers campaigns; the game itself reads none of these.</summary>
    [Serialized] public int DownloadOffset;

    /// <inheritdoc cref="DownloadOffset"/>
    [Serialized] public List<string> PersistentDependencies = [], ImplicitDependencies = [], DownloadList = [];
}

/// <summary>One campaign. Dates are on the promotions' clock; below 1 they are not set.</summary>
[Serialized]
public sealed class PromoPackageInfo
{
    /// <summary>The folder of its offers.</summary>
    public string CampaignId = "";

    public long DownloadDate;
    public long ExpireDate;

    /// <inheritdoc cref="PackageFile.DownloadOffset"/>
    public string ManifestName = "";

    /// <summary>Somebody has written the date himself. The game reads it in any case.</summary>
    public bool UserDefinedDownloadDate, UserDefinedExpireDate;
}
