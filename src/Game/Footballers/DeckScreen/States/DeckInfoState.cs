using Engine;
using Foundation.Economy;
using Foundation.Ui;

namespace Game.Footballers;

/// <summary>The chosen footballer is shown at large, and can be made better.</summary>
public sealed class DeckInfoState(StateController stateController, DeckSelection deckSelection, FootballerUpgradeManager upgradeManager) : IState
{
    public void OnEnter() => OpenAsync(deckSelection.GetSelectedDeckItemHolder()!).Forget();

    public void OnExit() { }

    private async Task OpenAsync(IDeckItemHolder holder)
    {
        try
        {
            await GameUIManager.Instance.EnterAsyncWithParameters<FootballerInfoWindow>(window => window.SetupAsync(GetWindowData(holder, window)));
        }
        catch
        {
            // Without the window nobody would lead back.
            stateController.ChangeState<DeckInitialState>();
            throw;
        }
    }

    private FootballerInfoWindowData GetWindowData(IDeckItemHolder holder, FootballerInfoWindow window) => FootballerInfoWindowData.Of(
        holder.CardView.FootballerData, onClose: () => CloseAsync(window).Forget(), onUpgrade: () => UpgradeAsync(holder, window).Forget());

    private async Task CloseAsync(FootballerInfoWindow window)
    {
        if (await GameUIManager.Instance.ExitAsync(window)) stateController.ChangeState<DeckInitialState>();
    }

    /// <summary>Window and screen may be gone when the answer comes.</summary>
    private async Task UpgradeAsync(IDeckItemHolder holder, FootballerInfoWindow window)
    {
        var isUpgraded = await upgradeManager.SendUpgradeProductRequest(holder.CardView.FootballerData.Footballer.ProductName);
        CurrencyUpdater.Announce();
        if (holder.Transform.Exists()) deckSelection.UpdateCardView(holder);
        if (window.Exists())
        {
            var data = GetWindowData(holder, window);
            if (isUpgraded) window.UpdateInfo(data);
            else window.ShowInfo(data);
        }
        if (!isUpgraded) await GenericPopupUtils.EnterGenericErrorPopup(addToQueue: false);
    }
}
