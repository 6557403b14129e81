using System.Numerics;
using Engine;

namespace Game.Match.Board;

public class NodeController : Component
{
    public void InstantiateNodes(int formationId) { }
    public Node? IndexToNode(int index) => default!;
    public int MirrorNodeIndex(int nodeIndex) => default!;
    public void SetNodeLocked(int index, bool locked) { }
    public Node[] GetNodes(bool isLocalNodes) => default!;
    public Node[] GetNodes(bool isLocalNodes, Node[] excludedNodes) => default!;
    public T? GetFirstNodeByType<T>(bool isOpponent) where T : class => default!;
    public Node? GetNodeWithFootballerId(int footballerId, bool isOpponent) => default!;
    public Node? GetClosestNodeTo(Vector3 worldPosition, float maxRadius, Node[] targetNodes) => default!;
    public Node[] GetAllNodesWithFootballers(bool isOpponent, Type[] excludedNodeTypes) => default!;
    public Node[] GetAllNodesWithFootballers(Type[] excludedNodeTypes) => default!;
    public void DisableAllNodes() { }
    public void UpdateNodes(bool isLocalNodes, bool isActive) { }
    public void ActivateNodes(bool isOpponent) { }
    public void ToggleNodesInstantly(bool isOpponent, bool active) { }
    public void DeactivateLocalNodes() { }
}
