using Engine;
using Rules.Footballers;

namespace Game.Footballers;

/// <summary>The look of a card of one rarity.</summary>
public sealed class FootballerCardVisual : DataAsset
{
    [Serialized] public CardRarity Rarity;
    [Serialized] public Template? CardTemplate;
    [Serialized] public Color TopOverlayColor;
    [Serialized] public Color CornerOverlayColor;
    [Serialized] public Color BottomOverlayColor;
    [Serialized] public Color EnergyBackgroundColor;
    [Serialized] public Color RarityTextColor;
    [Serialized] public Color EffectsColor;
}

public sealed class FootballerCardVisuals : DataAsset
{
    [Serialized] public List<FootballerCardVisual> Values = [];
}

/// <summary>Writes a rarity's name in its colour.</summary>
public sealed class RarityText : Component
{
    private Label text = null!;

    protected override void OnCreated() => text = GetComponent<Label>()!;

    public void SetText(FootballerCardVisual cardVisual)
    {
        text.Text = cardVisual.Rarity.ToString();
        text.Color = cardVisual.RarityTextColor;
    }
}
