using System.Numerics;

namespace Engine;

/// <summary>Hides what lies outside this object's rectangle, for drawing and for the pointer. Turned rectangles clip by the box around them.</summary>
[Requires(typeof(RectTransform))]
public sealed class ClipArea : Component
{
    /// <summary>Units over which the left and right, the lower and upper edges fade out.</summary>
    [Serialized] public Vector2 Softness { get; set; }

    /// <summary>The next one above; whoever collects the canvas finds it.</summary>
    internal ClipArea? Outer { get; set; }

    protected internal override void OnActivated() => Owner.NotifyWatchers();

    internal bool Shows(Vector3 worldPoint) => (!Enabled || RectTransform.Covers(worldPoint)) && (Outer?.Shows(worldPoint) ?? true);

    internal void Push(Batcher batcher, Canvas canvas)
    {
        Outer?.Push(batcher, canvas);
        if (Enabled) batcher.PushClip(RectTransform.Rect, canvas.PlaceOf(RectTransform), Softness);
    }

    internal void Pop(Batcher batcher)
    {
        if (Enabled) batcher.PopClip();
        Outer?.Pop(batcher);
    }
}
