using System.Numerics;
using Engine;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>A footballer is dragged to the sale, which gives energy for him.</summary>
public sealed class SellInputHandler : IInputHandler
{
    private (Node Node, FootballerAvatar Avatar)? dragged;

    public event Action<Node>? SellRequest;

    /// <summary>Is he over the sale, and what would he bring?</summary>
    public static event Action<bool, int>? OnDragged;

    /// <summary>Was he let go over the sale?</summary>
    public static event Action<bool>? OnDragEnded;

    public bool OnBeginDrag()
    {
        dragged = IInputHandler.GetClosestNodeWithAvatarToMouse();
        return dragged is not null;
    }

    public bool OnDrag(Vector3? point)
    {
        if (dragged is not { } pair || !pair.Avatar.Exists() || !pair.Avatar.FootballerData.SellableBehaviour.CanSell()) return false;
        var isOver = HandArea.IsSaleUnderPointer;
        OnDragged?.Invoke(isOver, pair.Avatar.FootballerData.SellableBehaviour.GetRefundValue());
        return isOver;
    }

    public bool OnEndDrag()
    {
        if (dragged is not { } pair) return false;
        var isOver = HandArea.IsSaleUnderPointer;
        var isSold = isOver && pair.Avatar.Exists() && pair.Avatar.FootballerData.SellableBehaviour.CanSell();
        if (isSold) SellRequest?.Invoke(pair.Node);
        dragged = null;
        OnDragEnded?.Invoke(isOver);
        return isSold;
    }

    public void Clear()
    {
        dragged?.Node.ResetFootballerPosition();
        dragged = null;
    }
}
