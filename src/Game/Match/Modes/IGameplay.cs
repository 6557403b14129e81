using Engine;
using Game.Footballers;
using Game.Match.Board;

namespace Game.Match.Modes;

/// <summary>One kind of match: how it begins and ends, and the rules that all kinds share.</summary>
public interface IGameplay
{
    /// <summary>From 1.</summary>
    int CurrentRoundNumber { get; }

    /// <summary>Ends when the match is on the screen. A match that cannot begin fails it, and has to be left.</summary>
    Task Start(IGameplayData? gameplayData);

    /// <summary>Goes on by itself.</summary>
    void Exit(ExitReason exitReason);

    void Restart();

    int GetNumberOfRounds();

    bool IsLastRound() => CurrentRoundNumber == GetNumberOfRounds();

    /// <summary>Puts the goalkeeper of a deck into his goal.</summary>
    void PlaceGoalKeeper(bool isOpponent, PlayerRoundState playerRoundState)
    {
        var node = StadiumManager.Instance.Stadium!.NodeController.GetFirstNodeByType<IGoalKeeperNode>(isOpponent) as Node;
        var goalKeeper = playerRoundState.GetRandomFootballerData(1, [new FilterFootballerByPosition<GoalKeeper>()]).FirstOrDefault();
        if (node is null || goalKeeper is null) Log.Warning($"There is no {(node is null ? "place for a" : "")} goalkeeper in this match.");
        else FieldManager.Instance!.PlaceFootballerToNode(node, goalKeeper);
    }

    /// <summary>With the scores after the current round.</summary>
    bool IsMatchSupposedToEnd(int localScore, int opponentScore) => IsLastRound() || IsThereAClearWinner(localScore, opponentScore);

    /// <summary>With the scores before it: would a goal of the side that leads settle the match?</summary>
    bool IsDecisiveRound(int localScore, int opponentScore) =>
        Math.Abs(localScore - opponentScore) > GetNumberOfRounds() - CurrentRoundNumber - 1;

    /// <summary>The other side can no longer draw level.</summary>
    bool IsThereAClearWinner(int localScore, int opponentScore) =>
        Math.Abs(localScore - opponentScore) > GetNumberOfRounds() - CurrentRoundNumber;

    MatchResultType GetMatchResultType();
}

public interface IGameplayData;

public enum ExitReason { MatchFinished, Disconnected }

public enum MatchResultType { Win, Lose, Draw }
