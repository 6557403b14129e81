using Engine;
using Foundation.Config;
using Rules.Footballers;

namespace Game.Footballers;

/// <summary>The look of a card of one rarity.</summary>
public sealed class FootballerCardVisual : DataAsset
{
    [Serialized] public CardRarity Rarity;

    /// <summary>Behind the portrait.</summary>
    [Serialized] public Picture Frame = null!;

    /// <summary>Before it, under the name.</summary>
    [Serialized] public Picture Front = null!;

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
        text.Text = LocalizationService.GetLocalizedText(cardVisual.Rarity.ToString().ToLowerInvariant());
        text.Color = cardVisual.RarityTextColor;
    }
}
