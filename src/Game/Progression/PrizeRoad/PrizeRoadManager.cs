/*
 * Keeps one state per prize road and brings it up to date from three kinds of server answers. A
 * full answer replaces the state, a claim changes one tier in place, and a new points total
 * changes the points or creates a provisional state. Tier limits and prizes come from the data
 * provider, as the server does not send them. A state marked NeedsRefresh is not served from
 * memory but asked for again.
 */
using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Google.Protobuf.Collections;
using VyPrizeRoad.Proto;

namespace Game.Progression;

/// <summary>The game's one access to prize roads. It keeps what it has heard until the next login.</summary>
public sealed class PrizeRoadManager
{
    private readonly PrizeRoadNetworkManager networkManager;
    private readonly IPrizeRoadDataProvider dataProvider;
    private readonly ServerTimestampConverter serverTimestampConverter;
    private readonly WyxMessageReceiver wyxMessageReceiver;
    private readonly IWyxViewContainer wyxViewContainer;
    /// <summary>
    /// By road id. Emptied with each new session, so a missing entry means that nothing has been
    /// heard since.
    /// </summary>
    private readonly Dictionary<string, PrizeRoadState> prizeRoadStates = [];

    public PrizeRoadManager(
        DravikComm dravikComm, IPrizeRoadDataProvider dataProvider, ServerTimestampConverter serverTimestampConverter,
        WyxMessageReceiver wyxMessageReceiver, IWyxViewContainer wyxViewContainer)
    {
        (this.dataProvider, this.serverTimestampConverter) = (dataProvider, serverTimestampConverter);
        (this.wyxMessageReceiver, this.wyxViewContainer) = (wyxMessageReceiver, wyxViewContainer);
        networkManager = new PrizeRoadNetworkManager(dravikComm);
        // The next session may be another player's, whose roads must not mix with these.
        networkManager.OnCreateSession += ResetState;
    }

    public PrizeRoadState? GetPrizeRoadState(string prizeRoadId) => prizeRoadStates.GetValueOrDefault(prizeRoadId);

    public void ResetState() => prizeRoadStates.Clear();

    /// <returns>After a failure what was known before, which may be nothing.</returns>
    public async Task<(bool Success, PrizeRoadState? State)> SendGetPrizeRoadRequest(string prizeRoadId, bool forceRefresh)
    {
        // A provisional or finished state fails this test through NeedsRefresh and leads to a
        // request even without forceRefresh.
        if (!forceRefresh && GetPrizeRoadState(prizeRoadId) is { NeedsRefresh: false } known) return (true, known);
        var success = ParseGetPrizeRoadResponse(await networkManager.SendGetPrizeRoadRequest(prizeRoadId));
        return (success, GetPrizeRoadState(prizeRoadId));
    }

    /// <summary>Claims the prize of the current tier and shows it. Whether it is won already is for the server to say.</summary>
    public async Task<(bool Success, PrizeRoadState? State)> SendClaimRequest(string prizeRoadId)
    {
        var state = GetPrizeRoadState(prizeRoadId);
        // Without a known road or a current tier there is nothing to claim, and the server is not
        // asked.
        if (state?.GetCurrentTierState() is not { } tier) return (false, state);
        var response = await networkManager.SendClaimPrizeRequest(prizeRoadId, tier.Tier);
        if (response is null)
        {
            // Without an answer it is open whether the claim went through, so wallet and road are
            // both fetched again. Success stays false even if the prize turns out to be claimed.
            wyxMessageReceiver.RequestWalletState();
            return (false, (await SendGetPrizeRoadRequest(prizeRoadId, forceRefresh: true)).State);
        }
        var success = ParseClaimResponse(response, prizeRoadId);
        // Published after the state has been updated, so listeners that look the road up find the
        // tier as the server reported it.
        if (success) GlobalEventDispatcher.Publish(new PrizeRoadEvents.PrizeRoadComplete(prizeRoadId));
        return (success, state);
    }

    /// <summary>Takes in a new total, which comes with other answers, and gives the points won.</summary>
    public uint ReceiveAddPointsMessage(byte[] serverMessage) => ParseAddPointResponse(FromServer.Parser.ParseFrom(serverMessage).AddPointsResponse);

    /// <summary>
    /// False leaves the stored state untouched.
    /// </summary>
    private bool ParseGetPrizeRoadResponse(GetPrizeRoadResponse? response)
    {
        if (response?.Success is not { } success) return false;
        // Tiers must be exactly 1 to n, in any order: 2, 1, 3 passes, while 1, 3 is compared with
        // 1, 2 and fails, as does 1, 1. The count is checked separately because an empty list
        // equals the empty range.
        if (!success.Prizes.Select(prize => (int)prize.Tier).Order().SequenceEqual(Enumerable.Range(1, success.Prizes.Count)) || success.Prizes.Count == 0)
        {
            Log.Error($"The server's prize road \"{success.PrizeRoadId}\" has gaps: tiers {string.Join(", ", success.Prizes.Select(prize => prize.Tier))}.");
            return false;
        }
        ParseGetPrizeRoadSuccess(success);
        return true;
    }

