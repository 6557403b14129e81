/*
 * Claims the reward of one milestone, named by its required points. On success the road's state is
 * updated first, then the rewards go to the wallet's receiver, and the first update it yields is
 * shown without waiting for the display to end.
 */
using Engine;
using Foundation.Economy;
using VyTrophyRoad.Proto;

namespace Game.Progression;

/// <summary>Claims a milestone's reward, takes it into the wallet and shows it.</summary>
public sealed class TrophyRoadRewardHandler(
    TrophyRoadNetworkManager networkManager, TrophyRoadDataManager dataManager, WyxMessageReceiver wyxMessageReceiver, IWyxViewContainer wyxViewContainer)
{
    public async Task<bool> TryCollectReward(uint pointsRequired)
    {
        var response = await networkManager.SendClaimRewardsRequest(pointsRequired);
        // Without an answer the claim may or may not have counted, so wallet and road are both
        // asked for anew. An answer other than success refreshes neither.
        if (response is null)
        {
            wyxMessageReceiver.RequestWalletState();
            dataManager.ShouldRefresh = true;
        }
        if (response?.ResultCase != ClaimRewardsResponse.ResultOneofCase.Success) return false;

        if (response.Success.State is { } state) dataManager.UpdateState(state.Points, state.HighestPoints, state.RewardsPointsAvailable);
        if (Receive(response) is [var first, ..]) ClaimedReward.ShowAsync(wyxViewContainer, first).Forget();
        return true;
    }

    /// <summary>
    /// Rewards that the receiver doesn't take are left out, so the list can be empty.
    /// </summary>
    private List<WyxUpdate?> Receive(ClaimRewardsResponse response)
    {
        var updates = new List<WyxUpdate?>();
        foreach (var reward in response.Success.Rewards)
            if (wyxMessageReceiver.TryReceiveMessage(reward.Value, response, out var update)) updates.Add(update);
        return updates;
    }
}
