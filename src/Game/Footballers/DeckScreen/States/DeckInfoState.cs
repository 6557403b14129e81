using Engine;
using Foundation.Economy;
using Foundation.Ui;

namespace Game.Footballers;

/// <summary>The chosen footballer is shown at large, and can be made better.</summary>
public sealed class DeckInfoState(StateController stateController, DeckSelection deckSelection, FootballerUpgradeManager upgradeManager) : IState
{
    private IDeckItemHolder holder = null!;
    private FootballerInfoWindow? footballerInfoWindow;

    /// <summary>Whose next level is on order.</summary>
    private FootballerInfoWindow? upgradingWindow;

    public void OnEnter()
    {
        holder = deckSelection.GetSelectedDeckItemHolder()!;
        Wallet.Implementation.OnChanged += OnWalletChanged;
        OpenAsync().Forget();
    }

    /// <summary>The counters of the header lead to the shop while the footballer is still shown.</summary>
    public void OnExit()
    {
        Wallet.Implementation.OnChanged -= OnWalletChanged;
        if (footballerInfoWindow.Exists()) GameUIManager.Instance.ExitAsync(footballerInfoWindow).Forget();
    }

    private async Task OpenAsync()
    {
        FootballerInfoWindow? entered = null;
        try
        {
            entered = await GameUIManager.Instance.EnterAsyncWithParameters<FootballerInfoWindow>(window =>
            {
                // It can be pressed before it has come in.
                footballerInfoWindow = window;
                return window.SetupAsync(RefreshWindowData());
            });
        }
        finally
        {
            // Without the window nobody would lead back.
            if (entered is null) stateController.ChangeState<DeckInitialState>();
        }
    }

    private FootballerInfoWindowData RefreshWindowData() =>
        FootballerInfoWindowData.Of(holder.CardView.FootballerData, onClose: () => OnClose().Forget(), onUpgrade: () => OnUpgrade().Forget());

    private async Task OnClose()
    {
        if (await GameUIManager.Instance.ExitAsync<FootballerInfoWindow>()) stateController.ChangeState<DeckInitialState>();
    }

    /// <summary>When the answer comes, the window may be gone, and another footballer's be open.</summary>
    private async Task OnUpgrade()
    {
        var window = upgradingWindow = footballerInfoWindow;
        var isUpgraded = await upgradeManager.SendUpgradeProductRequest(holder.CardView.FootballerData.Footballer.ProductName);
        if (upgradingWindow == window) upgradingWindow = null;
        CurrencyUpdater.Announce();
        if (isUpgraded)
        {
            if (window.Exists()) window.UpdateInfo(RefreshWindowData());
            return;
        }
        if (window.Exists()) window.ShowInfo(RefreshWindowData());
        await GenericPopupUtils.EnterGenericErrorPopup(addToQueue: false);
    }

    /// <summary>An answer that was given up may still come. A good one in time has a show of its own.</summary>
    private void OnWalletChanged(IWallet wallet, IProductPropertyContainer<IProductPropertyValueChange> changes)
    {
        if (upgradingWindow != footballerInfoWindow && footballerInfoWindow.Exists()) footballerInfoWindow.ShowInfo(RefreshWindowData());
    }
}
