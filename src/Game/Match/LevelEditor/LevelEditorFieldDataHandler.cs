using Game.Match.Board;
using Game.Match.Server;

namespace Game.Match.LevelEditor;

/// <summary>Both halves are built here, and both are sent, each as its owner counts the nodes.</summary>
public sealed class LevelEditorFieldDataHandler : FieldDataHandler
{
    public override void PlayerPressedReady()
    {
        OpponentPlayerFieldData = PrepareHalf(isOpponent: true);
        base.PlayerPressedReady();
    }

    protected override int IndexOf(Node node) => node.IsOpponent ? Stadium.NodeController.MirrorNodeIndex(node.Index) : node.Index;
}
