using Engine;
using Foundation.Economy;
using Zelmora.Dravik.UserProto;

namespace Game.Progression;

/// <summary>Takes in what a match has brought.</summary>
public interface IMatchRewardProcessor
{
    /// <param name="response">A successful one.</param>
    /// <param name="result">Gets what the player is shown.</param>
    void Process(CollectMatchRewardResponse response, MatchRewardCollectedResult result);
}

/// <summary>Hands a reward to everybody who has a part in it. One who fails keeps nothing from the others.</summary>
public sealed class MatchRewardProcessor(
    WyxMessageReceiver wyxMessageReceiver, PrizeRoadManager prizeRoadManager, PointsBankManager pointsBankManager, TrophyRoadManager trophyRoadManager)
    : IMatchRewardProcessor
{
    private readonly IMatchRewardProcessor[] rewardProcesses =
    [
        new MatchRewardWYXProcessor(wyxMessageReceiver), new PrizeRoadProcessor(prizeRoadManager),
        new PointsBankProcessor(pointsBankManager), new TrophyRoadProcessor(trophyRoadManager),
    ];

    public void Process(CollectMatchRewardResponse response, MatchRewardCollectedResult result)
    {
        foreach (var process in rewardProcesses)
        {
            try
            {
                process.Process(response, result);
            }
            catch (Exception e)
            {
                Log.Exception(e, process.GetType().Name);
            }
        }
    }
}
