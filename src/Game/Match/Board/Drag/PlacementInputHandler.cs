/*
 * Runs the gesture that puts a card's footballer on an empty, unlocked node. OnBeginDrag takes the
 * model out, OnDrag lights the free nodes and aims at the one in reach, and OnEndDrag checks node
 * and energy again before it raises PlacementRequest. The invitation is closed over the hand, at
 * release and in Clear, so no node stays lit.
 */
using System.Numerics;
using Foundation.Ui.Audio;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>A card is dragged onto a free place.</summary>
public sealed class PlacementInputHandler : CardInputHandler
{
    private readonly PlaceInvitation invitation = new();

    public event Action<PlacementEventArgs>? PlacementRequest;

    public override bool OnBeginDrag()
    {
        if (AffordableCard is not { DraggableCardView.IsDragging: true } card) return false;
        TakeOut(card);
        return true;
    }

    public override bool OnDrag(Vector3? point)
    {
        if (Model is null || point is not { } there || CardView is not { DraggableCardView.IsDragging: true }) return false;
        var isCard = HandArea.IsUnderPointer;
        // An inactive model marks the first move off the hand, so the nodes are lit once and not
        // on every move. This has to be read before SetVisible below.
        if (isCard) invitation.End();
        else if (!Model.Avatar.Owner.ActiveSelf) invitation.Begin(CardView.FootballerData.Footballer, IsLocalHalf);
        var place = isCard ? null : FreeNode(IInputHandler.GetClosestNodeTo(there));
        invitation.Aim(place);
        Model.Follow(there, place);
        Model.SetVisible(!isCard);
        return true;
    }

    public override bool OnEndDrag()
    {
        if (Model is null) return false;
        invitation.End();
        // Kept apart from the free node, because a taken one is still needed to let its holder
        // refuse.
        var aim = HandArea.IsUnderPointer ? null : IInputHandler.GetClosestNodeToMouse();
        var canPay = CanStillPay(out var cost);
        if (FreeNode(aim) is not { } node || !canPay)
        {
            DestroyModel();
            // Over the hand or beside the nodes aim is null, and the card goes back without a
            // refusal.
            if (aim?.AvatarInNode is { } holder) Refuse(holder);
            return false;
        }
        OnCardPlaced?.Invoke(CardView!);
        AudioEvents.placefootballerevent.Trigger(1, 0);
        PlacementRequest?.Invoke(new PlacementEventArgs(cost, node, CardView!));
        CardView!.DraggableCardView?.Hide();
        LeaveModelOn(node);
        return true;
    }

    public override void Clear()
    {
        invitation.End();
        CardView?.DraggableCardView?.DisableDrag();
        DestroyModel();
    }

    private static void Refuse(FootballerAvatar holder)
    {
        holder.Held.Refuse();
        AudioEvents.cardtapevent.Trigger(1, 0);
    }

    /// <summary>
    /// Null for no node, a locked one or a taken one, so callers need a single check.
    /// </summary>
    private static Node? FreeNode(Node? node) => node is { IsLocked: false } && node.IsEmpty() ? node : null;
}
