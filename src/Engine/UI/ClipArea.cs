using System.Numerics;

namespace Engine;

/// <summary>Hides what lies outside this object's rectangle, for drawing and for the pointer. Turned rectangles clip by the box around them.</summary>
[Requires(typeof(RectTransform))]
public sealed class ClipArea : Component
{
    /// <summary>Units over which the left and right, the lower and upper edges fade out.</summary>
    [Serialized] public Vector2 Softness { get; set; }

    private ClipArea? Above => Owner.Parent?.GetComponentInParent<ClipArea>();

    protected internal override void OnActivated() => Owner.NotifyWatchers();

    internal bool Shows(Vector3 worldPoint) => (!Enabled || RectTransform.Covers(worldPoint)) && (Above?.Shows(worldPoint) ?? true);

    internal void Push(Batcher batcher, Canvas canvas)
    {
        Above?.Push(batcher, canvas);
        if (Enabled) batcher.PushClip(RectTransform.Rect, canvas.PlaceOf(RectTransform), Softness);
    }

    internal void Pop(Batcher batcher)
    {
        if (Enabled) batcher.PopClip();
        Above?.Pop(batcher);
    }
}
