/*
 * Tints the window's effects from one FootballerInfoPopupVisual, which FootballerInfoWindow picks
 * by rarity and passes in during its setup.
 */
using Engine;
using Foundation.Ui;

namespace Game.Footballers;

/// <summary>Glow, sparks and lightning in the colours of the rarity.</summary>
public sealed class FootballerInfoFX : Component
{
    [Serialized] private List<Image> overlayImages = [];
    [Serialized] private List<ParticleGraphic> glowParticles = [];
    [Serialized] private List<LightningGraphic> electricLines = [];

    public void SetColors(FootballerInfoPopupVisual infoPopupVisual)
    {
        // Each image keeps its own alpha, so layers of different strength take the new colour
        // without becoming equally opaque.
        foreach (var image in overlayImages) image.Color = infoPopupVisual.OverlayFXColor.WithAlpha(image.Alpha);
        foreach (var particles in glowParticles) particles.SetColors(infoPopupVisual.ParticlesFXFromColor, infoPopupVisual.ParticlesFXToColor);
        foreach (var line in electricLines) line.Color = infoPopupVisual.ElectricLineFXColor;
    }
}
