/*
 * Runs the gesture in which a dragged card joins a footballer already on the local half.
 * OnBeginDrag looks for the partner once and keeps his node in targetNode, which marks the gesture
 * as running: without it OnDrag, OnEndDrag and Clear do nothing. While the card moves, the model
 * follows the pointer or stands beside the partner. A release raises MergeRequest with the cost; a
 * false answer lets the caller try to place the card instead.
 */
using System.Numerics;
using Foundation.Ui.Audio;

namespace Game.Match.Board;

/// <summary>A card is dragged whose footballer stands on the pitch already: he merges with him, wherever he is let go outside the hand.</summary>
public sealed class MergeInputHandler : CardInputHandler
{
    private static readonly Vector3 BesideTarget = new(0, 0, -0.35f);

    private Node? targetNode;

    public event Action<MergeEventArgs>? MergeRequest;

    public override bool OnBeginDrag()
    {
        if (AffordableCard is not { } card || TryGetNodeWithMergeableFootballer(card.FootballerData.Footballer, IsLocalHalf) is not { } target) return false;
        // A partner alone is not enough: if the card is not being dragged, whatever preview is
        // still open is closed and the gesture declined.
        if (card is not { DraggableCardView.IsDragging: true })
        {
            Clear();
            return false;
        }
        targetNode = target;
        TakeOut(card);
        target.AvatarInNode!.ShowAsMergeable();
        MergeLineController.Instance?.DrawLineBetweenFootballers(target.AvatarInNode, Model!.Avatar);
        return true;
    }

    public override bool OnDrag(Vector3? point)
    {
        if (targetNode is null || Model is null || point is not { } there) return false;
        // Near means that the node found closest to the pointer is the target itself; only then
        // does the model leave the pointer and stand 0.35 off him along Z.
        var isNear = IInputHandler.GetClosestNodeTo(there) == targetNode;
        Model.Avatar.StatsViewHandler.SetActiveStats(false);
        Model.MoveTo(isNear ? targetNode.Transform.Position + BesideTarget : there + CarriedFootballer.BeforePointer, isNear);
        Model.SetVisible(!HandArea.IsUnderPointer);
        return true;
    }

    public override bool OnEndDrag()
    {
        // The local target outlives EndPreview, which empties the field before the request and
        // LeaveModelTo need the node.
        if (targetNode is not { } target || Model is null) return false;
        var (isDroppedOnHand, canPay) = (HandArea.IsUnderPointer, CanStillPay(out var cost));
        EndPreview();
        if (isDroppedOnHand || !canPay)
        {
            DestroyModel();
            return false;
        }
        AudioEvents.mergeevent.Trigger(1, 0);
        OnCardPlaced?.Invoke(CardView!);
        MergeRequest?.Invoke(new MergeEventArgs(cost, target, CardView!));
        CardView!.DraggableCardView?.Hide();
        LeaveModelTo(target);
        return true;
    }

    public override void Clear()
    {
        if (targetNode is null || Model is null) return;
        EndPreview();
        DestroyModel();
    }

    /// <summary>The first one on that half who takes a star from such a card.</summary>
    public Node? TryGetNodeWithMergeableFootballer(Footballer footballer, bool isActualLocalPlayer) =>
        Array.Find(StadiumManager.Instance.Stadium!.NodeController.GetNodes(isActualLocalPlayer),
            node => node.AvatarInNode is { } avatar && avatar.FootballerData.MergeableBehaviour.CanMergeWith(footballer));

    private void EndPreview()
    {
        MergeLineController.Instance?.RemoveLineBetweenFootballers();
        // He may have left the pitch while the card was dragged.
        targetNode?.AvatarInNode?.ResetShowingAsMergeable();
        // Emptied last, since the reset before it still reads the field.
        targetNode = null;
    }
}
