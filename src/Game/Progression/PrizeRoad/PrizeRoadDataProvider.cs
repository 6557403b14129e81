/*
 * Answers questions about a prize road's tiers from the configuration tables, which are asked anew
 * at each call. Missing rows are treated differently: points fall back to 0 and the reset to
 * false, while a prize must be found. It is reached from the tier's row through its transaction to
 * a product.
 */
using Foundation.Config;
using Foundation.Economy;
using Rules.Tables;

namespace Game.Progression;

/// <summary>Takes tiers and prizes from the tables.</summary>
public sealed class PrizeRoadDataProvider : IPrizeRoadDataProvider
{
    public int GetMaxPointsForTier(string prizeRoadId, uint tierId) =>
        ConfigurationService.Get<PrizeRoadTiers>().Values.FirstOrDefault(tier => tier.PrizeRoadId == prizeRoadId && tier.TierId == tierId)?.NeededPoints ?? 0;

    public IPrizeRoadReward CreateRewardForTier(string prizeRoadId, uint tierId) => new FootballerPrizeRoadReward(GetProductReward(prizeRoadId, tierId));

    public bool ShouldResetOnClaim(string prizeRoadId) =>
        ConfigurationService.Get<PrizeRoadSettings>().GetValueOrDefault(prizeRoadId)?.ResetOnClaim ?? false;

    private static IProductPropertyValue GetProductReward(string prizeRoadId, uint tierId) =>
        GetProductFromTransaction(GetPrizeRoadTier(prizeRoadId, tierId).RewardTransaction);

    /// <summary>
    /// Looks the row up by its full key and, unlike GetMaxPointsForTier, has no fallback for a
    /// missing one.
    /// </summary>
    private static PrizeRoadTier GetPrizeRoadTier(string prizeRoadId, uint tierId) =>
        ConfigurationService.Get<PrizeRoadTiers>()[new PrizeRoadTiers.Key(prizeRoadId, (int)tierId)];

    /// <summary>
    /// Only the transaction's first product becomes the prize. An unknown transaction or an empty
    /// bundle throws, and the exception passes through CreateRewardForTier to the caller.
    /// </summary>
    private static IProductPropertyValue GetProductFromTransaction(string transactionName) =>
        WyxHelper.GetTransaction(transactionName)?.Bundle.ProductPropertyValues.GetValues().FirstOrDefault()
            ?? throw new InvalidOperationException($"Prize road: there is nothing to win in transaction \"{transactionName}\".");
}
