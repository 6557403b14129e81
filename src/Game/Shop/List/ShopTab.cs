using Engine;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>Leads to a section, and shows when it is in view.</summary>
public abstract class ShopTab : Component
{
    private Action? onTabButtonPress;

    public DisplayType DisplayType { get; private set; }

    public string SectionNameTag { get; private set; } = "";

    /// <summary>Nothing scrolls.</summary>
    public abstract void ToggleTabWithoutButtonPress(bool value);

    /// <summary>The section of the other one was in view until now.</summary>
    public virtual void TakeOverFrom(ShopTab former) { }

    /// <param name="parent">What holds all tabs.</param>
    public virtual void SetTabSettings(DisplayType displayType, SceneObject parent, string sectionNameTag, Action onTabButtonPress) =>
        (DisplayType, SectionNameTag, this.onTabButtonPress) = (displayType, sectionNameTag, onTabButtonPress);

    protected virtual void OnTabButtonPress(bool value)
    {
        if (value) onTabButtonPress?.Invoke();
    }
}
