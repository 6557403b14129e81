using Engine;

namespace Foundation.Promotions;

/// <summary>What was loaded under one key, and how many use it.</summary>
public sealed class AssetCatalogAssetReference(params AssetHandle[] assetHandles)
{
    public int ReferenceCounter { get; set; } = 1;

    /// <summary>Several for a campaign.</summary>
    public IReadOnlyList<AssetHandle> AssetHandles { get; } = assetHandles;
}
