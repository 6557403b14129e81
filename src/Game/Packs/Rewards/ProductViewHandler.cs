using Foundation.Economy;

namespace Game.Packs;

/// <summary>Shows what has come of one kind of product.</summary>
/// <param name="productType">The kind.</param>
/// <param name="exceptionFilter">Kinds that may come with it. Anything else beside it, and somebody else shows the whole.</param>
public sealed class ProductViewHandler(string productType, params IReadOnlyList<string> exceptionFilter) : IWyxViewHandler
{
    public bool CanOpen(IReadOnlyList<string> types) => types.Contains(productType) && types.Distinct().Except(exceptionFilter).Count() == 1;

    public Task Open(IReadOnlyCollection<IProductPropertyValue> changes)
    {
        var earned = changes.OfType<IProductPropertyValueChange>().Where(change => change.Product.Type == productType);
        var cards = GachaRewardCardDataProvider.GetRewardCardsFromProductsEarned(earned);
        return cards is [var first, ..] ? RewardWindow.OpenAsync(first) : Task.CompletedTask;
    }
}
