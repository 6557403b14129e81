/*
 * Places one layout under a fixed rectangle, gives it an exit button and tells the layout delegate
 * when it opens and closes; displayHolder remembers it from ShowDisplay until RemoveDisplay.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>Puts a layout into a rectangle of the screen.</summary>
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
        component.MakeExitButton(displayHolder);
        PromoManager.LayoutDelegate.ComponentWillShowDisplay(component);
        return true;
    }

    /// <summary>
    /// Nothing is animated here, so forceExit makes no difference. The layout is only detached, not
    /// destroyed, and a second call finds nothing to remove.
    /// </summary>
    public virtual void RemoveDisplay(bool forceExit)
    {
        if (!displayHolder.Exists()) return;
        PromoManager.LayoutDelegate.ComponentClosedDisplay(component);
        displayHolder.SetParent(null, keepWorldPlacement: false);
        displayHolder = null;
    }
}
