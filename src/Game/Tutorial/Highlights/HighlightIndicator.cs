using System.Numerics;
using Engine;

namespace Game.Tutorial;

/// <summary>An arrow over something. It moves by itself while it is seen.</summary>
public class HighlightIndicator : Component
{
    [Serialized] protected RectTransform Indicator { get; private set; } = null!;

    /// <summary>Called each frame.</summary>
    /// <param name="from">On the stage.</param>
    /// <param name="to">Where the thing is to be dragged.</param>
    /// <param name="eulerAngles">Degrees.</param>
    public void Point(Vector2 from, Vector2? to, Vector3 eulerAngles)
    {
        Owner.SetActive(true);
        Indicator.LocalRotation = Rotations.Euler(eulerAngles.X, eulerAngles.Y, eulerAngles.Z);
        PointTo(from, to);
    }

    protected virtual void PointTo(Vector2 from, Vector2? to) => RectTransform.AnchoredPosition = from;
}

/// <summary>A hand that taps on something, or drags it to its place, again and again.</summary>
public sealed class HighlightHandIndicator : HighlightIndicator
{
    private const float IndicationPosDelay = 0.0192f, SwipeSeconds = 1, SamePlace = 1e-10f;

    private static readonly int TriggerTapHash = Animator.Hash("triggerTap"), TriggerSwipeHash = Animator.Hash("triggerSwipe");

    [Serialized] private Animator animator = null!;

    /// <summary>Of its way from one thing to the other.</summary>
    [Serialized] private Ease swipeEase = Ease.InOutQuad;

    private bool isAnimationFinished = true;
    private Vector2 previousPosition;

    /// <summary>The end of both motions.</summary>
    [Signal] private void OnAnimationFinished() => isAnimationFinished = true;

    protected override void PointTo(Vector2 from, Vector2? to)
    {
        // Where the target moves, the hand begins anew.
        if (Vector2.DistanceSquared(from, previousPosition) > SamePlace) isAnimationFinished = true;
        if (!isAnimationFinished) return;
        (isAnimationFinished, previousPosition) = (false, from);
        Tween.KillAll(RectTransform);
        RectTransform.AnchoredPosition = from;
        animator.SetTrigger(to is null ? TriggerTapHash : TriggerSwipeHash);
        if (to is { } end) RectTransform.AnchoredPositionTo(end, SwipeSeconds).SetDelay(IndicationPosDelay).SetEase(swipeEase);
    }
}
