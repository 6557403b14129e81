using Rules.Tables;

namespace Rules.Economy;

public sealed partial class Account
{
    /// <summary>The trophy road's rewards that are reached and not claimed.</summary>
    public IEnumerable<TrophyRoadMilestone> OpenMilestones => data.TrophyRoad.Where(milestone =>
        milestone.RewardTransaction is not null && milestone.Points <= state.BestTrophies && !state.ClaimedMilestones.Contains(milestone.Points));

    public string PrizeRoadId => data.PrizeRoad[0].PrizeRoadId;

    /// <summary>The prize road's prizes that are reached and not claimed.</summary>
    public IEnumerable<PrizeRoadTier> OpenPrizes =>
        data.PrizeRoad.Where(prize => prize.NeededPoints <= state.PrizeRoadPoints && !state.ClaimedPrizes.Contains(prize.TierId));

    /// <summary>Claims the reward at so many trophies.</summary>
    /// <returns>The transaction that paid it; null when there is nothing to claim.</returns>
    public string? ClaimMilestone(int points)
    {
        if (OpenMilestones.FirstOrDefault(open => open.Points == points) is not { } milestone) return null;
        state.ClaimedMilestones.Add(points);
        Perform(milestone.RewardTransaction!, isServerTriggered: true);
        return milestone.RewardTransaction;
    }

    /// <returns>The transaction that paid it; null when there is nothing to claim.</returns>
    public string? ClaimPrize(int tier)
    {
        if (OpenPrizes.FirstOrDefault(open => open.TierId == tier) is not { } prize) return null;
        state.ClaimedPrizes.Add(tier);
        Perform(prize.RewardTransaction, isServerTriggered: true);
        return prize.RewardTransaction;
    }

    /// <summary>
    /// Call it before the road's state is told: once all prizes are claimed it begins again, with the points that are left over.
    /// Until then its points only grow, as players see them.
    /// </summary>
    /// <returns>It has begun again.</returns>
    public bool RestartPrizeRoad()
    {
        if (!data.IsPrizeRoadEndless || state.ClaimedPrizes.Count < data.PrizeRoad.Count) return false;
        state.ClaimedPrizes.Clear();
        // Never below 0: new content may ask for more points than those prizes did.
        state.PrizeRoadPoints = Math.Max(0, state.PrizeRoadPoints - data.PrizeRoad[^1].NeededPoints);
        return true;
    }
}
