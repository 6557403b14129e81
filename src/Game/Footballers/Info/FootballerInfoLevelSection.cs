/*
 * Shows the level in all its labels and the card progress beside it. Initialize also decides
 * whether the section is visible.
 */
using System.Globalization;
using Engine;

namespace Game.Footballers;

/// <summary>The level, and the way to the next one.</summary>
public sealed class FootballerInfoLevelSection : Component, IFootballerInfoSection
{
    [Serialized] private List<Label> levelTexts = [];
    [Serialized] private CardProgressBar collection = null!;

    /// <summary>Keepers go without it.</summary>
    [Serialized] private bool goalkeeperHide;

    public void Initialize(FootballerInfoWindowData windowData, FootballerInfoPopupVisual infoPopupVisual)
    {
        Owner.SetActive(!goalkeeperHide || !windowData.IsGoalKeeper);
        UpdateLevel(windowData);
    }

    /// <summary>
    /// Apart from Initialize so that the window can bring in the new level midway through the
    /// upgrade show, without touching visibility.
    /// </summary>
    public void UpdateLevel(FootballerInfoWindowData windowData)
    {
        foreach (var text in levelTexts) text.Text = windowData.Level.ToString(CultureInfo.CurrentCulture);
        collection.Show(windowData.CardsInDeck, windowData.CardsNeeded, windowData.IsMaxLevel);
    }
}
