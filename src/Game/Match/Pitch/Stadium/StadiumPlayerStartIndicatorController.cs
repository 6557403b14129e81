/*
 * Shows one of two indicators and fades its material in and then out again.
 * EnableUserStartsIndicator switches the objects first, then starts the fade on the chosen one;
 * the fade out begins only when the fade in completes.
 */
using Engine;

namespace Game.Match.Pitch;

/// <summary>Lights the half of whoever has the first touch, for a moment.</summary>
public sealed class StadiumPlayerStartIndicatorController : Component
{
    private static readonly int BaseColor = ShaderProperty.Id("_BaseColor");

    [Serialized] private MeshRenderer localStartIndicator = null!, opponentStartIndicator = null!;
    [Serialized] private float fadeInDuration, fadeOutDuration;
    [Serialized] private Ease fadeInEase, fadeOutEase;

    public void EnableUserStartsIndicator(bool isOpponent)
    {
        localStartIndicator.Owner.SetActive(!isOpponent);
        opponentStartIndicator.Owner.SetActive(isOpponent);
        var material = GetTargetMaterial(isOpponent);
        // The object stays active afterwards, with an alpha of 0.
        Fade(material, 1, fadeInDuration).SetEase(fadeInEase).OnComplete(() => Fade(material, 0, fadeOutDuration).SetEase(fadeOutEase));
    }

    public Material GetTargetMaterial(bool isOpponent) => (isOpponent ? opponentStartIndicator : localStartIndicator).Material!;

    /// <summary>
    /// Each step reads the colour anew and replaces only its alpha, so red, green and blue stay as
    /// the material has them.
    /// </summary>
    private Tween Fade(Material material, float alpha, float seconds) =>
        Tween.To(() => material.GetColor(BaseColor).A, value => material.Set(BaseColor, material.GetColor(BaseColor).WithAlpha(value)), alpha, seconds).SetTarget(this);
}
