using System.Numerics;
using Engine;

namespace Game.Match.Board;

/// <summary>Makes the nodes of one line of one half. They stand along its x axis.</summary>
public sealed class NodeRowGenerator : Component
{
    private static readonly Quaternion TowardsPlayer = Rotations.Euler(0, 180, 0);

    [Serialized] private Template nodeTemplate = null!;
    [Serialized] private bool isLocked, isOpponent;

    public List<Node> GenerateNodes(int columnCount, IReadOnlyList<int> distances)
    {
        var nodes = new List<Node>();
        for (var i = 0; i < columnCount; i++)
        {
            var node = nodeTemplate.Copy<Node>(Owner);
            node.Transform.LocalPosition += new Vector3(distances[i], 0, 0);
            // The row itself is not turned: columns are counted alike in both halves.
            if (isOpponent) node.Transform.LocalRotation = TowardsPlayer;
            node.SetLocked(isLocked);
            node.SetIsOpponent(isOpponent);
            nodes.Add(node);
        }
        return nodes;
    }
}
