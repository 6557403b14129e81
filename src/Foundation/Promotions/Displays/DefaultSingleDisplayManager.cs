using System.Numerics;
using Engine;

namespace Foundation.Promotions;

/// <summary>Puts a layout into a rectangle of the screen, with a button at its corner that closes it.</summary>
public class DefaultSingleDisplayManager : Component, IPromotionComponentManager
{
    [Serialized] private RectTransform displayPlaceholderTransform = null!;
    [Serialized] private SingleDisplayComponent component = null!;

    private SceneObject? displayHolder;

    public virtual bool ShowDisplay(SceneObject displayHolder)
    {
        if (!PromoManager.LayoutDelegate.CanShowPromotionDisplayForComponent(component)) return false;
        this.displayHolder = displayHolder;
        displayHolder.SetParent(displayPlaceholderTransform.Owner, keepWorldPlacement: false);
        displayHolder.SetActive(true);
        if (GetExitButton() is { } button) PlaceAtCorner(button, displayHolder);
        PromoManager.LayoutDelegate.ComponentWillShowDisplay(component);
        return true;
    }

    public virtual void RemoveDisplay(bool forceExit)
    {
        if (!displayHolder.Exists()) return;
        PromoManager.LayoutDelegate.ComponentClosedDisplay(component);
        displayHolder.SetParent(null, keepWorldPlacement: false);
        displayHolder = null;
    }

    /// <summary>On the upper right corner.</summary>
    internal static void PlaceAtCorner(Button button, SceneObject displayHolder)
    {
        button.Owner.SetParent(displayHolder, keepWorldPlacement: false);
        button.Transform.LocalPosition = new Vector3(((RectTransform)displayHolder.Transform).Size / 2, 0);
        button.Transform.LocalScale = Vector3.One;
    }

    protected virtual Button? GetExitButton() => component.MakeExitButton(OnExitButtonPress);

    protected virtual void OnExitButtonPress()
    {
        component.OnBackButtonPress();
        component.CloseDisplay();
    }
}
