/*
 * Draws one highlight for HighlightManager, which calls Follow once before Show, so that the hole
 * is in place when it appears, and then again each late frame. Show closes the hole to its size
 * and reports completion, while Follow moves the holes and the pointer.
 */
using System.Numerics;
using Engine;

namespace Game.Tutorial;

/// <summary>The dark layer with its hole, and the hand and the arrow above it.</summary>
public sealed class HighlightSoftEdgeMask : Component
{
    private static readonly Vector2 StartingSize = new(Screen.StageWidth, Screen.StageHeight);

    [Serialized] private SceneObject darkness = null!;
    [Serialized] private RectTransform hole = null!;

    /// <summary>Around the place where something is to be dragged. Opens when the other one has closed in.</summary>
    [Serialized] private RectTransform targetHole = null!;

    [Serialized] private HighlightIndicator handIndicator = null!, arrowIndicator = null!;

    private HighlightIndicator? indicator;

    public void Show(HighlightInfo info)
    {
        // Without a mask there is nothing to close, so completion is reported at once.
        if (info.MaskInfo is not { } mask)
        {
            info.OnComplete?.Invoke();
            return;
        }
        darkness.SetActive(true);
        // With a duration of 0 the hole has its final size immediately, and Complete runs before
        // Show returns.
        hole.SetSize(mask.TransitionDuration > 0 ? StartingSize : mask.HighlightSize);
        if (mask.TransitionDuration <= 0) Complete();
        else Tween.To(() => hole.Size, hole.SetSize, mask.HighlightSize, mask.TransitionDuration).SetTarget(hole).SetEase(mask.TransitionEase).IgnoreTimeScale().OnComplete(Complete);

        void Complete()
        {
            targetHole.Owner.SetActive(info.ToTransform.Exists());
            info.OnComplete?.Invoke();
        }
    }

    public void Follow(Vector2 from, Vector2? to, HighlightInfo info)
    {
        if (info.MaskInfo is { } mask) hole.AnchoredPosition = from + mask.PositionOffset;
        if (to is { } target) targetHole.AnchoredPosition = target;
        // Chosen once and then kept; the hand wins if both are asked for.
        indicator ??= info.HandInfo.UseHighlightHand ? handIndicator : info.HandInfo.UseHighlightArrow ? arrowIndicator : null;
        // Without a target the sum stays null, and the hand taps instead of swiping.
        indicator?.Point(from + info.HandInfo.PositionOffset, to + info.HandInfo.PositionOffset, info.HandInfo.HandEulerAngles);
    }
}
