using System.Numerics;
using Engine;
using Foundation.Ui.Audio;
using Game.Match.Modes;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>A footballer is dragged to a free place, or onto another one who then takes his.</summary>
public sealed class SwapInputHandler : IInputHandler
{
    private readonly PlaceInvitation invitation = new();

    private Node? draggedNode, targetNode;
    private CarriedFootballer? dragged;

    public event Action<SwapEventArgs>? SwapRequest;

    public bool OnBeginDrag()
    {
        (draggedNode, dragged) = (null, null);
        if (IInputHandler.GetClosestNodeWithAvatarToMouse() is not { } found || HandArea.IsUnderPointer) return false;
        (draggedNode, dragged) = (found.Node, new CarriedFootballer(found.Avatar));
        AudioEvents.pickfootballerevent.Trigger(1, 0);
        invitation.Begin(found.Avatar.FootballerData.Footballer, IsLocalHalf);
        return true;
    }

    public bool OnDrag(Vector3? point)
    {
        if (draggedNode is null || dragged?.Avatar.Exists() != true) return false;
        // Over the sale he is for sale, whoever stands near.
        var isOverHand = HandArea.IsUnderPointer || HandArea.IsSaleUnderPointer;
        var target = point is { } there && !isOverHand ? TryGetNodeWithSwappableFootballer(there, draggedNode) : null;
        if (target != targetNode) ResetTargetSwappable();
        targetNode = target;
        invitation.Aim(target);
        if (point is { } touched) dragged.Follow(touched, target ?? (IsOver(draggedNode, touched) ? draggedNode : null), draggedNode);
        dragged.ShowAsCard(isOverHand);
        if (target?.AvatarInNode is not { } other) return false;
        other.ShowAsSwappable(dragged.Avatar);
        return true;
    }

    public bool OnEndDrag()
    {
        invitation.End();
        if (draggedNode is null || dragged is null) return false;
        if (HandArea.IsSaleUnderPointer) dragged.LeaveForSaleAsync(draggedNode).Forget();
        else dragged.ShowAsCard(false);
        if (targetNode is not { } target)
        {
            draggedNode.ResetFootballerPosition();
            return false;
        }
        AudioEvents.placefootballerevent.Trigger(1, 0);
        ResetTargetSwappable();
        targetNode = null;
        SwapRequest?.Invoke(new SwapEventArgs(dragged.Avatar, draggedNode, target));
        return true;
    }

    public void Clear()
    {
        invitation.End();
        ResetTargetSwappable();
        targetNode = null;
        if (dragged?.Avatar.Exists() == true) dragged.ShowAsCard(false);
        draggedNode?.ResetFootballerPosition();
    }

    private static float Reach => GameplayManager.Instance!.GameSettings.MaxSwapDetectionRadius;

    private static bool IsLocalHalf => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState.IsActualLocalPlayer;

    private static bool IsOver(Node node, Vector3 point) => Vector3.Distance(node.Transform.Position, point) <= Reach;

    private static Node? TryGetNodeWithSwappableFootballer(Vector3 point, Node from)
    {
        var nodes = StadiumManager.Instance.Stadium!.NodeController;
        var closest = nodes.GetClosestNodeTo(point, Reach, nodes.GetNodes(IsLocalHalf, [from]));
        return closest is { IsLocked: false } && (closest.AvatarInNode?.FootballerData.SwappableBehaviour.CanSwapWith(from) ?? true) ? closest : null;
    }

    private void ResetTargetSwappable() => targetNode?.AvatarInNode?.ResetShowingAsSwappable();
}
