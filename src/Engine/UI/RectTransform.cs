using System.Numerics;

namespace Engine;

/// <summary>
/// The rectangle of a UI object, hung between two anchors in its parent's rectangle. y points up.
/// Anchors and pivot are parts of a rectangle, (0, 0) its lower left corner and (1, 1) its upper right one.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 anchorMin = new(0.5f);
    private Vector2 anchorMax = new(0.5f);
    private Vector2 pivot = new(0.5f);
    private Vector2 anchoredPosition;
    private Vector2 sizeDelta = new(100);
    private float depth;
    private Vector2 size;
    private bool sizeIsStale = true;
    private bool isQueued;
    private bool groupKnows;
    private Vector2 toldSize = new(float.NaN);

    /// <summary>Raised before layout and drawing of the frame in which the size has changed.</summary>
    public event Action? DimensionsChanged;

    [Serialized]
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set { if (Changes(ref anchorMin, value)) MarkResized(); }
    }

    [Serialized]
    public Vector2 AnchorMax
    {
        get => anchorMax;
        set { if (Changes(ref anchorMax, value)) MarkResized(); }
    }

    /// <summary>The point of the rectangle that lies on the transform's position, and about which it turns and scales.</summary>
    [Serialized]
    public Vector2 Pivot
    {
        get => pivot;
        set { if (Changes(ref pivot, value)) MarkMoved(); }
    }

    /// <summary>How much larger the rectangle is than the space between its anchors; its size when both anchors coincide.</summary>
    [Serialized]
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set { if (Changes(ref sizeDelta, value)) MarkResized(); }
    }

    /// <summary>From the pivot's place between the anchors to the pivot.</summary>
    [Serialized]
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set { if (Changes(ref anchoredPosition, value)) MarkMoved(); }
    }

    public Vector2 Size
    {
        get
        {
            if (sizeIsStale)
            {
                size = ParentSize * (anchorMax - anchorMin) + sizeDelta;
                sizeIsStale = false;
            }
            return size;
        }
    }

    /// <summary>In the object's own units, counted from the pivot.</summary>
    public Rect Rect => new(-pivot.X * Size.X, -pivot.Y * Size.Y, Size.X, Size.Y);

    /// <summary>The lower left corner, counted from the lower anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    /// <summary>The upper right corner, counted from the upper anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * pivot;
        }
    }

    /// <summary>The pivot's place in the parent; setting it moves the rectangle and keeps its anchors.</summary>
    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + anchoredPosition, depth);
        set
        {
            if (depth != value.Z)
            {
                depth = value.Z;
                MarkMoved();
            }
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
        }
    }

    /// <summary>The middle of the rectangle in the world, wherever the pivot is.</summary>
    public Vector3 WorldCenter => ToWorld(new Vector3(Rect.Center, 0));

    private Vector2 ParentSize => Parent is RectTransform parent ? parent.Size : Vector2.Zero;

    private Vector2 AnchorPoint => Parent is RectTransform parent
        ? parent.Rect.Min + parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot)
        : Vector2.Zero;

    /// <summary>Gives the rectangle a size whatever its anchors are.</summary>
    public void SetSize(Vector2 value) => SizeDelta = value - ParentSize * (anchorMax - anchorMin);

    /// <summary>Covers the whole parent, less the given margins.</summary>
    public void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        (AnchorMin, AnchorMax, Pivot) = (Vector2.Zero, Vector2.One, new Vector2(0.5f));
        (OffsetMin, OffsetMax) = (new Vector2(left, bottom), new Vector2(-right, -top));
    }

    /// <summary>Places the rectangle at a distance from one edge of its parent, with a length along that axis. The anchors stay.</summary>
    public void SetInsetAndSize(RectEdge edge, float inset, float length)
    {
        var axis = edge is RectEdge.Left or RectEdge.Right ? 0 : 1;
        var fromEnd = edge is RectEdge.Right or RectEdge.Top;
        SetSize(With(Size, axis, length));
        var parent = Parent is RectTransform above ? above.Rect : default;
        var start = fromEnd ? parent.Max[axis] - inset - length : parent.Min[axis] + inset;
        AnchoredPosition = With(anchoredPosition, axis, start + length * pivot[axis] - AnchorPoint[axis]);
    }

    /// <summary>True when the world point, seen along the z axis, lies on the rectangle.</summary>
    public bool Covers(Vector3 worldPoint)
    {
        var world = WorldMatrix;
        // PERF: nearly all rectangles stand upright, and the pointer asks each of them every frame.
        if (world is { M12: 0, M13: 0, M21: 0, M23: 0 })
            return Rect.Contains(new Vector2((worldPoint.X - world.M41) / world.M11, (worldPoint.Y - world.M42) / world.M22));
        var local = ToLocal(worldPoint);
        return Rect.Contains(new Vector2(local.X, local.Y));
    }

    /// <summary>On the stage, or near enough for shadows and the like to reach it.</summary>
    internal bool IsNearStage
    {
        get
        {
            const float reach = 120;
            var (world, half) = (WorldMatrix, Size / 2);
            var middle = Vector2.Transform(Rect.Center, world);
            var across = MathF.Abs(world.M11) * half.X + MathF.Abs(world.M21) * half.Y;
            var up = MathF.Abs(world.M12) * half.X + MathF.Abs(world.M22) * half.Y;
            return MathF.Abs(middle.X) < Screen.StageWidth / 2 + across + reach && MathF.Abs(middle.Y) < Screen.StageHeight / 2 + up + reach;
        }
    }

    internal override void OnParentChanged() => MarkResized();

    /// <summary>The size may have changed: below, everything that stretches with it, too.</summary>
    internal void MarkResized()
    {
        MarkMoved();
        if (sizeIsStale && isQueued) return;
        sizeIsStale = true;
        if (Owner is null) return;
        if (!isQueued && !Owner.IsInert)
        {
            isQueued = true;
            GameLoop.Current.UI.Layout.Resized(this);
        }
        var children = Owner.ChildList;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Transform is RectTransform { Stretches: true } child) child.MarkResized();
    }

    /// <summary>The group above has given the new size and need not hear of it.</summary>
    internal void NoteGroupHasPlaced() => groupKnows = isQueued;

    internal void TellDimensions()
    {
        isQueued = false;
        if (!groupKnows) LayoutGroup.MarkAbove(this);
        groupKnows = false;
        if (toldSize == Size) return;
        toldSize = Size;
        DimensionsChanged.RaiseGuarded(this);
    }

    private bool Stretches => anchorMin != anchorMax;

    private static bool Changes(ref Vector2 field, Vector2 value)
    {
        // A value that is no number would spread over the whole layout.
        if (field == value || !float.IsFinite(value.X) || !float.IsFinite(value.Y)) return false;
        field = value;
        return true;
    }

    private static Vector2 With(Vector2 vector, int axis, float value)
    {
        vector[axis] = value;
        return vector;
    }
}

public enum RectEdge { Left, Right, Top, Bottom }
