/*
 * Small sections of the footballer window, each filling one line from the window data and the look
 * of the rarity. FootballerInfoWindow finds them through IFootballerInfoSection and calls
 * Initialize at setup and again whenever ShowInfo runs, so each call must set the whole state
 * anew.
 */
using System.Globalization;
using Engine;
using Foundation.Config;

namespace Game.Footballers;

// One line each.

public sealed class FootballerInfoRaritySection : Component, IFootballerInfoSection
{
    [Serialized] private Image tagImage = null!;
    [Serialized] private Label rarityText = null!;

    public void Initialize(FootballerInfoWindowData windowData, FootballerInfoPopupVisual infoPopupVisual)
    {
        tagImage.Picture = infoPopupVisual.Sign;
        // The rarity word of the tables, such as "epic", serves directly as the localization key.
        rarityText.Text = LocalizationService.GetLocalizedText(windowData.CardViewData.Rarity);
        rarityText.Color = infoPopupVisual.TextColor;
    }
}

public sealed class FootballerInfoTypeSection : Component, IFootballerInfoSection
{
    [Serialized] private Image tagImage = null!;
    [Serialized] private Label footballerTypeText = null!;

    public void Initialize(FootballerInfoWindowData windowData, FootballerInfoPopupVisual infoPopupVisual)
    {
        tagImage.Picture = windowData.CardViewData.PositionIcon;
        footballerTypeText.Text = LocalizationService.GetLocalizedText(windowData.CardViewData.FootballerType);
    }
}

/// <summary>The heading of his powers.</summary>
public sealed class FootballerInfoSkillSection : Component, IFootballerInfoSection
{
    [Serialized] private Image tagImage = null!;

    public void Initialize(FootballerInfoWindowData windowData, FootballerInfoPopupVisual infoPopupVisual) => tagImage.Color = infoPopupVisual.TextColor;
}

/// <summary>Keepers cost none.</summary>
public sealed class FootballerInfoEnergySection : Component, IFootballerInfoSection
{
    [Serialized] private Label energyText = null!;

    public void Initialize(FootballerInfoWindowData windowData, FootballerInfoPopupVisual infoPopupVisual)
    {
        // Set both ways, so a section that was off comes back when the data are not a keeper's.
        // The text is written even while hidden.
        Owner.SetActive(!windowData.IsGoalKeeper);
        energyText.Text = windowData.CardViewData.EnergyCost.ToString(CultureInfo.CurrentCulture);
    }
}

/// <summary>A note that may be for keepers only.</summary>
public sealed class FootballerNotesSection : Component, IFootballerInfoSection
{
    [Serialized] private bool goalkeeperOnly;

    /// <summary>
    /// With goalkeeperOnly off the note shows for everybody; with it on, only for keepers.
    /// </summary>
    public void Initialize(FootballerInfoWindowData windowData, FootballerInfoPopupVisual infoPopupVisual) =>
        Owner.SetActive(!goalkeeperOnly || windowData.IsGoalKeeper);
}
