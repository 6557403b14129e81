using Engine;

namespace Game.Shop;

/// <summary>For a shop within another screen: it stays invisible until it is complete.</summary>
public sealed class PlaceholderShopManager : ShopManager
{
    [Serialized] private CanvasGroup canvasGroup = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        canvasGroup.Alpha = 0;
        OnShopInitialized += ShowShop;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        OnShopInitialized -= ShowShop;
    }

    private void ShowShop() => canvasGroup.Alpha = 1;
}

/// <summary>A tab that looks the same whatever is in view.</summary>
public sealed class PlaceholderShopTab : ShopTab
{
    public override void ToggleTabWithoutButtonPress(bool value) { }
}
