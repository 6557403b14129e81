using System.Globalization;
using Engine;
using Foundation.Config;

namespace Game.Footballers;

/// <summary>A footballer as a card, in the look of his rarity. It keeps nothing of the game: what has changed shows after <see cref="RefreshView"/>.</summary>
public abstract class BaseFootballerCardView : Component
{
    [Serialized] private Image frame = null!, front = null!, icon = null!, position = null!;
    [Serialized] private Label footballerName = null!;
    [Serialized] private Label? footballerType, level;
    [Serialized] private CardProgressBar? progress;
    [Serialized] private SceneObject? upgradeIcon, swapAnimation;

    private Graphic[]? graphics;

    public FootballerData FootballerData { get; private set; } = null!;

    public FootballerCardViewData ViewData { get; private set; } = null!;

    /// <summary>The one place where a card gets its content.</summary>
    public void SetViewData(FootballerData footballerData, FootballerCardVisual cardVisual)
    {
        FootballerData = footballerData;
        (frame.Picture, front.Picture) = (cardVisual.Frame, cardVisual.Front);
        RefreshView();
        (icon.Picture, position.Picture, footballerName.Text) = (ViewData.Icon, ViewData.PositionIcon, ViewData.FootballerName);
        footballerType?.Text = LocalizationService.GetLocalizedText(ViewData.FootballerType);
    }

    /// <summary>The numbers anew; the footballer stays the same.</summary>
    public void RefreshView()
    {
        ViewData = FootballerData.GetViewData();
        level?.Text = Number(ViewData.Level);
        progress?.Show(FootballerData.Footballer);
        CustomSetViewData();
    }

    /// <summary>For what the player does not have, or cannot pay.</summary>
    public void SetDarkOverlayActive(bool active)
    {
        graphics ??= [.. frame.Owner.GetComponentsInChildren<Graphic>(includeInactive: true)];
        foreach (var graphic in graphics) graphic.Greyed = active ? 0.8f : 0;
    }

    /// <summary>The mark of an upgrade that can be had.</summary>
    public void SetUpgradeVisualsActive(bool active) => upgradeIcon?.SetActive(active);

    /// <summary>The mark of a card that may change places.</summary>
    public void SetSwapAnimationActive(bool active) => swapAnimation?.SetActive(active);

    /// <summary>Writes what only this kind of card shows.</summary>
    protected virtual void CustomSetViewData() { }

    /// <summary>12 reads 12, 2.5 reads 2.5.</summary>
    protected static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}
