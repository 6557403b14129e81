using Engine;
using Game.Shop;

namespace Desktop;

/// <summary>Opens the shop of its page when the offers are there.</summary>
public sealed class ShopPage : Component
{
    [Serialized] private PromoPage page = null!;
    [Serialized] private ShopManager shop = null!;

    protected override void OnCreated() => page.Loaded += _ => shop.InitializeShop(new ShopRedirectOptions(null)).Forget();
}
