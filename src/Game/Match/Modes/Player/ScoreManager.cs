using Foundation.Core;

namespace Game.Match.Modes;

public sealed class ScoreManager : SceneSingleton<ScoreManager>
{
    public int LocalScore { get; set; } = default!;
    public int OpponentScore { get; set; } = default!;
    public event Action<int, int>? OnScoreUpdated { add { } remove { } }
    public bool IsLocalWinning { get; private set; } = default!;
    public bool IsOpponentWinning { get; private set; } = default!;
    public void LocalPlayerScored() { }
    public void OpponentPlayerScored() { }
    public void OverrideScore(int localScore, int opponentScore) { }
}
