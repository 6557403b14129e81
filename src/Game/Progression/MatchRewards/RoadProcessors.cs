/*
 * Three processors that each take one part of a paid match's answer to the manager that keeps it.
 * The two road processors skip empty data, so their figure in the result stays 0, and otherwise
 * show what the manager returns. They read the answer's Success without checking, so only a
 * successful answer may come here.
 */
using Zelmora.Dravik.UserProto;

namespace Game.Progression;

public sealed class PrizeRoadProcessor(PrizeRoadManager prizeRoadManager) : IMatchRewardProcessor
{
    public void Process(CollectMatchRewardResponse response, MatchRewardCollectedResult result)
    {
        var data = response.Success.PrizeRoadOpaqueData;
        if (!data.IsEmpty) result.PrizeRoadPoints = prizeRoadManager.ReceiveAddPointsMessage(data.ToByteArray());
    }
}

public sealed class TrophyRoadProcessor(TrophyRoadManager trophyRoadManager) : IMatchRewardProcessor
{
    public void Process(CollectMatchRewardResponse response, MatchRewardCollectedResult result)
    {
        var data = response.Success.TrophyRoadOpaqueData;
        if (!data.IsEmpty) result.Trophies = trophyRoadManager.ReceiveAddPointsMessage(data.ToByteArray());
    }
}

public sealed class PointsBankProcessor(PointsBankManager pointsBankManager) : IMatchRewardProcessor
{
    /// <summary>
    /// Leaves the result alone: the bank's new state goes to its manager only, and without a usable
    /// one the manager keeps what it knew.
    /// </summary>
    public void Process(CollectMatchRewardResponse response, MatchRewardCollectedResult result)
    {
        if (PointsBankNetworkManager.ParseGetPointsBankResponse(response.Success.GetPointsBankResponse) is { } model)
            pointsBankManager.UpdatePointsBankState(model);
    }
}
