using Engine;

namespace Foundation.Ui;

/// <summary>Loads the picture of an image and lets it go with its object.</summary>
public sealed class SpriteAssetLoader : Component
{
    private AssetHandle<Picture>? handle;

    /// <summary>A newer load on this component wins over an older one that ends later.</summary>
    public async Task LoadSpriteAssetKeyAsync(string assetKey, Image image, CancellationToken cancellationToken)
    {
        var former = handle;
        var load = handle = GameLoop.Current.Assets.Load<Picture>(assetKey);
        if (former is not null) GameLoop.Current.Assets.Release(former);

        await load.Completion;
        if (load != handle) return;
        if (cancellationToken.IsCancellationRequested) Release();
        else if (load.Result is { } picture) image.Picture = picture;
    }

    protected override void OnDestroyed() => Release();

    private void Release()
    {
        if (handle is not null) GameLoop.Current.Assets.Release(handle);
        handle = null;
    }
}
