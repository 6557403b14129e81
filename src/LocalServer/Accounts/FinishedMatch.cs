using Rules.Economy;

namespace LocalServer.Accounts;

/// <summary>What a player gets for a match.</summary>
public sealed class FinishedMatch
{
    /// <summary>Names the match; only the player's client knows it.</summary>
    public required string Token { get; init; }

    public required MatchResult Result { get; init; }

    /// <summary>False when the player had gone before the end: he cannot claim what he has not heard of.</summary>
    public bool IsTold { get; init; } = true;

    /// <summary>Null until it was claimed.</summary>
    public MatchReward? Reward { get; set; }

    /// <summary>What the reward changed in the wallet.</summary>
    public WalletChange[] Changes { get; set; } = [];
}
