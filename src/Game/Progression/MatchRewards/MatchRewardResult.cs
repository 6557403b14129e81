namespace Game.Progression;

public readonly record struct MatchRewardResult(bool IsSuccess, MatchRewardCollectedResult? Result);

public sealed class MatchRewardCollectedResult
{
    public uint PrizeRoadPoints { get; set; } = default!;
    public int Trophies { get; set; } = default!;
    public long Coins { get; set; } = default!;
}
