/*
 * Lets milestone views load a picture or a template by name through the same AssetLoader call,
 * which sets the name on a reloadable component and starts its reload.
 */
using Engine;
using Foundation.Promotions;
using Game.Progression;

namespace Game.App;

/// <summary>Shows a picture.</summary>
[Requires(typeof(SpriteAssetComponent))]
public sealed class SpriteAssetComponentLoader : AssetLoader
{
    public override void LoadAsset(string assetName) => GetComponent<SpriteAssetComponent>()!.Load(assetName);
}

/// <summary>Shows a template, for what moves.</summary>
[Requires(typeof(TemplateAssetComponent))]
public sealed class TemplateAssetComponentLoader : AssetLoader
{
    public override void LoadAsset(string assetName) => GetComponent<TemplateAssetComponent>()!.Load(assetName);
}

file static class AssetComponents
{
    public static void Load(this ReloadableComponent component, string assetName)
    {
        component.Set("AssetName", assetName);
        // The name is set first, for the reload to use. Nobody waits: LoadAsset returns before the
        // asset is shown.
        component.ReloadComponentAsync().Forget();
    }
}
