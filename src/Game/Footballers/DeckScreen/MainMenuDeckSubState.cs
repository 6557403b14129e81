using Engine;
using Engine.Container;
using Foundation.Core;
using Foundation.Ui;
using Game.Tabs;
using Rules.Footballers;

namespace Game.Footballers;

/// <summary>The deck's tab. Changes count at once; they are saved when the player leaves it, or the game.</summary>
/// <param name="mainMenuStatesManager">None in the level editor.</param>
public sealed class MainMenuDeckSubState(
    MainMenuStatesManager? mainMenuStatesManager, DeckManager deckManager, FootballerUnlockManager footballerUnlockManager, FootballerUpgradeManager upgradeManager)
    : ZoState(mainMenuStatesManager!)
{
    [Inject] private readonly HorizontalSwipeInputManager? swipeInputManager;

    private readonly StateController stateController = new();
    private DeckSubStateEnterUIDelegate enterUIDelegate = new();
    private int deckId;
    private int enterAnimationHash = -1;

    /// <summary>As the server knows it; null when it could not be had.</summary>
    private Deck? initialDeck;

    public void Initialize(int deckId, int enterAnimationHash, DeckSubStateEnterUIDelegate enterUIDelegate) =>
        (this.deckId, this.enterAnimationHash, this.enterUIDelegate) = (deckId, enterAnimationHash, enterUIDelegate);

    public override async Task OnStateEnter()
    {
        mainMenuStatesManager?.HUDWindowsController?.EnterHeaderAndFooterWindowsAsync(GetType(), showFullPanel: false, showCurrencyButtons: true).Forget();
        if (!await TryEnterAsync())
        {
            mainMenuStatesManager?.HUDWindowsController?.GotoMainMenu();
            GenericPopupUtils.EnterGenericErrorPopup().Forget();
            return;
        }
        swipeInputManager?.Register();
        ApplicationEvents.Instance.Paused += OnPause;
        InGameNotificationManager.Instance.DisableNotification(InGameNotificationType.DeckNotification);
    }

    public override async Task OnStateExit()
    {
        swipeInputManager?.Unregister();
        ApplicationEvents.Instance.Paused -= OnPause;
        SaveAsync().Forget();
        InGameNotificationManager.Instance.EnableNotification(InGameNotificationType.DeckNotification);
        // They hold the window and all of its cards.
        stateController.Clear();
        await GameUIManager.Instance.ExitAsync<DeckWindow>();
    }

    /// <summary>A screen that cannot be shown must not stop the menu's tabs.</summary>
    private async Task<bool> TryEnterAsync()
    {
        try
        {
            await footballerUnlockManager.TryUnlockAll();
            if ((await deckManager.GetDeckAsync(deckId)).Deck is not { } deck) return false;
            initialDeck = deck.Clone();
            await EnterAsync(deck);
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(e, "deck screen");
            return false;
        }
    }

    private async Task EnterAsync(Deck deck)
    {
        var dispatcher = new EventDispatch<IDeckItemHolder>();
        DeckSelection? selection = null;
        var data = new DeckWindowData(
            DeckInformation.GetDeckInformation(deck.GetAllCards()), dispatcher, OnAction, stateController.ChangeState<DeckInitialState>)
        {
            EnterAnimationHash = enterAnimationHash,
        };
        var window = await enterUIDelegate.EnterUIAsync(data);

        selection = new DeckSelection(deckManager, window, deckId);
        stateController.AddState(new DeckInitialState(dispatcher, selection));
        stateController.AddState(new DeckSwapState(stateController, dispatcher, window, selection));
        stateController.AddState(new DeckEquipState(stateController, dispatcher, window, selection));
        stateController.AddState(new DeckInfoState(stateController, selection, upgradeManager));
        stateController.ChangeState<DeckInitialState>();

        // A menu that is closing can still be pressed, when its card is chosen no more.
        void OnAction(DeckDropDownActions action)
        {
            if (selection?.IsCardAlreadySelected == true) OnDeckDropDownAction(action);
        }
    }

    private void OnDeckDropDownAction(DeckDropDownActions actions)
    {
        switch (actions)
        {
            case DeckDropDownActions.Swap:
                stateController.ChangeState<DeckSwapState>();
                break;
            case DeckDropDownActions.Equip:
                stateController.ChangeState<DeckEquipState>();
                break;
            case DeckDropDownActions.Info or DeckDropDownActions.Upgrade:
                stateController.ChangeState<DeckInfoState>();
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(actions), actions, "Nothing of the deck screen does this.");
        }
    }

    /// <summary>Whoever closes the game here has left the screen, too.</summary>
    private void OnPause(bool isPaused)
    {
        if (isPaused) SaveAsync().Forget();
    }

    private async Task SaveAsync()
    {
        if (initialDeck is not { } former || (await deckManager.GetDeckAsync(deckId)).Deck is not { } deck) return;
        initialDeck = deck.Clone();
        if (await deckManager.SaveChangesAsync(deckId, former)) return;
        initialDeck = null;
        // A screen that is still open shows a deck that is no more: whatever he changed there would be lost.
        if (IsInCharge) mainMenuStatesManager?.HUDWindowsController?.GotoMainMenu();
        await GenericPopupUtils.EnterGenericErrorPopup(data: GenericPopupDataLoader.Instance.DeckRefusedPopupData);
    }
}
