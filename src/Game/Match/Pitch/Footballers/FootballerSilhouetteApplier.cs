/*
 * Fades a footballer's materials by alpha, which also switches the body's detail, and puts
 * opponents on a layer of their own. OnCreated must have collected the renderers before the other
 * methods have anything to work on.
 */
using Engine;

namespace Game.Match.Pitch;

/// <summary>Turns a footballer into a silhouette and back. <see cref="Ui.SilhouetteFeature"/> draws the silhouettes.</summary>
public sealed class FootballerSilhouetteApplier : Component
{
    private const int OpponentLayer = 15;

    private static readonly int colorPropertyId = ShaderProperty.Id("_BaseColor");

    [Serialized] private SceneObject modelRoot = null!;

    private Renderer[] meshRenderers = [];

    public void Initialize(bool isOpponent)
    {
        if (!isOpponent) return;
        foreach (var renderer in meshRenderers) renderer.Owner.Layer = OpponentLayer;
    }

    public void ConvertToSilhouette() => SetAlpha(0);

    public void ConvertToOpaque() => SetAlpha(1);

    /// <summary>
    /// Takes inactive renderers too, so parts that are shown later already have the right layer and
    /// alpha.
    /// </summary>
    protected override void OnCreated() => meshRenderers = [.. modelRoot.GetComponentsInChildren<Renderer>(includeInactive: true)];

    private void SetAlpha(float alpha)
    {
        foreach (var renderer in meshRenderers)
        {
            // Only alpha changes; the colour that the material has at the time is kept.
            foreach (var material in renderer.OwnMaterials) material.Set(colorPropertyId, material.GetColor(colorPropertyId).WithAlpha(alpha));
            // A shadow needs no fingers.
            if (renderer is FootballerBody body) body.Detail = alpha > 0 ? BodyDetail.Pitch : BodyDetail.Plain;
        }
    }
}
