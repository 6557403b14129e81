using Engine;

namespace Foundation.Ui;

/// <summary>The features of the game's cameras, as "rendering.json" sets them.</summary>
public sealed class RenderFeatures : DataAsset
{
    [Serialized] private BlurFeature.Settings blur = new();
    [Serialized] private BloomFeature.Settings bloom = new();

    /// <summary>Shown over opponents in <see cref="silhouetteLayers"/>.</summary>
    [Serialized] private Material? silhouetteMaterial;

    /// <summary>One bit for each layer.</summary>
    [Serialized] private int silhouetteLayers;

    /// <summary>Adds the features to the running pipeline, all switched off.</summary>
    internal static IReadOnlyList<RenderFeature> Install()
    {
        if (GameLoop.Current.Assets.Load<DataAsset>("rendering").Result is not RenderFeatures setup) return [];
        RenderFeature[] features =
        [
            new BlurFeature { BlurSettings = setup.blur, IsActive = false },
            new BloomFeature { BloomSettings = setup.bloom, IsActive = false },
            new SilhouetteFeature { OverrideMaterial = setup.silhouetteMaterial, LayerMask = setup.silhouetteLayers, IsActive = false },
        ];
        RenderPipeline.Current.Features.AddRange(features);
        return features;
    }
}
