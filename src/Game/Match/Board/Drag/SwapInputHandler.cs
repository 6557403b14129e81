/*
 * Moves a footballer to another node, free or taken. OnBeginDrag stores his node and a
 * CarriedFootballer, OnDrag keeps targetNode current through Aim, and OnEndDrag raises SwapRequest
 * for that node or puts him back. OnDrag answers true only over a taken target; over a free one it
 * still aims but answers false, so the sale gets the move as well.
 */
using System.Numerics;
using Engine;
using Foundation.Ui.Audio;
using Game.Match.Modes;

namespace Game.Match.Board;

/// <summary>A footballer is dragged to a free place, or onto another one who then takes his.</summary>
public sealed class SwapInputHandler : IInputHandler
{
    private readonly PlaceInvitation invitation = new();

    /// <summary>
    /// The dragged pair stays set after a release until the next OnBeginDrag, while targetNode is
    /// emptied as soon as a swap is requested.
    /// </summary>
    private Node? draggedNode, targetNode;
    private CarriedFootballer? dragged;

    public event Action<SwapEventArgs>? SwapRequest;

    private static float Reach => GameplayManager.Instance!.GameSettings.MaxSwapDetectionRadius;

    private static bool IsLocalHalf => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState.IsActualLocalPlayer;

    public bool OnBeginDrag()
    {
        (draggedNode, dragged) = (null, null);
        if (IInputHandler.GetClosestNodeWithAvatarToMouse() is not { } found) return false;
        (draggedNode, dragged) = (found.Node, new CarriedFootballer(found.Avatar));
        AudioEvents.pickfootballerevent.Trigger(1, 0);
        invitation.Begin(found.Avatar.FootballerData.Footballer, IsLocalHalf);
        return true;
    }

    public bool OnDrag(Vector3? point)
    {
        // The avatar can be destroyed in the middle of a drag, so its existence is checked on each
        // move.
        if (draggedNode is null || dragged?.Avatar.Exists() != true) return false;
        // Over the hand he is for sale, whoever stands near.
        var isOverHand = HandArea.IsUnderPointer || HandArea.IsSaleUnderPointer;
        // Comes before Follow, which reads the targetNode that Aim sets. Over the hand or the
        // sale, or beside the pitch, the aim is dropped.
        Aim(point is { } there && !isOverHand ? TryGetNodeWithSwappableFootballer(there, draggedNode) : null);
        // He is drawn to the target if there is one, else to his own node while the pointer is
        // within Reach of it, else to none.
        if (point is { } touched) dragged.Follow(touched, targetNode ?? (IsOver(draggedNode, touched) ? draggedNode : null), draggedNode);
        dragged.ShowAsCard(isOverHand);
        if (targetNode?.AvatarInNode is not { } other) return false;
        other.ShowAsSwappable(dragged.Avatar);
        return true;
    }

    public bool OnEndDrag()
    {
        // Stands before the checks, so that the lights go out even when nobody was picked up.
        invitation.End();
        if (draggedNode is null || dragged is null) return false;
        if (HandArea.IsSaleUnderPointer) dragged.LeaveForSaleAsync(draggedNode).Forget();
        else dragged.ShowAsCard(false);
        // Without a target he shows the powers of his own node again and returns to it; this also
        // covers a release over the sale.
        if (targetNode is not { } target)
        {
            CarriedFootballer.ShowPowers(dragged.Avatar, draggedNode);
            draggedNode.ResetFootballerPosition();
            return false;
        }
        // Emptied directly, because Aim(null) would show the other footballer's powers for his old
        // node again.
        targetNode = null;
        AudioEvents.placefootballerevent.Trigger(1, 0);
        SwapRequest?.Invoke(new SwapEventArgs(dragged.Avatar, draggedNode, target));
        ShowTruePowersAsync(draggedNode, target).Forget();
        return true;
    }

    public void Clear()
    {
        invitation.End();
        Aim(null);
        if (draggedNode is null || dragged?.Avatar.Exists() != true) return;
        dragged.ShowAsCard(false);
        CarriedFootballer.ShowPowers(dragged.Avatar, draggedNode);
        draggedNode.ResetFootballerPosition();
        (draggedNode, dragged) = (null, null);
    }

    /// <summary>Whoever stands there makes room, and shows what he would be worth on the other's place.</summary>
    private void Aim(Node? target)
    {
        // The lights follow each call, while the footballers' powers below change only with the
        // target.
        invitation.Aim(target);
        if (target == targetNode) return;
        if (targetNode?.AvatarInNode is { } former)
        {
            former.ResetShowingAsSwappable();
            CarriedFootballer.ShowPowers(former, targetNode);
        }
        targetNode = target;
        // draggedNode is set whenever a target is passed, since OnDrag has checked it and Clear
        // passes null.
        if (target?.AvatarInNode is { } other) CarriedFootballer.ShowPowers(other, draggedNode!);
    }

    /// <summary>If the server refuses, both are worth again what they were.</summary>
    private static async Task ShowTruePowersAsync(Node from, Node to)
    {
        // Waits until both nodes are unlocked or the first is gone. Whoever then stands on each
        // node is read afresh, so the powers are right whether the swap took place or not.
        await Wait.Until(() => !from.Exists() || (!from.IsLocked && !to.IsLocked));
        foreach (var node in (Node[])[from, to])
            if (node.Exists() && node.AvatarInNode is { } avatar) CarriedFootballer.ShowPowers(avatar, node);
    }

    private static bool IsOver(Node node, Vector3 point) => Vector3.Distance(node.Transform.Position, point) <= Reach;

    private static Node? TryGetNodeWithSwappableFootballer(Vector3 point, Node from)
    {
        var nodes = StadiumManager.Instance.Stadium!.NodeController;
        var closest = nodes.GetClosestNodeTo(point, Reach, nodes.GetNodes(IsLocalHalf, [from]));
        // A free node has no avatar and counts as swappable through the fallback to true; a locked
        // one never does.
        return closest is { IsLocked: false } && (closest.AvatarInNode?.FootballerData.SwappableBehaviour.CanSwapWith(from) ?? true) ? closest : null;
    }
}
