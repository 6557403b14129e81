using Engine;
using Game.Tabs;

namespace Game.Shop;

/// <summary>The shop's tab.</summary>
public sealed class ShopWindow : SlidingWindow
{
    [Serialized] private ZelmoraShopManager shopManager = null!;

    /// <summary>Ends when the shop stands: the tab before it stays in view until then.</summary>
    public Task SetupAsync(ShopRedirectOptions redirectOptions, Action? onShopOpenCallback)
    {
        shopManager.OnShopInitialized += onShopOpenCallback;
        return shopManager.InitializeShop(redirectOptions);
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        shopManager.ExitShop();
        return base.OnUIExit(fromTopOfStack);
    }

    public override bool TryCustomBackButtonBehaviour()
    {
        ZelmoraShopManager.GoHome();
        return true;
    }
}
