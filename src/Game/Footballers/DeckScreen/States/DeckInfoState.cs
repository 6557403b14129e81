using Engine;
using Foundation.Economy;
using Foundation.Ui;

namespace Game.Footballers;

/// <summary>The chosen footballer is shown at large, and can be made better.</summary>
public sealed class DeckInfoState(StateController stateController, DeckSelection deckSelection, FootballerUpgradeManager upgradeManager) : IState
{
    private IDeckItemHolder holder = null!;
    private FootballerInfoWindow? footballerInfoWindow;
    private bool isUpgrading;

    public void OnEnter()
    {
        holder = deckSelection.GetSelectedDeckItemHolder()!;
        Wallet.Implementation.OnChanged += OnWalletChanged;
        OpenAsync().Forget();
    }

    public void OnExit() => Wallet.Implementation.OnChanged -= OnWalletChanged;

    private async Task OpenAsync()
    {
        try
        {
            footballerInfoWindow = await GameUIManager.Instance.EnterAsyncWithParameters<FootballerInfoWindow>(window => window.SetupAsync(RefreshWindowData()));
        }
        finally
        {
            // Without the window nobody would lead back.
            if (footballerInfoWindow is null) stateController.ChangeState<DeckInitialState>();
        }
    }

    private FootballerInfoWindowData RefreshWindowData() =>
        FootballerInfoWindowData.Of(holder.CardView.FootballerData, onClose: () => OnClose().Forget(), onUpgrade: () => OnUpgrade().Forget());

    private async Task OnClose()
    {
        if (await GameUIManager.Instance.ExitAsync<FootballerInfoWindow>()) stateController.ChangeState<DeckInitialState>();
    }

    /// <summary>The window may be gone when the answer comes.</summary>
    private async Task OnUpgrade()
    {
        isUpgrading = true;
        var isUpgraded = await upgradeManager.SendUpgradeProductRequest(holder.CardView.FootballerData.Footballer.ProductName);
        isUpgrading = false;
        CurrencyUpdater.Announce();
        if (isUpgraded && footballerInfoWindow.Exists()) footballerInfoWindow.UpdateInfo(RefreshWindowData());
        if (isUpgraded) return;
        ShowInfo();
        await GenericPopupUtils.EnterGenericErrorPopup(addToQueue: false);
    }

    /// <summary>An answer that was given up may still come. A good one in time has a show of its own.</summary>
    private void OnWalletChanged(IWallet wallet, IProductPropertyContainer<IProductPropertyValueChange> changes)
    {
        if (!isUpgrading) ShowInfo();
    }

    private void ShowInfo()
    {
        if (footballerInfoWindow.Exists()) footballerInfoWindow.ShowInfo(RefreshWindowData());
    }
}
