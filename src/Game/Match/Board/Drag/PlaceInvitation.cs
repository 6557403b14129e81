using Engine;
using Game.Footballers;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>While somebody looks for his place, the free ones light up; those of his own line, and the one in reach, in the colour of the next step.</summary>
internal sealed class PlaceInvitation
{
    private static readonly Color Sun = Color.Parse("#FFC421");

    private readonly Dictionary<Node, Color> invited = [];
    private Node? aim;

    public void Begin(Footballer footballer, bool isLocalHalf)
    {
        End();
        foreach (var node in StadiumManager.Instance.Stadium!.NodeController.GetNodes(isLocalHalf))
            if (node.IsEmpty() && !node.IsLocked) invited[node] = FootballerStatUtils.ShouldApplyDebuff(node.NodeType, footballer.GetType()) ? Color.White : Sun;
        foreach (var (node, color) in invited) node.Light(NodeMarker.States.Lit, color);
    }

    /// <summary>He would stand there if he were let go now.</summary>
    public void Aim(Node? node)
    {
        if (node == aim) return;
        if (aim is not null) Leave(aim);
        aim = node;
        node?.Light(NodeMarker.States.Aimed, Sun);
    }

    public void End()
    {
        Aim(null);
        foreach (var node in invited.Keys)
            if (node.Exists()) node.Light(null, default);
        invited.Clear();
    }

    private void Leave(Node node)
    {
        if (!node.Exists()) return;
        if (node.IsEmpty() && invited.TryGetValue(node, out var color)) node.Light(NodeMarker.States.Lit, color);
        else node.Light(null, default);
    }
}
