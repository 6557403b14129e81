using Rules.Expressions;

namespace Rules.Economy;

/// <summary>All that a player owns and has done. Plain data: the server stores it as it is.</summary>
public sealed class AccountState
{
    public BundleDictionary Wallet { get; set; } = [];

    /// <summary>How often each limited transaction was done.</summary>
    public Dictionary<string, int> Claims { get; set; } = [];

    public int Trophies { get; set; }
    public int BestTrophies { get; set; }

    /// <summary>Points of the trophy road's rewards that were claimed.</summary>
    public HashSet<int> ClaimedMilestones { get; set; } = [];

    public int Level { get; set; } = 1;

    /// <summary>Since the level was reached.</summary>
    public int Experience { get; set; }

    /// <summary>On the prize road, since it began.</summary>
    public int PrizeRoadPoints { get; set; }

    public HashSet<int> ClaimedPrizes { get; set; } = [];

    public int BankPoints { get; set; }

    /// <summary>When the points bank was last refilled, or began to lack points.</summary>
    public DateTimeOffset BankRefilledAt { get; set; }

    public int PacksOpened { get; set; }
    public DateOnly LastGift { get; set; }
}
