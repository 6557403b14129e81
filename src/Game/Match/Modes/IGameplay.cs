namespace Game.Match.Modes;

public interface IGameplay
{
    int CurrentRoundNumber { get; }
    Task Start(IGameplayData? gameplayData);
    void Exit(ExitReason exitReason);
    void Restart();
    int GetNumberOfRounds();
    bool IsLastRound();
    void PlaceGoalKeeper(bool isOpponent, PlayerRoundState playerRoundState);
    bool IsMatchSupposedToEnd(int localScore, int opponentScore);
    bool IsDecisiveRound(int localScore, int opponentScore);
    bool IsThereAClearWinner(int localScore, int opponentScore);
    MatchResultType GetMatchResultType();
}

public interface IGameplayData;

public enum ExitReason { MatchFinished, Disconnected }

public enum MatchResultType { Win, Lose, Draw }
