/*
 * Shows card progress as a bar, a fill picture and a text.
 */
using Engine;
using Foundation.Config;

namespace Game.Footballers;

/// <summary>The cards that the player has of a footballer, and how many his next level takes.</summary>
public sealed class CardProgressBar : Component
{
    private const int MaxDigitsAbbreviation = 3;

    [Serialized] private Slider slider = null!;
    [Serialized] private Image fill = null!;
    [Serialized] private Label text = null!;
    [Serialized] private Picture collecting = null!, enough = null!;

    public void Show(Footballer footballer) => Show(footballer.CardsForNextLevel, footballer.RequiredCardAmount, footballer.IsAtMaxLevel);

    public void Show(int held, int needed, bool isMaxLevel)
    {
        // Never true at the top level or when nothing is needed, even with cards in hand.
        var isEnough = !isMaxLevel && needed > 0 && held >= needed;
        // 3 held of 4 give 0.75. The check on needed keeps a zero out of the division and leaves
        // the bar empty.
        slider.Value = isMaxLevel ? 1 : needed > 0 ? (float)held / needed : 0;
        fill.Picture = isEnough ? enough : collecting;
        text.Text = isMaxLevel ? LocalizationService.GetLocalizedText("max_level") : $"{Short(held)}/{Short(needed)}";
    }

    private static string Short(int cards) => LocalizationService.ShortenAmount(cards, MaxDigitsAbbreviation);
}
