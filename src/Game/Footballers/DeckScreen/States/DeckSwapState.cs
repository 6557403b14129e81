/*
 * Marks the possible partners and passes clicked slots to DeckSelection.TryToSwapCards, until a
 * swap succeeds or the window's exit button ends it.
 */
namespace Game.Footballers;

/// <summary>The chosen card waits for the one with which it changes places.</summary>
public sealed class DeckSwapState(
    StateController stateController, EventDispatch<IDeckItemHolder> deckItemHolderEventDispatch, DeckWindow deckWindow, DeckSelection deckSelection) : IState
{
    public void OnEnter()
    {
        deckItemHolderEventDispatch.Subscribe(OnItemHolderClick);
        deckWindow.EnableSwapMode(deckSelection.GetSelectedDeckItemHolder()!);
    }

    public void OnExit()
    {
        deckItemHolderEventDispatch.Unsubscribe(OnItemHolderClick);
        deckWindow.DisableSwapMode();
    }

    private void OnItemHolderClick(IDeckItemHolder holder)
    {
        // The state entered here subscribes during the dispatch but misses this click, as a
        // running delegate call keeps its list.
        if (deckSelection.TryToSwapCards(holder)) stateController.ChangeState<DeckInitialState>();
    }
}
