using Foundation.Core;

namespace Game.Match.Modes;

/// <summary>The score of the match. It lives with the match's scene and so begins at 0.</summary>
public sealed class ScoreManager : SceneSingleton<ScoreManager>
{
    public int LocalScore { get; set; }
    public int OpponentScore { get; set; }

    /// <summary>The player's goals, then the opponent's.</summary>
    public event Action<int, int>? OnScoreUpdated;

    public bool IsLocalWinning => OpponentScore < LocalScore;
    public bool IsOpponentWinning => LocalScore < OpponentScore;

    public void LocalPlayerScored() => OverrideScore(LocalScore + 1, OpponentScore);

    public void OpponentPlayerScored() => OverrideScore(LocalScore, OpponentScore + 1);

    public void OverrideScore(int localScore, int opponentScore)
    {
        (LocalScore, OpponentScore) = (localScore, opponentScore);
        OnScoreUpdated?.Invoke(LocalScore, OpponentScore);
    }
}
