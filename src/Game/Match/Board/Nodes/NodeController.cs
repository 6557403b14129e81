using System.Numerics;
using Engine;
using Game.Footballers;

namespace Game.Match.Board;

/// <summary>Knows the nodes of both halves. On the wire a node has the number that it has in its owner's half.</summary>
public sealed class NodeController : Component
{
    private const float SamePlace = 1e-10f;

    [Serialized] private NodeGenerator nodeGenerator = null!;

    private Node[] nodes = [];

    /// <summary>Footballers come, go and change places: their nodes are marked, and their numbers stand at their feet.</summary>
    public bool IsBeingPrepared { get; private set; }

    public void InstantiateNodes(int formationId)
    {
        nodes = nodeGenerator.InstantiateNodes(formationId);
        var index = 0;
        foreach (var node in nodes.OrderBy(node => node.IsOpponent)) node.SetIndex(index++);
    }

    public Node[] GetNodes(bool isLocalNodes) => Array.FindAll(nodes, node => node.IsOpponent != isLocalNodes);

    public Node[] GetNodes(bool isLocalNodes, Node[] excludedNodes) => Array.FindAll(nodes, node => node.IsOpponent != isLocalNodes && !excludedNodes.Contains(node));

    public Node[] GetAllLocalNodes() => GetNodes(true);

    public Node[] GetAllOpponentNodes() => GetNodes(false);

    public Node? IndexToNode(int index) => Array.Find(nodes, node => node.Index == index);

    /// <summary>The other side's number for the same place; -1 stays -1.</summary>
    public int MirrorNodeIndex(int nodeIndex)
    {
        if (nodeIndex == -1) return -1;
        var node = IndexToNode(nodeIndex) ?? throw new ArgumentException($"The pitch has no node {nodeIndex}.", nameof(nodeIndex));
        return node.MirrorNode!.Index;
    }

    public Node? GetNodeAt(Vector3 nodePosition) => Array.Find(nodes, node => Vector3.DistanceSquared(node.Transform.Position, nodePosition) < SamePlace);

    public Node? GetNodeWithFootballerId(int footballerId, bool isOpponent) =>
        Array.Find(nodes, node => node.IsOpponent == isOpponent && node.AvatarInNode?.Footballer.Id == footballerId);

    /// <param name="worldPosition">Distances count in three dimensions.</param>
    /// <param name="maxRadius">Still within reach.</param>
    /// <param name="targetNodes">None: all nodes.</param>
    public Node? GetClosestNodeTo(Vector3 worldPosition, float maxRadius, Node[] targetNodes)
    {
        Node? closest = null;
        foreach (var node in targetNodes.Length > 0 ? targetNodes : nodes)
        {
            var distance = Vector3.Distance(node.Transform.Position, worldPosition);
            if (distance <= maxRadius) (closest, maxRadius) = (node, distance);
        }
        return closest;
    }

    public Node? GetClosestNodeTo(Vector3 worldPosition, Node[] targetNodes) =>
        (targetNodes.Length > 0 ? targetNodes : nodes).MinBy(node => Vector3.Distance(node.Transform.Position, worldPosition));

    /// <param name="isOpponent">Which half.</param>
    /// <param name="excludedNodeTypes">Classes of nodes, such as <see cref="GoalKeeperNode"/>.</param>
    public Node[] GetAllNodesWithFootballers(bool isOpponent, Type[] excludedNodeTypes) =>
        Array.FindAll(nodes, node => node.IsOpponent == isOpponent && !node.IsEmpty() && !excludedNodeTypes.Contains(node.GetType()));

    /// <summary>The player's half first.</summary>
    public Node[] GetAllNodesWithFootballers(Type[] excludedNodeTypes) =>
        [.. GetAllNodesWithFootballers(false, excludedNodeTypes), .. GetAllNodesWithFootballers(true, excludedNodeTypes)];

    /// <summary>The last shot's camera may have hidden some of them.</summary>
    public void ShowFootballers()
    {
        foreach (var node in GetAllNodesWithFootballers([])) node.AvatarInNode!.RendererToggler.EnableRender();
    }

    public Node[] GetAllNodesByType(Type nodeType, bool isOpponent) => Array.FindAll(nodes, node => node.IsOpponent == isOpponent && node.NodeType == nodeType);

    /// <typeparam name="T">A class of nodes, or the interface of a line.</typeparam>
    /// <param name="isOpponent">Which half.</param>
    public T[] GetAllNodesByType<T>(bool isOpponent) where T : class => [.. nodes.Where(node => node.IsOpponent == isOpponent).OfType<T>()];

    public T? GetFirstNodeByType<T>(bool isOpponent) where T : class => Array.Find(nodes, node => node.IsOpponent == isOpponent && node is T) as T;

    /// <summary>Where he has all his powers; null when the formation has no such line.</summary>
    public Node? GetNodeOfOwnLine(Footballer footballer, bool isOpponent) =>
        Array.Find(nodes, node => node.IsOpponent == isOpponent && !FootballerStatUtils.ShouldApplyDebuff(node.NodeType, footballer.GetType()));

    public void SetNodeLocked(int index, bool locked) => IndexToNode(index)?.SetLocked(locked);

    /// <summary>Opens a half or closes it. Keepers' nodes stay as they are.</summary>
    public void UpdateNodes(bool isLocalNodes, bool isActive)
    {
        foreach (var node in GetNodes(isLocalNodes))
        {
            if (node is GoalKeeperNode) continue;
            node.SetLocked(!isActive);
            if (node.IsEmpty()) node.SetVisualActive(isActive);
        }
    }

    /// <summary>Ends the preparation.</summary>
    public void DisableAllNodes()
    {
        UpdateNodes(true, false);
        UpdateNodes(false, false);
        SetPrepared(false);
    }

    /// <summary>Shows or hides the free places of a half.</summary>
    public void ToggleNodesInstantly(bool isLocalNodes, bool active)
    {
        foreach (var node in GetNodes(isLocalNodes))
            if (node.IsEmpty()) node.SetVisualActive(active);
    }

    /// <summary>Begins the preparation of a half.</summary>
    public void ActivateNodes(bool isLocalNodes)
    {
        ToggleNodesInstantly(isLocalNodes, true);
        SetPrepared(true);
    }

    /// <summary>Hides the free places of the opponent's half, whatever its name says.</summary>
    public void DeactivateLocalNodes() => ToggleNodesInstantly(isLocalNodes: false, active: false);

    private void SetPrepared(bool prepared)
    {
        IsBeingPrepared = prepared;
        foreach (var node in nodes) node.MarkHolder(prepared);
    }
}
