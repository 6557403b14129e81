using Engine;
using Game.Footballers;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>While somebody looks for his place, the free ones light up; those of his own line, and the one in reach, in the colour of the next step.</summary>
internal sealed class PlaceInvitation
{
    private static readonly Color Sun = Color.Parse("#FFC421");

    private readonly Dictionary<Node, (NodeMarker Marker, NodeMarker.States State, Color Color)> lit = [];
    private Node? aim;

    public void Begin(Footballer footballer, bool isLocalHalf)
    {
        End();
        foreach (var node in StadiumManager.Instance.Stadium!.NodeController.GetNodes(isLocalHalf))
            if (node.IsEmpty() && !node.IsLocked) Light(node, FootballerStatUtils.ShouldApplyDebuff(node.NodeType, footballer.GetType()) ? Color.White : Sun);
    }

    /// <summary>He would stand there if he were let go now.</summary>
    public void Aim(Node? node)
    {
        if (node == aim) return;
        if (aim is not null && lit.TryGetValue(aim, out var left)) (left.Marker.State, left.Marker.Color) = aim.IsEmpty() ? (NodeMarker.States.Lit, Color.White) : (left.State, left.Color);
        aim = node;
        if (node is null) return;
        if (!lit.ContainsKey(node)) Light(node, Sun);
        (lit[node].Marker.State, lit[node].Marker.Color) = (NodeMarker.States.Aimed, Sun);
    }

    public void End()
    {
        foreach (var (node, before) in lit)
            if (node.Exists()) (before.Marker.State, before.Marker.Color) = (before.State, before.Color);
        lit.Clear();
        aim = null;
    }

    private void Light(Node node, Color color)
    {
        if (node.Owner.GetComponentInChildren<NodeMarker>(includeInactive: true) is not { } marker) return;
        lit[node] = (marker, marker.State, marker.Color);
        (marker.State, marker.Color) = (NodeMarker.States.Lit, color);
    }
}
