/*
 * Turns slot clicks into a choice held by DeckSelection, and opens that slot's menu if it has one.
 * The other states of the screen come back here when they are done.
 */
using Foundation.Ui;
using Foundation.Ui.Audio;

namespace Game.Footballers;

/// <summary>The player looks around: a tap on a card opens its menu, any other touch closes it.</summary>
public sealed class DeckInitialState(EventDispatch<IDeckItemHolder> deckItemHolderEventDispatch, DeckSelection deckSelection) : IState
{
    private readonly TouchBeginInputManager inputManager = new();

    public void OnEnter()
    {
        inputManager.OnTouchBegin += OnTouchBegin;
        if (InputManager.Instance is { } input)
        {
            input.RegisterInput(inputManager);
            input.InputEnabled = true;
        }
        // The choice is dropped on entering and not in OnExit, because the swap, equip and info
        // states read it when they are entered.
        deckSelection.DeselectDeckItem();
        deckItemHolderEventDispatch.Subscribe(OnItemHolderClick);
    }

    public void OnExit()
    {
        deckItemHolderEventDispatch.Unsubscribe(OnItemHolderClick);
        inputManager.OnTouchBegin -= OnTouchBegin;
        InputManager.Instance?.UnregisterInput(inputManager);
    }

    private void OnItemHolderClick(IDeckItemHolder holder)
    {
        AudioEvents.cardtapevent.Trigger(1, 0);
        deckSelection.SelectDeckItem(holder);
        (holder as IDeckDropDown)?.SetDropDownActive(true);
    }

    /// <summary>
    /// Only the menu closes; the choice stays. With nothing chosen, or a slot without a menu,
    /// nothing happens.
    /// </summary>
    private void OnTouchBegin() => (deckSelection.GetSelectedDeckItemHolder() as IDeckDropDown)?.SetDropDownActive(false);
}
