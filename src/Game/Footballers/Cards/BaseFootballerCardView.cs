using Engine;

namespace Game.Footballers;

/// <summary>A footballer as a card, in the look of his rarity. It keeps nothing of the game: what changed shows after <see cref="RefreshView"/>.</summary>
public abstract class BaseFootballerCardView : Component
{
    public FootballerData FootballerData { get; private set; } = null!;

    public FootballerCardViewData ViewData { get; private set; } = null!;

    /// <summary>The one place where a card gets its content.</summary>
    public void SetViewData(FootballerData footballerData, FootballerCardVisual cardVisual)
    {
        FootballerData = footballerData;
        RefreshView();
    }

    /// <summary>The numbers anew; the footballer stays the same.</summary>
    public void RefreshView()
    {
        ViewData = FootballerData.GetViewData();
        CustomSetViewData();
    }

    /// <summary>Darkened: not to be had, or not to be paid.</summary>
    public void SetDarkOverlayActive(bool active) { }

    /// <summary>The mark of an upgrade that can be had.</summary>
    public void SetUpgradeVisualsActive(bool active) { }

    /// <summary>The mark of a card that may change places.</summary>
    public void SetSwapAnimationActive(bool active) { }

    /// <summary>Writes what only this kind of card shows.</summary>
    protected virtual void CustomSetViewData() { }
}
