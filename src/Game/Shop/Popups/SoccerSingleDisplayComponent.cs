using System.Numerics;
using Engine;
using Foundation.Promotions;
using Foundation.Ui;

namespace Game.Shop;

/// <summary>Shows an offer in a popup of its own.</summary>
public sealed class SoccerSingleDisplayComponent : SingleDisplayComponent
{
    /// <summary>It does not wait until other popups have gone.</summary>
    [Serialized] private bool shouldOverlap;

    [Serialized] private Template? exitButtonTemplate;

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
            entered = await GameUIManager.Instance.EnterAsyncWithParameters<PromoPopup>(opened => opened.SetupAsync(new PromoPopupData(layout, InstantiateExitButton)), addToQueue: !shouldOverlap);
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

    /// <summary>On the upper right corner.</summary>
    private Button? InstantiateExitButton(SceneObject parent, Vector2 size)
    {
        if (exitButtonTemplate?.Copy(parent) is not { } button) return null;
        button.Transform.LocalPosition = new Vector3(size / 2, 0);
        var found = button.GetComponentInChildren<Button>(includeInactive: true)!;
        found.Clicked += OnExitButtonPress;
        return found;
    }

    private void OnExitButtonPress()
    {
        OnBackButtonPress();
        CloseDisplay();
    }
}
