using Engine;
using Rules.Footballers;

namespace Game.Footballers;

/// <summary>The look of a footballer's window, by his rarity.</summary>
public sealed class FootballerInfoPopupVisual : DataAsset
{
    [Serialized] public CardRarity Rarity;

    /// <summary>Under the name.</summary>
    [Serialized] public Picture TitleBar = null!;

    /// <summary>Behind the portrait.</summary>
    [Serialized] public Picture Ground = null!;

    /// <summary>A card of the rarity.</summary>
    [Serialized] public Picture Sign = null!;

    /// <summary>The rarity's name on a light panel.</summary>
    [Serialized] public Color TextColor;

    [Serialized] public Color OverlayFXColor;
    [Serialized] public Color ElectricLineFXColor;
    [Serialized] public Color ParticlesFXFromColor;
    [Serialized] public Color ParticlesFXToColor;
}

public sealed class FootballerInfoPopupVisuals : DataAsset
{
    [Serialized] public List<FootballerInfoPopupVisual> Values = [];
}
