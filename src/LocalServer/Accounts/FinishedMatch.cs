using Rules.Economy;

namespace LocalServer.Accounts;

/// <summary>What a player gets for a match.</summary>
public sealed class FinishedMatch
{
    /// <summary>Names the match; only the player's client knows it.</summary>
    public required string Token { get; init; }

    public required MatchResult Result { get; init; }

    /// <summary>Null while its player is away.</summary>
    public MatchReward? Reward { get; set; }

    /// <summary>What the reward changed in the wallet.</summary>
    public WalletChange[] Changes { get; set; } = [];
}
