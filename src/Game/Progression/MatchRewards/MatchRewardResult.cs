namespace Game.Progression;

/// <param name="Result">Null unless the reward was paid.</param>
public readonly record struct MatchRewardResult(bool IsSuccess, MatchRewardCollectedResult? Result);

/// <summary>What a match has brought.</summary>
public sealed class MatchRewardCollectedResult
{
    public uint PrizeRoadPoints { get; set; }

    /// <summary>Negative after a defeat.</summary>
    public int Trophies { get; set; }

    public long Coins { get; set; }
}
