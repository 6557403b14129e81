using System.Globalization;
using Engine;
using Foundation.Config;
using Game.Footballers;

namespace Game.Packs;

/// <summary>A footballer's level, and how far his cards have brought him towards the next one.</summary>
public sealed class FootballerProgressBar : Component
{
    [Serialized] private Label levelText = null!;
    [Serialized] private CardProgressBar progressBar = null!;

    /// <param name="level">The one that he has.</param>
    /// <param name="currentCards">Held.</param>
    /// <param name="cardsForNextLevel">0 when there is no further level: then the bar is full.</param>
    public void SetProgress(int level, int currentCards, int cardsForNextLevel)
    {
        levelText.Text = string.Create(CultureInfo.CurrentCulture, $"{LocalizationService.GetLocalizedText("level")} {level}");
        progressBar.Show(currentCards, cardsForNextLevel, isMaxLevel: cardsForNextLevel == 0);
    }
}