    private void ParseGetPrizeRoadSuccess(GetPrizeRoadResponse.Types.Success success)
    {
        // The tiers are built before anything is stored: if a prize is missing from the tables,
        // the exception leaves the earlier state in place.
        var state = new PrizeRoadState(serverTimestampConverter, ParseTiers(success.PrizeRoadId, success.Prizes))
        {
            PrizeRoadId = success.PrizeRoadId, CurrentPoints = success.Points, StarTimestamp = success.StartTimestamp, AnalyticsId = success.InternalId,
        };
        state.StartCountdown();
        SetPrizeRoadState(state);
    }

    private PrizeRoadTierState[] ParseTiers(string prizeRoadId, RepeatedField<PrizeState> prizeStates) =>
    [
        .. prizeStates.OrderBy(prize => prize.Tier).Select(prize => new PrizeRoadTierState
        {
            Tier = prize.Tier,
            IsClaimed = prize.Claimed,
            MaxPoints = dataProvider.GetMaxPointsForTier(prizeRoadId, prize.Tier),
            PrizeRoadReward = dataProvider.CreateRewardForTier(prizeRoadId, prize.Tier),
        }),
    ];

    private void SetPrizeRoadState(PrizeRoadState state) => prizeRoadStates[state.PrizeRoadId] = state;

    /// <summary>
    /// True only for a success. The reward is opened without waiting for it, so the claim returns
    /// while the player may still be looking.
    /// </summary>
    private bool ParseClaimResponse(ClaimPrizeResponse? response, string prizeRoadId)
    {
        // A refusal, too, tells how things stand.
        UpdatePrizeState(response?.Failure?.UpdatedPrize, prizeRoadId);
        if (response?.Success is null) return false;
        UpdatePrizeState(response.Success.UpdatedPrize, prizeRoadId);
        ParseRewards(response);
        return true;
    }

    private void UpdatePrizeState(PrizeState? prizeState, string prizeRoadId)
    {
        if (prizeState is null || GetPrizeRoadState(prizeRoadId) is not { } state) return;
        // A tier that the known road lacks is ignored, as on a provisional state without tiers.
        if (Array.Find(state.PrizeRoadTiers, tier => tier.Tier == prizeState.Tier) is not { } claimed) return;
        claimed.IsClaimed = prizeState.Claimed;
        // Has to follow the change of IsClaimed, or the current tier would be chosen from the old
        // claims.
        state.SetCurrentTier();
        // Once the last prize of a road that begins anew is claimed, the stored tiers are
        // outdated, and the next request must fetch the new round. For other roads this clears the
        // mark.
        state.NeedsRefresh = state.IsPrizeRoadCompleted() && dataProvider.ShouldResetOnClaim(prizeRoadId);
    }

    private void ParseRewards(ClaimPrizeResponse response)
    {
        if (wyxMessageReceiver.TryReceiveMessage(response.Success.Details, response, out var update)) ClaimedReward.ShowAsync(wyxViewContainer, update).Forget();
    }

    /// <summary>
    /// Gives 0 for an answer without success and changes nothing then.
    /// </summary>
    private uint ParseAddPointResponse(AddPointsResponse? response)
    {
        if (response?.Success is not { } success) return 0;
        // A road not yet loaded gets a provisional state that holds the points but no tiers,
        // marked so that the next request loads the rest.
        var state = GetPrizeRoadState(success.PrizeRoadId)
            ?? new PrizeRoadState(serverTimestampConverter, null) { PrizeRoadId = success.PrizeRoadId, NeedsRefresh = true };
        // The total is smaller when the road has begun anew.
        var added = success.Points - Math.Min(success.Points, state.CurrentPoints);
        // Only now may the old total be overwritten, as the difference needed it. From 100 to 120
        // adds 20; from 100 to 5 adds 5 - 5 = 0, where a plain unsigned subtraction would wrap
        // around.
        state.CurrentPoints = success.Points;
        PrizeRoadPointsTrack.UpdatePoints(success.PrizeRoadId, added);
        SetPrizeRoadState(state);
        // A repeated or smaller total is stored without an event, so listeners hear only of real
        // gains.
        if (added > 0) GlobalEventDispatcher.Publish(new PrizeRoadEvents.PointsAdded(state));
        return added;
    }
}
