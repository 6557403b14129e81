using Engine;
using Foundation.Economy;
using Foundation.Net;

namespace Game.Progression;

/// <summary>The game's one access to the trophy road.</summary>
public sealed class TrophyRoadManager
{
    private readonly TrophyRoadDataManager dataManager;
    private readonly TrophyRoadRewardHandler rewardHandler;
    private readonly TrophyRoadAddPointsHandler addPointsHandler;
    private readonly ITrophyRoadScreenOpener screenOpener;

    public TrophyRoadManager(
        DravikComm dravikComm, ITrophyRoadDataProvider dataProvider, WyxMessageReceiver wyxMessageReceiver, IWyxViewContainer wyxViewContainer,
        ITrophyRoadScreenOpener screenOpener)
    {
        this.screenOpener = screenOpener;
        var networkManager = new TrophyRoadNetworkManager(dravikComm);
        dataManager = new TrophyRoadDataManager(dataProvider, new TrophyRoadRequestHandler(networkManager));
        rewardHandler = new TrophyRoadRewardHandler(networkManager, dataManager, wyxMessageReceiver, wyxViewContainer);
        addPointsHandler = new TrophyRoadAddPointsHandler(dataManager);
        networkManager.OnCreateSession += () => dataManager.ShouldRefresh = true;
    }

    /// <summary>The player has reached a stadium that he has not seen on the road yet. False while the road has still to be fetched.</summary>
    public bool HasNewStadium => dataManager.HasNewStadium;

    /// <summary>Null when there is no state; the caller's source is cancelled then, too.</summary>
    public async Task<TrophyRoadData?> GetTrophyRoadStateAsync(CancellationTokenSource cancellationTokenSource)
    {
        var data = await dataManager.GetTrophyRoadData(cancellationTokenSource.Token);
        if (data is null) cancellationTokenSource.Cancel();
        return data;
    }

    /// <summary>Opens the road when the player has reached a stadium that he has not seen there yet.</summary>
    public async Task<bool> TryEnterTrophyRoad()
    {
        if (await GetTrophyRoadStateAsync(new CancellationTokenSource()) is not { NewStadiumMilestone: true }) return false;
        EnterTrophyRoad();
        return true;
    }

    public void EnterTrophyRoad() => screenOpener.EnterTrophyRoad().Forget();

    /// <summary>The unlocking of the latest stadium has been shown.</summary>
    public void MarkStadiumSeen() => dataManager.MarkStadiumSeen();

    public Task<bool> TryCollectReward(uint pointsRequired) => rewardHandler.TryCollectReward(pointsRequired);

    /// <summary>Takes in what a match changed and gives the points won, negative after a loss.</summary>
    public int ReceiveAddPointsMessage(byte[] message) => addPointsHandler.ReceiveAddPointsMessage(message);
}
