/*
 * Passes a paid match's wallet data to the message receiver and reads from the resulting update
 * how many coins the player is shown.
 */
using Foundation.Economy;
using Zelmora.Dravik.UserProto;

namespace Game.Progression;

/// <summary>Coins, packs and whatever else goes into the wallet.</summary>
public sealed class MatchRewardWYXProcessor(WyxMessageReceiver wyxMessageReceiver) : IMatchRewardProcessor
{
    private const string Coin = "coin";

    public void Process(CollectMatchRewardResponse response, MatchRewardCollectedResult result)
    {
        wyxMessageReceiver.TryReceiveMessage(response.Success.WyxOpaqueData, response, out var update);
        // Only the first coin change counts; without an update, changes or coins among them it is
        // 0.
        result.Coins = update?.Changes?.GetValues().FirstOrDefault(change => change.Product.Name == Coin)?.DeltaValue ?? 0;
    }
}
