using Engine;
using Foundation.Promotions;
using Foundation.Ui;

namespace Game.Shop;

/// <summary>Shows an offer in a popup of its own.</summary>
public sealed class SoccerSingleDisplayComponent : SingleDisplayComponent
{
    /// <summary>It does not wait until other popups have gone.</summary>
    [Serialized] private bool shouldOverlap;

    private PromoPopup? popup;

    protected override bool ShowDisplay(SceneObject layoutObject, string offerId)
    {
        PromoManager.LayoutDelegate.ComponentWillShowDisplay(this);
        ShowAsync(layoutObject).Forget();
        return true;
    }

    /// <summary>Only its own popup: another one may lie above it.</summary>
    protected override void RemoveDisplay(bool forceExit)
    {
        if (popup.Exists()) GameUIManager.Instance.ExitAsync(popup).Forget();
        popup = null;
        PromoManager.LayoutDelegate.ComponentClosedDisplay(this);
    }

    private async Task ShowAsync(SceneObject layout)
    {
        PromoPopup? entered = null;
        try
        {
            entered = await GameUIManager.Instance.EnterAsyncWithParameters<PromoPopup>(SetUpAsync, addToQueue: !shouldOverlap);
        }
        finally
        {
            // It has failed, or another offer stands there already. By now this place may show the next one.
            if (entered is null && CurrentDisplayObject == layout) CloseDisplay();
        }
        if (entered is null) return;
        if (!layout.Exists()) GameUIManager.Instance.ExitAsync(entered).Forget();
        else popup = entered;

        Task SetUpAsync(PromoPopup opened)
        {
            // The offer may have ended while it waited for its turn.
            if (!layout.Exists()) return Task.CompletedTask;
            opened.Leaving += () =>
            {
                if (CurrentDisplayObject == layout) CloseDisplay();
            };
            return opened.SetupAsync(new PromoPopupData(layout, MakeExitButton));
        }
    }
}
