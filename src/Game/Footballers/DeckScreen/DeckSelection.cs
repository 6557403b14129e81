using Engine;

namespace Game.Footballers;

/// <summary>Which card is chosen, and with which others it may change places.</summary>
public sealed class DeckSelection(DeckManager deckManager, DeckWindow deckWindow, int deckId)
{
    private IDeckItemHolder? selectedBaseDeckItemHolder;

    public bool IsCardAlreadySelected => selectedBaseDeckItemHolder is not null;

    public IDeckItemHolder? GetSelectedDeckItemHolder() => selectedBaseDeckItemHolder;

    public void SelectDeckItem(IDeckItemHolder holder) => selectedBaseDeckItemHolder = holder;

    public void DeselectDeckItem() => selectedBaseDeckItemHolder = null;

    /// <returns>False, and nothing has changed, when the rules are against it.</returns>
    public bool TryToSwapCards(IDeckItemHolder itemToBeSelected)
    {
        // The first click was for the menu, which has closed since: nobody has chosen the card below it.
        if (EventSystem.Current is { IsDoubleClick: true }) return false;
        if (selectedBaseDeckItemHolder is not { } selected || selected.Index == itemToBeSelected.Index) return false;
        if (!IsSwapValid(selected, itemToBeSelected) || !(selected.IsFromDeck || itemToBeSelected.IsFromDeck)) return false;

        if (selected.IsFromDeck && itemToBeSelected.IsFromDeck) deckManager.SwapFootballer(deckId, selected.Index, itemToBeSelected.Index);
        else if (selected.IsFromDeck) Substitute(selected, itemToBeSelected);
        else Substitute(itemToBeSelected, selected);
        deckWindow.SwapCards(selected, itemToBeSelected);
        DeselectDeckItem();
        return true;
    }

    /// <summary>Keepers change places with keepers only.</summary>
    private static bool IsSwapValid(IDeckItemHolder first, IDeckItemHolder second) => IsGoalKeeper(first) == IsGoalKeeper(second);

    private static bool IsGoalKeeper(IDeckItemHolder holder) => holder.CardView.FootballerData.Footballer is GoalKeeper;

    private void Substitute(IDeckItemHolder fromDeck, IDeckItemHolder fromCollection)
    {
        var id = fromCollection.CardView.FootballerData.Footballer.Id;
        if (IsGoalKeeper(fromCollection)) deckManager.AddGoalKeeper(deckId, id);
        else deckManager.SubstituteFootballer(deckId, id, fromDeck.Index);
    }
}
