using Engine;

namespace Game.Footballers;

/// <summary>A slot whose card opens a menu. The menu is made when it is first wanted.</summary>
public sealed class DropDownDeckItemHolder : BaseDeckItemHolder, IDeckDropDown
{
    [Serialized] private Template dropDownTemplate = null!;

    /// <summary>Lifts the card and its menu before the others.</summary>
    [Serialized] private Canvas canvas = null!;

    private Action<DeckDropDownActions>? onSelect;
    private DeckItemDropDown? deckItemDropDown;

    public DeckItemDropDown DeckItemDropDown => deckItemDropDown ??= CreateDropDown();

    public void Initialize(Action<DeckDropDownActions>? onSelect) => this.onSelect = onSelect;

    public void SetDropDownActive(bool active)
    {
        if (active || deckItemDropDown is not null) DeckItemDropDown.SetDropDownActive(active);
    }

    public void RefreshDropDown()
    {
        if (deckItemDropDown is null) return;
        var canUpgrade = CardView.FootballerData.Footballer.IsUpgradeAvailable();
        deckItemDropDown.SetButtonActiveByAction(DeckDropDownActions.Upgrade, canUpgrade);
        deckItemDropDown.SetButtonActiveByAction(DeckDropDownActions.Info, !canUpgrade);
    }

    protected override void InternalSwap() => RefreshDropDown();

    private DeckItemDropDown CreateDropDown()
    {
        deckItemDropDown = dropDownTemplate.Copy<DeckItemDropDown>(Owner);
        deckItemDropDown.Initialize(action => onSelect?.Invoke(action), canvas);
        deckItemDropDown.SetButtonActiveByAction(DeckDropDownActions.Swap, IsFromDeck);
        deckItemDropDown.SetButtonActiveByAction(DeckDropDownActions.Equip, !IsFromDeck);
        RefreshDropDown();
        return deckItemDropDown;
    }
}
