using Engine;
using Engine.Container;
using Game.Match.Board;
using Game.Match.Server;

namespace Game.Match.LevelEditor;

/// <summary>Both halves are built here, and both are sent, each as its owner counts the nodes.</summary>
public sealed class LevelEditorFieldDataHandler : Component, IFieldDataHandler
{
    [Inject] private GameplayNetworkManager gameplayNetworkManager = null!;

    public Dictionary<int, FieldData> LocalPlayerFieldData { get; private set; } = [];

    public Dictionary<int, FieldData> OpponentPlayerFieldData { get; private set; } = [];

    public Stadium Stadium { get; set; } = null!;

    public Dictionary<int, FieldData> PrepareFieldData(IEnumerable<Node> nodes) =>
        nodes.Select(node => IFieldDataHandler.Describe(node, node.IsOpponent ? Stadium.NodeController.MirrorNodeIndex(node.Index) : node.Index)).ToDictionary(data => data.NodeIndex);

    public void PlayerPressedReady()
    {
        LocalPlayerFieldData = PrepareFieldData(Stadium.NodeController.GetAllNodesWithFootballers(isOpponent: false, []));
        OpponentPlayerFieldData = PrepareFieldData(Stadium.NodeController.GetAllNodesWithFootballers(isOpponent: true, []));
        gameplayNetworkManager.ReadyRequestHandler.SendRequestForRound(LocalPlayerFieldData, OpponentPlayerFieldData);
    }
}
