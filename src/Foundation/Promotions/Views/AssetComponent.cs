/*
 * Loads a named asset through the delivery delegate and lets a subclass show it on an image or as
 * a copied template. ReloadComponentAsync takes an asset that it already holds at once; otherwise
 * its task ends with the delegate's callback. The callback goes through Keep, which records what
 * must be unloaded later, and Show, which sets IsReady. OnDestroyed unloads each recorded key
 * once.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>Shows an asset of the content by its name. What it has loaded stays until it goes itself.</summary>
public abstract class AssetComponent<T> : ReloadableComponent where T : class
{
    private readonly Dictionary<(string Bundle, string Name), T> dataToUnload = [];

    [Serialized] private string assetName = "", assetBundleName = "";

    /// <summary>The asset's key.</summary>
    protected virtual string AssetKey => assetName;

    public override Task<bool> ReloadComponentAsync()
    {
        IsReady = false;
        // Fixed before loading, since Set may change the names meanwhile; Keep compares this key
        // with the names that hold when the asset arrives.
        var wanted = (assetBundleName, AssetKey);
        if (dataToUnload.TryGetValue(wanted, out var known))
        {
            Show(known);
            return Task.FromResult(true);
        }
        var answer = new TaskCompletionSource<bool>();
        PromoManager.DeliveryDelegate.LoadGameAsset<T>(wanted.assetBundleName, wanted.AssetKey, asset =>
        {
            if (asset is not null) Keep(wanted, asset);
            // False for a missing asset, and for one that was overtaken while the wanted one is
            // still on its way. If the wanted one is already shown, the overtaken request answers
            // true as well.
            answer.TrySetResult(asset is not null && IsReady);
        });
        return answer.Task;
    }

    public override bool Set(string member, object value)
    {
        switch (member)
        {
            case "AssetName": assetName = RuleValues.To<string>(value); return true;
            case "AssetBundleName": assetBundleName = RuleValues.To<string>(value); return true;
            default: return base.Set(member, value);
        }
    }

    protected abstract void OnAssetSuccessfullyLoaded(T asset);

    protected override void OnDestroyed()
    {
        foreach (var (bundle, name) in dataToUnload.Keys) PromoManager.DeliveryDelegate.UnloadGameAsset(bundle, name);
        dataToUnload.Clear();
    }

    /// <summary>
    /// Holds one load for each key. If the same key was requested twice before the first answer,
    /// the second load is given back here and the first in OnDestroyed.
    /// </summary>
    private void Keep((string Bundle, string Name) name, T asset)
    {
        // Nobody is left to show it, or it was asked for twice.
        if (IsDestroyed || !dataToUnload.TryAdd(name, asset)) PromoManager.DeliveryDelegate.UnloadGameAsset(name.Bundle, name.Name);
        // Something else may be wanted by now.
        if (!IsDestroyed && name == (assetBundleName, AssetKey)) Show(asset);
    }

    /// <summary>
    /// IsReady comes last, so it stays false if the subclass throws.
    /// </summary>
    private void Show(T asset)
    {
        OnAssetSuccessfullyLoaded(asset);
        IsReady = true;
    }
}

[Requires(typeof(Image))]
public sealed class SpriteAssetComponent : AssetComponent<Picture>
{
    protected override void OnAssetSuccessfullyLoaded(Picture asset) => GetComponent<Image>()!.Picture = asset;
}

/// <summary>One picture of a file that holds many.</summary>
[Requires(typeof(Image))]
public sealed class SpriteAtlasAssetComponent : AssetComponent<Picture>
{
    [Serialized] private string atlasSpriteName = "";

    /// <summary>
    /// The file and the picture together, such as "icons#star", so that two pictures of one file
    /// are loaded and kept as separate entries.
    /// </summary>
    protected override string AssetKey => $"{base.AssetKey}#{atlasSpriteName}";

    public override bool Set(string member, object value)
    {
        if (member != "AtlasSpriteName") return base.Set(member, value);
        atlasSpriteName = RuleValues.To<string>(value);
        return true;
    }

    protected override void OnAssetSuccessfullyLoaded(Picture asset) => GetComponent<Image>()!.Picture = asset;
}

[Requires(typeof(Image))]
public sealed class ImageMaterialAssetComponent : AssetComponent<Material>
{
    protected override void OnAssetSuccessfullyLoaded(Material asset) => GetComponent<Image>()!.Material = asset;
}

/// <summary>Puts a template below its object. Those that it has shown before are kept.</summary>
public sealed class TemplateAssetComponent : AssetComponent<Template>
{
    private readonly Dictionary<Template, SceneObject> templateInstanceDictionary = [];
    private SceneObject? instantiatedObject;

    protected override void OnAssetSuccessfullyLoaded(Template asset)
    {
        // Hidden before the lookup, because TryGetValue overwrites the field, with null on a miss,
        // and the former object would stay visible.
        instantiatedObject?.SetActive(false);
        if (templateInstanceDictionary.TryGetValue(asset, out instantiatedObject)) instantiatedObject.SetActive(true);
        else templateInstanceDictionary[asset] = instantiatedObject = asset.Copy(Owner);
    }
}
