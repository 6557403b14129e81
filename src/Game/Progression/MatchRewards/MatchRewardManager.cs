using Engine;
using Foundation.Core;
using Foundation.Net;
using Zelmora.Dravik.UserProto;

namespace Game.Progression;

/// <summary>Claims what matches have earned. What the server did not answer stays pending, across restarts, until the menu opens next.</summary>
public sealed class MatchRewardManager(ZelmoraRequestService requestService, IMatchRewardProcessor matchRewardProcessor)
{
    private const double DelayBetweenRetry = 1, DelayBetweenMultipleClaim = 0.2;

    private const int MaxClaimAttempts = 3;

    private readonly PerPlayer<List<TokenInfo>> pending = new(static () => MatchTokenPersistence.Load(UserService.UserData?.UserId));

    public Task<MatchRewardResult> TryToClaimRewardAsync(TokenInfo tokenInfo, CancellationToken cancellation)
    {
        pending.Value.Add(tokenInfo);
        Save();
        return InternalTryToClaimRewardAsync(tokenInfo, cancellation);
    }

    /// <summary>Claims everything that is pending, one after the other.</summary>
    public void AutomaticallyClaim(CancellationToken cancellation) => ClaimAll([.. pending.Value], cancellation).Forget();

    private async Task ClaimAll(TokenInfo[] tokens, CancellationToken cancellation)
    {
        foreach (var tokenInfo in tokens)
        {
            InternalTryToClaimRewardAsync(tokenInfo, cancellation).Forget();
            await Wait.Seconds(DelayBetweenMultipleClaim, cancellation, TimeKind.Unscaled);
        }
    }

    private async Task<MatchRewardResult> InternalTryToClaimRewardAsync(TokenInfo tokenInfo, CancellationToken cancellation)
    {
        var answer = await requestService.RequestAsync<CollectMatchRewardResponse>(
            MatchTokenParser.Convert(tokenInfo), RequestTimeOutUtils.Long, withReplyId: true, cancellation: cancellation);
        // Without an answer the reward may still be had later.
        if (answer is not { ResultType: PendingResultType.Success, Result: { } response }) return default;
        if (response.ResultCase == CollectMatchRewardResponse.ResultOneofCase.Retry && ++tokenInfo.ClaimAttempts < MaxClaimAttempts)
        {
            Save();
            await Wait.Seconds(DelayBetweenRetry, cancellation, TimeKind.Unscaled);
            return await InternalTryToClaimRewardAsync(tokenInfo, cancellation);
        }

        // Should somebody else play by now, the server has refused him what is not his: it stays pending for whoever earned it.
        pending.Value.Remove(tokenInfo);
        Save();
        if (response.ResultCase != CollectMatchRewardResponse.ResultOneofCase.Success) return default;
        var collected = new MatchRewardCollectedResult();
        matchRewardProcessor.Process(response, collected);
        return new MatchRewardResult(true, collected);
    }

    private void Save() => MatchTokenPersistence.Save(UserService.UserData?.UserId, pending.Value);
}
