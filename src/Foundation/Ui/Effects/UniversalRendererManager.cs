using Engine;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>Finds the cameras' render features by type and switches them. All are off until something asks for one.</summary>
public sealed class UniversalRendererManager : SingletonBehaviour<UniversalRendererManager>
{
    private IReadOnlyList<RenderFeature> rendererFeatures = [];

    /// <summary>The first feature of exactly this type; none when there is none.</summary>
    public T? GetRendererFeature<T>() where T : RenderFeature
    {
        foreach (var feature in rendererFeatures)
            if (feature.GetType() == typeof(T)) return (T)feature;
        return null;
    }

    public void SetRendererFeatureActive<T>(bool active) where T : RenderFeature
    {
        if (GetRendererFeature<T>() is { } feature) feature.IsActive = active;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The pipeline may hold effects of a scene already: those look after themselves.
        rendererFeatures = RenderFeatures.Install();
    }
}
