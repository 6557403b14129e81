using Game.Match.Board;

namespace Game.Match.Playback;

public sealed class RoundEventStatVFXHandler
{
    public void DimStatsForAllFootballers(Node[] excludedNodes) { }
    public void StopDimStatsForAllFootballers(Node[] excludedNodes) { }
}
