/*
 * Adds a menu to a deck slot and raises the slot while it is chosen or its menu is open. The first
 * use of DeckItemDropDown copies the template; from then on the menu reports opening and closing
 * to SetMenuOpen, and choices go to onSelect. Both reasons for standing out meet in Raise.
 */
using Engine;
using Foundation.Config;

namespace Game.Footballers;

/// <summary>A slot whose card opens a menu. The menu is made when it is first wanted.</summary>
public sealed class DropDownDeckItemHolder : BaseDeckItemHolder, IDeckDropDown
{
    [Serialized] private Template dropDownTemplate = null!;
    [Serialized] private Canvas canvas = null!;
    [Serialized] private SceneObject glow = null!;
    [Serialized] private AnimationSequencer rise = null!;

    private Action<DeckDropDownActions>? onSelect;
    private DeckItemDropDown? deckItemDropDown;
    private bool isChosen;

    public DeckItemDropDown DeckItemDropDown => deckItemDropDown ??= CreateDropDown();

    public bool IsMenuOpen { get; private set; }

    public void Initialize(Action<DeckDropDownActions>? onSelect) => this.onSelect = onSelect;

    public void SetDropDownActive(bool active)
    {
        // Closing must not make a menu that was never opened.
        if (active || deckItemDropDown is not null) DeckItemDropDown.SetDropDownActive(active);
    }

    public void RefreshDropDown()
    {
        if (deckItemDropDown is null) return;
        // Upgrade and Info exclude each other, so the menu offers one of them.
        var canUpgrade = CardView.FootballerData.Footballer.IsUpgradeAvailable();
        deckItemDropDown.SetButtonActiveByAction(DeckDropDownActions.Upgrade, canUpgrade);
        deckItemDropDown.SetButtonActiveByAction(DeckDropDownActions.Info, !canUpgrade);
    }

    /// <summary>The card that the player has picked out stands before the others. So does one whose menu is open.</summary>
    public void SetChosen(bool chosen)
    {
        isChosen = chosen;
        Raise();
    }

    protected override void InternalSwap() => RefreshDropDown();

    private void SetMenuOpen(bool open)
    {
        IsMenuOpen = open;
        Raise();
    }

    private void Raise()
    {
        var raised = isChosen || IsMenuOpen;
        // The glow remembers the last state: choosing a card whose menu is already open does not
        // play the rise again.
        if (glow.ActiveSelf == raised) return;
        canvas.SortingOrder = raised ? 1 : 0;
        glow.SetActive(raised);
        if (raised) rise.Play();
        else rise.Rewind();
    }

    private DeckItemDropDown CreateDropDown()
    {
        // The field must be set before RefreshDropDown, which returns at once while it is null.
        deckItemDropDown = dropDownTemplate.Copy<DeckItemDropDown>(Owner);
        Captions.Localize(deckItemDropDown.Owner);
        // The lambda reads onSelect at the moment of choosing, so a listener set later is still
        // told.
        deckItemDropDown.Initialize(action => onSelect?.Invoke(action), SetMenuOpen);
        // Read once, so the slot must have been initialized with its card before the menu is made.
        deckItemDropDown.SetButtonActiveByAction(DeckDropDownActions.Swap, IsFromDeck);
        deckItemDropDown.SetButtonActiveByAction(DeckDropDownActions.Equip, !IsFromDeck);
        RefreshDropDown();
        return deckItemDropDown;
    }
}
