using Engine;
using Foundation.Economy;
using Foundation.Net;
using VyTrophyRoad.Proto;

namespace Game.Progression;

/// <summary>Claims a milestone's reward, takes it into the wallet and shows it.</summary>
public sealed class TrophyRoadRewardHandler(
    TrophyRoadNetworkManager networkManager, TrophyRoadDataManager dataManager,
    IWyxServiceBackend wyxServiceBackend, IWyxViewContainer wyxViewContainer, DravikComm dravikComm)
{
    public async Task<bool> TryCollectReward(uint pointsRequired)
    {
        var response = await networkManager.SendClaimRewardsRequest(pointsRequired);
        if (response?.ResultCase != ClaimRewardsResponse.ResultOneofCase.Success) return false;

        if (response.Success.State is { } state) dataManager.UpdateState(state.Points, state.HighestPoints, state.RewardsPointsAvailable);
        if (TryUpdateWyx(response) is { Count: > 0 } updates) wyxViewContainer.Open(updates[0]).Forget();
        return true;
    }

    private List<WyxUpdate?>? TryUpdateWyx(ClaimRewardsResponse response) => wyxServiceBackend is IWyxServiceRemoteBackend backend
        ? [.. response.Success.Rewards.Select(r => backend.ReceiveMessage(0, r.Value.ToByteArray(), dravikComm.GetContextForMessage(response) as string))]
        : null;
}
