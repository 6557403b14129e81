using Engine;

namespace Foundation.Core;

[Serialized]
public sealed class NetworkSettings
{
    /// <summary>A URI whose host and port are the game's backend.</summary>
    public string dravikEndpoint = "";
    public string brevaneEndpoint = "";

    public string DravikEndpoint => dravikEndpoint;
}

/// <summary>Addresses and names of one environment.</summary>
public class BuildEnvironmentSettings : DataAsset
{
    [Serialized] private NetworkSettings networkSettings = new();
    [Serialized] private string displayName = "";
    [Serialized] private string dataStorageEndPoint = "";
    [Serialized] private string vorrelEndPoint = "";
    [Serialized] private string tamsorelService = "";
    [Serialized] private RuntimeProfile assetCatalogProfile = new();
    [Serialized] private string facebookAppId = "";
    [Serialized] private string[] facebookLoginPermissions = [];

    public NetworkSettings NetworkSettings => networkSettings;
    public string DisplayName => displayName;
    public string DataStorageEndPoint { get => dataStorageEndPoint; set => dataStorageEndPoint = value; }
    public string VorrelEndPoint { get => vorrelEndPoint; set => vorrelEndPoint = value; }
    public string FacebookAppId => facebookAppId;
    public string[] FacebookLoginPermissions => facebookLoginPermissions;
    public RuntimeProfile AssetCatalogProfile => assetCatalogProfile;

    /// <summary>The game's name at the request service; empty where that serves no other game.</summary>
    public string TamsorelService => tamsorelService;

    public EnvironmentContext CreateContext() => new(dataStorageEndPoint, displayName, assetCatalogProfile);
}
