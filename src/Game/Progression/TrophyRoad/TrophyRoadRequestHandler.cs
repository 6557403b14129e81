using Engine;
using VyTrophyRoad.Proto;

namespace Game.Progression;

/// <summary>Fetches the road's state, one request at a time.</summary>
public sealed class TrophyRoadRequestHandler(TrophyRoadNetworkManager networkManager)
{
    private bool isCallingServer;

    /// <param name="onSuccess">Points, highest points, and the points of the rewards that can be claimed.</param>
    public async Task GetTrophyRoadState(CancellationToken cancellation, Action<uint, uint, List<uint>>? onSuccess)
    {
        while (isCallingServer) await Wait.Until(() => !isCallingServer, cancellation);
        isCallingServer = true;
        GetTrophyRoadResponse? response;
        try
        {
            response = await networkManager.SendGetTrophyRoadRequest(cancellation);
        }
        finally
        {
            isCallingServer = false;
        }
        if (cancellation.IsCancellationRequested || response?.ResultCase != GetTrophyRoadResponse.ResultOneofCase.State) return;
        onSuccess?.Invoke(response.State.Points, response.State.HighestPoints, [.. response.State.RewardsPointsAvailable]);
    }
}
