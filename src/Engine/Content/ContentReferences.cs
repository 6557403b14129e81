namespace Engine;

/// <summary>Turns the keys that content names into the assets behind them.</summary>
internal static class ContentReferences
{
    /// <summary>The asset stays loaded as long as the game runs: copies of the content that names it may live on.</summary>
    public static object Load(string key, Type type)
    {
        var assets = GameLoop.Current.Assets;
        // Behind an interface stands some data asset that has it.
        var kind = type.IsInterface ? typeof(DataAsset) : type;
        if (!assets.Exists(key, kind)) throw new FormatException($"there is no {type.Name} \"{key}\".");

        // Data assets may name each other in a circle, so they are known before they are complete.
        if (kind.IsAssignableTo(typeof(DataAsset)) && assets.DataAssets.Find(key) is { } known) return Check(known, key, type);

        var load = typeof(AssetCatalog).GetMethod(nameof(AssetCatalog.Load))!.MakeGenericMethod(kind);
        var handle = (AssetHandle)load.Invoke(assets, [key])!;
        if (handle.Status == AssetStatus.Loading) throw new FormatException($"\"{key}\" contains itself.");
        return Check(handle.Asset ?? throw new FormatException($"\"{key}\" did not load."), key, type);
    }

    private static object Check(object asset, string key, Type type) =>
        type.IsInstanceOfType(asset) ? asset : throw new FormatException($"\"{key}\" is a {asset.GetType().Name} and no {type.Name}.");
}
