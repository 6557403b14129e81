using Game.Footballers;
using Rigward;

namespace Game.Match.Board;

/// <summary>Turns nodes into the positions by which the director of the rounds knows footballers.</summary>
public static class FieldPositionCalculator
{
    private static readonly Dictionary<Type, int> NodeTypeBitOperation = new()
    {
        [typeof(IGoalKeeperNode)] = 0,
        [typeof(IDefendNode)] = 8,
        [typeof(IMidfieldNode)] = 16,
        [typeof(IForwardNode)] = 32,
    };

    /// <summary>As the node's own side sees it: a node and its mirror have the same position.</summary>
    public static FieldPosition GetPuppetPosition(int index)
    {
        var nodes = StadiumManager.Instance.Stadium!.NodeController;
        var node = nodes.IndexToNode(index) ?? throw new ArgumentException($"The pitch has no node {index}.", nameof(index));
        var column = (node.IsOpponent ? node.MirrorNode! : node).Index - nodes.GetAllNodesByType(node.NodeType, isOpponent: false)[0].Index;
        return (FieldPosition)(NodeTypeBitOperation[node.NodeType] | (1 << column));
    }
}
