using Foundation.Core;
using VyTrophyRoad.Proto;

namespace Game.Progression;

/// <summary>Takes in the points that a match has won or lost.</summary>
public sealed class TrophyRoadAddPointsHandler(TrophyRoadDataManager dataManager)
{
    /// <summary>Gives the points added, negative after a loss.</summary>
    public int ReceiveAddPointsMessage(byte[] serverMessage)
    {
        if (FromServer.Parser.ParseFrom(serverMessage).AddPointsUpdate is not { } update) return 0;
        if (update.State is { } state) dataManager.UpdateState(state.Points, state.HighestPoints, state.RewardsPointsAvailable);
        GlobalEventDispatcher.Publish(new TrophyRoadEvents.PointsAdded());
        return update.DeltaPoints;
    }
}
