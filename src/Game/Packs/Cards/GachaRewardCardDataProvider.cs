using Foundation.Config;
using Foundation.Core;
using Foundation.Economy;
using Game.Footballers;
using Rules.Tables;

namespace Game.Packs;

/// <summary>Makes reward cards of what has changed in the wallet.</summary>
public static class GachaRewardCardDataProvider
{
    private const string Boots = "boots", Currency = "currency", BootsBundle = "alwaysOverridenBundle";

    /// <summary>Coins first, then cash, then the rest in its order, with new footballers at the end. What was lost, tokens and packs are left out.</summary>
    /// <param name="productsEarned">What has changed.</param>
    /// <param name="cashCost">Cash that was paid for it and is not shown as won.</param>
    public static List<IGachaCardData> GetRewardCardsFromProductsEarned(IEnumerable<IProductPropertyValueChange> productsEarned, long cashCost = 0) => OrderNewCards(
        productsEarned.Where(change => !change.Product.IsToken() && !change.Product.IsGacha() && change.DeltaValue > 0)
            .OrderBy(change => change.Product.IsCoins() ? 0 : change.Product.IsCash() ? 1 : 2)
            .Select(change => GetRewardCard(change, change.Product.IsCash() ? cashCost : 0)));

    /// <summary>New footballers last; otherwise the order stays.</summary>
    public static List<IGachaCardData> OrderNewCards(IEnumerable<IGachaCardData> cards) => [.. cards.OrderBy(card => card is FootballerGachaCardData { IsNew: true })];

    public static IGachaCardData GetRewardCard(IProductPropertyValueChange change, long cost) =>
        change.Product.IsFootballer() ? CreateFootballerCard(change) : CreateCurrencyCardData(change, cost);

    public static CurrencyGachaCardData CreateCurrencyCardData(IProductPropertyValueChange change, long cost)
    {
        var card = CreateCardData<CurrencyGachaCardData>(change, -cost);
        card.SpriteAssetKey = ConfigurationService.Get<ProductsExtension>()[card.ProductId].AssetKey ?? "";
        return card;
    }

    public static FootballerGachaCardData CreateFootballerCard(IProductPropertyValueChange change)
    {
        var card = CreateCardData<FootballerGachaCardData>(change);
        var footballer = FootballersManager.Instance!.AllFootballers.GetFootballerByProductName(card.ProductId)
            ?? throw new InvalidOperationException($"No footballer belongs to the product \"{card.ProductId}\".");
        card.FootballerData = FootballerInfoFactory.CreateFootballerInfo(footballer.Id);
        card.IsNew = footballer.IsNew(change.DeltaValue);
        card.RarityTextColor = GameplayDeckManager.Instance!.CardFactory.GetCardVisualByRarity(card.Rarity).RarityTextColor;
        return card;
    }

    /// <summary>For cards that were exchanged for coins.</summary>
    public static FootballerGachaCardData GetRewardCardForRefund(IProductPropertyValueChange change, long coinsRefund)
    {
        var card = CreateFootballerCard(change);
        (card.IsNew, card.IsDuplicate, card.CoinsRefund) = (false, true, coinsRefund);
        return card;
    }

    /// <summary>Points of the prize road are shown as boots.</summary>
    public static CurrencyGachaCardData GetRewardCardForBoots(int bootsEarned)
    {
        var card = CreateCardData<CurrencyGachaCardData>(Boots, Currency, bootsEarned);
        card.SpriteAssetKey = ConfigurationService.Get<BundlesExtension>()[BootsBundle].AssetKey;
        return card;
    }

    /// <summary>What all cards have in common.</summary>
    /// <param name="cost">Counted on top of the change.</param>
    public static T CreateCardData<T>(IProductPropertyValueChange change, long cost = 0) where T : IGachaCardData, new() =>
        CreateCardData<T>(change.Product.Name, change.Product.Type ?? "", change.DeltaValue, cost);

    /// <inheritdoc cref="CreateCardData{T}(IProductPropertyValueChange, long)"/>
    public static T CreateCardData<T>(string productName, string productType, long delta, long cost = 0) where T : IGachaCardData, new() =>
        new() { ProductId = productName, ProductType = StringUtils.ConvertToHumanReadableText(productType), Amount = (int)(delta + cost) };
}
