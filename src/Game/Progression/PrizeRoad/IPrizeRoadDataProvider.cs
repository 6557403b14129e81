namespace Game.Progression;

/// <summary>What the server does not tell about a prize road.</summary>
public interface IPrizeRoadDataProvider
{
    /// <summary>Counted from the beginning of the road.</summary>
    int GetMaxPointsForTier(string prizeRoadId, uint tierId);

    IPrizeRoadReward CreateRewardForTier(string prizeRoadId, uint tierId);

    /// <summary>Does the road begin anew once all its prizes are claimed?</summary>
    bool ShouldResetOnClaim(string prizeRoadId);
}

/// <summary>A tier's prize.</summary>
public interface IPrizeRoadReward;
