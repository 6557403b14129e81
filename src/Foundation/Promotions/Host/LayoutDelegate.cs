using Engine;

namespace Foundation.Promotions;

/// <summary>Names the kinds of displays, and decides which may be open at once.</summary>
public class LayoutDelegate
{
    private readonly Dictionary<int, string> promotionDisplayTypes = [];

    /// <summary>The first name of a number stays.</summary>
    public void RegisterDisplayType(int id, string name) => promotionDisplayTypes.TryAdd(id, name);

    public virtual void ClearDisplayTypes() => promotionDisplayTypes.Clear();

    public virtual Dictionary<int, string> GetPromotionDisplayTypes() => promotionDisplayTypes;

    public virtual bool CanShowPromotionDisplayForComponent(IPromotionComponent component) =>
        component is not IPromotionComponentAlone || !GetIPromotionComponents().Any(other => other != component && other.IsShowingDisplay);

    /// <summary>Told after a display has closed.</summary>
    public virtual void ComponentClosedDisplay(IPromotionComponent component) { }

    public virtual void ComponentWillShowDisplay(IPromotionComponent component) { }

    /// <summary>Whoever had to wait looks again.</summary>
    public virtual void RefreshPromotionComponents()
    {
        foreach (var component in GetIPromotionComponents()) component.Refresh();
    }

    /// <summary>In windows, too, which stand in no scene.</summary>
    public virtual List<IPromotionComponent> GetIPromotionComponents() => [.. GameLoop.Current.Scenes.FindAll<IPromotionComponent>()];
}
