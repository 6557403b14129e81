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
        ShowAsync(layoutObject).Forget();
        return true;
    }

    /// <summary>Only its own popup: another one may lie above it.</summary>
    protected override void RemoveDisplay(bool forceExit)
    {
        if (popup.Exists()) GameUIManager.Instance.ExitAsync(popup).Forget();
        popup = null;
    }

    private async Task ShowAsync(SceneObject layout)
    {
        PromoPopup? entered = null;
        try
        {
            entered = await GameUIManager.Instance.EnterAsyncWithParameters<PromoPopup>(opened => opened.SetupAsync(new PromoPopupData(layout, MakeExitButton)), addToQueue: !shouldOverlap);
        }
        finally
        {
            // It has failed, or another offer stands there already.
            if (entered is null) CloseDisplay();
        }
        if (entered is null) return;
        if (!layout.Exists()) GameUIManager.Instance.ExitAsync(entered).Forget();
        else popup = entered;
    }
}
