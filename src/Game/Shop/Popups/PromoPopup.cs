using Engine;
using Foundation.Ui;

namespace Game.Shop;

/// <param name="InstantiateObject">The layout of the offer.</param>
/// <param name="InstantiateExitButtonCallback">Makes the button that closes it, below the layout. Null: it has none.</param>
public sealed record PromoPopupData(SceneObject InstantiateObject, Func<SceneObject, Button?> InstantiateExitButtonCallback);

/// <summary>Holds the layout of one offer.</summary>
public sealed class PromoPopup : UIFoundationComponent
{
    private Button? exitButton;

    /// <summary>It closes, whoever wants it: the opening of a pack takes all popups away.</summary>
    public event Action? Leaving;

    protected override BlurExtent BlurBehind => BlurExtent.Everything;

    public Task SetupAsync(PromoPopupData data)
    {
        var content = data.InstantiateObject;
        content.SetParent(Owner, keepWorldPlacement: false);
        exitButton = data.InstantiateExitButtonCallback(content);
        content.SetActive(true);
        return Task.CompletedTask;
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        Leaving?.Invoke();
        return base.OnUIExit(fromTopOfStack);
    }

    public override bool TryCustomBackButtonBehaviour()
    {
        if (exitButton is { IsActiveAndEnabled: true }) exitButton.Click();
        return true;
    }
}
