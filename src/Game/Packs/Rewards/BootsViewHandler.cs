/*
 * Claims messages of the prize road's type, hands their bytes to the prize road manager, and opens
 * the reward window on a card made from the points that the manager returns.
 */
using Engine.Container;
using Foundation.Economy;
using Game.Progression;
using Google.Protobuf.WellKnownTypes;

namespace Game.Packs;

/// <summary>Shows points of the prize road that came with a reward.</summary>
public sealed class BootsViewHandler : IWyxContextDataViewHandler
{
    private const string PrizeRoadMessage = "vy_prize_road.proto.FromServer";

    [Inject] private readonly PrizeRoadManager prizeRoadManager = null!;

    public bool CanOpen(IReadOnlyList<string> messagesTypes) => messagesTypes.Contains(PrizeRoadMessage);

    public Task Open(Any message)
    {
        var points = prizeRoadManager.ReceiveAddPointsMessage(message.Value.ToByteArray());
        return RewardWindow.OpenAsync(GachaRewardCardDataProvider.GetRewardCardForBoots((int)points));
    }
}
