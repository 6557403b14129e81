using Engine;
using Engine.Container;
using Game.Match.Board;
using Game.Match.Server;

namespace Game.Tutorial;

/// <summary>The steps of the tutorial write the opponent's line-up. Nobody resolves the round: it is written, too.</summary>
public sealed class FTUEFieldDataHandler : Component, IFieldDataHandler
{
    [Inject] private GameplayNetworkManager gameplayNetworkManager = null!;

    public Dictionary<int, FieldData> LocalPlayerFieldData { get; private set; } = [];

    public Dictionary<int, FieldData> OpponentPlayerFieldData { get; } = [];

    public Stadium Stadium { get; set; } = null!;

    public void PlayerPressedReady()
    {
        LocalPlayerFieldData = ((IFieldDataHandler)this).PrepareFieldData(Stadium.NodeController.GetAllNodesWithFootballers(isOpponent: false, []));
        gameplayNetworkManager.ReadyRequestHandler.SendRequestForRound(LocalPlayerFieldData, OpponentPlayerFieldData);
    }
}
