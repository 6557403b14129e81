using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;
using Game.Footballers;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>A place on the pitch for one footballer.</summary>
public abstract class Node : Component, INode
{
    [Serialized] private NodeMarker nodeVisual = null!;

    private FootballerAvatar? avatarInNode;
    private bool isHolderMarked;
    private Vector3 visualSize;

    public abstract Type NodeType { get; }

    /// <summary>The player's nodes come first, each half from the keeper to the forwards.</summary>
    public int Index { get; private set; }

    public bool IsOpponent { get; private set; }

    /// <summary>Nobody can be put here or taken away.</summary>
    public bool IsLocked { get; private set; }

    /// <summary>The same place, as the other side sees it.</summary>
    public Node? MirrorNode { get; private set; }

    public FootballerAvatar? AvatarInNode => avatarInNode.Exists() ? avatarInNode : null;

    /// <summary>Puts him here, in place of whoever stands here.</summary>
    public virtual void Add(FootballerAvatar footballerAvatar)
    {
        Clear();
        avatarInNode = footballerAvatar;
        footballerAvatar.MovementController.SetOriginalPosition(Transform.Position with { Y = 0 });
        ResetFootballerPosition();
        SetVisualActive(isHolderMarked);
    }

    [MemberNotNullWhen(false, nameof(AvatarInNode))]
    public virtual bool IsEmpty() => AvatarInNode is null;

    public bool HasLocalFootballer() => !IsEmpty() && !IsOpponent;

    public bool HasOpponentFootballer() => !IsEmpty() && IsOpponent;

    /// <summary>The lines whose footballers this one meets first; null for keepers.</summary>
    public abstract Type[]? GetConflictPriority();

    /// <summary>The lines that he passes to first; null for keepers.</summary>
    public abstract Type[]? GetPassPriority();

    public void SetIndex(int index) => Index = index;

    public void SetMirrorNode(Node mirrorNode) => MirrorNode = mirrorNode;

    public void SetLocked(bool locked) => IsLocked = locked;

    public void SetIsOpponent(bool isOpponent) => IsOpponent = isOpponent;

    /// <summary>A free place shows that it is free, a taken one whose it is.</summary>
    public void SetVisualActive(bool setActive)
    {
        Light(null, default);
        nodeVisual.Owner.SetActive(setActive);
    }

    /// <summary>Lets the marker invite somebody.</summary>
    /// <param name="state">Null: it looks as usual again.</param>
    /// <param name="color">White goes with all.</param>
    public void Light(NodeMarker.States? state, Color color) =>
        (nodeVisual.State, nodeVisual.Color) = state is { } shown ? (shown, color)
            : IsEmpty() ? (NodeMarker.States.Free, Color.White)
            : (NodeMarker.States.Held, NodeMarker.ColorOf(IsOpponent));

    /// <summary>Whoever stands here is gone.</summary>
    public void Clear()
    {
        AvatarInNode?.Owner.Destroy();
        avatarInNode = null;
        SetVisualActive(!IsLocked);
    }

    /// <summary>Puts the footballer back here, wherever he has been dragged.</summary>
    public void ResetFootballerPosition() => FieldManager.Instance?.ResetPuppetPosition(this);

    /// <summary>Somebody lands here.</summary>
    internal void Ripple()
    {
        var place = nodeVisual.Transform;
        place.LocalScale = visualSize * 1.35f;
        place.ScaleTo(visualSize, 0.3f).SetEase(Ease.OutCubic);
    }

    /// <summary>While the pitch is being prepared, footballers have a rim in the colour of their side under them.</summary>
    internal void MarkHolder(bool marked)
    {
        isHolderMarked = marked;
        if (!IsEmpty()) SetVisualActive(marked);
    }

    protected override void OnCreated()
    {
        visualSize = nodeVisual.Transform.LocalScale;
        nodeVisual.Owner.SetActive(false);
    }
}

public sealed class GoalKeeperNode : Node, IGoalKeeperNode
{
    public override Type NodeType => typeof(IGoalKeeperNode);

    public override Type[]? GetConflictPriority() => null;

    public override Type[]? GetPassPriority() => null;
}

public sealed class DefendNode : Node, IDefendNode
{
    public override Type NodeType => typeof(IDefendNode);

    public override Type[] GetConflictPriority() => [typeof(IForwardNode), typeof(IMidfieldNode), typeof(IDefendNode), typeof(IGoalKeeperNode)];

    public override Type[] GetPassPriority() => [typeof(IMidfieldNode), typeof(IForwardNode)];
}

public sealed class MidfieldNode : Node, IMidfieldNode
{
    public override Type NodeType => typeof(IMidfieldNode);

    public override Type[] GetConflictPriority() => [typeof(IMidfieldNode), typeof(IDefendNode), typeof(IGoalKeeperNode)];

    public override Type[] GetPassPriority() => [typeof(IForwardNode)];
}

public sealed class ForwardNode : Node, IForwardNode
{
    public override Type NodeType => typeof(IForwardNode);

    public override Type[] GetConflictPriority() => [typeof(IDefendNode), typeof(IGoalKeeperNode)];

    public override Type[] GetPassPriority() => [];
}
