/*
 * Shows a footballer's reward: the amount won, whether he is new, and, where the scene has them,
 * his progress and a header in his rarity's colour.
 */
using System.Globalization;
using Engine;
using Foundation.Config;

namespace Game.Packs;

/// <summary>A footballer's cards: his card, how many there are of it, and what they bring him.</summary>
public sealed class GachaFootballerCardView : GachaCardRewardView
{
    [Serialized] private SceneObject isNewFlag = null!;
    [Serialized] private Label amountText = null!;
    /// <summary>
    /// This and the header are optional: a view without them skips that step.
    /// </summary>
    [Serialized] private FootballerProgressBar? footballerProgressBar;
    [Serialized] private FootballerGachaRewardHeader? footballerGachaRewardHeader;

    /// <summary>Where his card belongs.</summary>
    [Serialized] public SceneObject FootballerCardContainer { get; private set; } = null!;

    public override void SetViewData(IGachaCardData cardData)
    {
        // Other kinds of reward leave the view as it was.
        if (cardData is not FootballerGachaCardData card) return;
        isNewFlag.SetActive(card.IsNew);
        // An amount of 3 reads "x3".
        amountText.Text = string.Create(CultureInfo.InvariantCulture, $"x{card.Amount}");
        footballerProgressBar?.SetProgress(card.Level, card.CardAmount, card.RequiredCardAmount);
        footballerGachaRewardHeader?.Setup(LocalizationService.GetLocalizedText(card.Type), card.RarityTextColor);
    }
}
