using System.Numerics;
using Engine;

namespace Game.Match.Board;

/// <summary>Shrinks an object the farther it is dragged from where it was pressed.</summary>
public sealed class RadialScaleFromPressPosition : Component
{
    [Serialized] private float radius = 1, minScaleDownMultiplier = 1, maxScaleDownMultiplier = 1;

    /// <summary>An axis at 1 does not count.</summary>
    [Serialized] public Vector2 LockAxis { get; set; }

    private Vector3 originalScale;
    private bool isDragging;

    /// <param name="pressPosition">In units of the stage, as is the current one.</param>
    public void OnDrag(Vector2 pressPosition, Vector2 currentPosition)
    {
        if (!isDragging) (isDragging, originalScale) = (true, Transform.LocalScale);
        var distance = ((currentPosition - pressPosition) * (Vector2.One - LockAxis)).Length();
        Scale(1 - MathF.Min(distance, radius) / radius);
    }

    public void Release()
    {
        if (!isDragging) return;
        isDragging = false;
        Scale(maxScaleDownMultiplier);
    }

    private void Scale(float size) => Transform.LocalScale = originalScale * Math.Clamp(size, minScaleDownMultiplier, maxScaleDownMultiplier);
}
