/*
 * Shows the chosen card on the overlay with the scroll reset and locked, and passes clicked slots
 * to DeckSelection.TryToSwapCards. A successful swap or the overlay's back button leads to
 * DeckInitialState.
 */
namespace Game.Footballers;

/// <summary>A card of the collection waits for the place in the deck that it takes.</summary>
public sealed class DeckEquipState(
    StateController stateController, EventDispatch<IDeckItemHolder> deckItemHolderEventDispatch, DeckWindow deckWindow, DeckSelection deckSelection) : IState
{
    public void OnEnter()
    {
        deckWindow.ResetScroll();
        deckWindow.ActiveScroll(false);
        deckItemHolderEventDispatch.Subscribe(OnItemHolderClick);
        deckWindow.InitializeEquipOverlay(stateController.ChangeState<DeckInitialState>);
        // The choice is still there, because leaving DeckInitialState does not drop it.
        deckWindow.ActiveEquipOverlay(true, deckSelection.GetSelectedDeckItemHolder()!);
    }

    public void OnExit()
    {
        deckItemHolderEventDispatch.Unsubscribe(OnItemHolderClick);
        deckWindow.ActiveScroll(true);
        deckWindow.ActiveEquipOverlay(false);
    }

    private void OnItemHolderClick(IDeckItemHolder holder)
    {
        // After a refused swap the state stays, ready for another slot.
        if (deckSelection.TryToSwapCards(holder)) stateController.ChangeState<DeckInitialState>();
    }
}
