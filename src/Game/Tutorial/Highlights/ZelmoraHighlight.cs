using System.Numerics;
using Engine;
using Foundation.Ui;

namespace Game.Tutorial;

/// <summary>How the player's eye is led to something: a hole in the dark, and a hand or an arrow.</summary>
[Serialized]
public sealed class ZelmoraHighlight
{
    public bool ApplyMask;

    /// <summary>Of the hole.</summary>
    public Vector2 HighlightSize;

    /// <summary>Of the hole, from the middle of what is shown.</summary>
    public Vector2 PositionOffset;

    /// <summary>Seconds in which the hole closes from the whole screen.</summary>
    public float TransitionDuration;

    public Ease TransitionEase = Ease.Linear;

    public HighlightHandInfo HighlightHandInfo = new();

    /// <summary>Ends when it is there, or when something else has taken its place.</summary>
    /// <param name="from">What it points at. Without it that is the middle of the screen.</param>
    /// <param name="to">The hand drags there.</param>
    public Task ShowHighlight(CancellationToken cancellation, Component? from, Component? to = null)
    {
        var isComplete = false;
        var info = new HighlightInfo((from.Exists() ? from : GameUIManager.Instance).Transform, to?.Transform, ApplyMask ? this : null, HighlightHandInfo, () => isComplete = true);
        var manager = HighlightManager.Instance;
        manager.ActivateHighlight(info);
        return Wait.Until(() => isComplete || !manager.IsShowing(info), cancellation);
    }
}

[Serialized]
public sealed class HighlightHandInfo
{
    public bool UseHighlightHand;

    /// <summary>Only without the hand.</summary>
    public bool UseHighlightArrow;

    public Vector2 PositionOffset;

    /// <summary>Degrees.</summary>
    public Vector3 HandEulerAngles;
}

/// <param name="ToTransform">Where the hand drags it.</param>
/// <param name="MaskInfo">Null: nothing is darkened.</param>
/// <param name="OnComplete">The hole has its size; without a hole at once.</param>
public sealed record HighlightInfo(Transform FromTransform, Transform? ToTransform, ZelmoraHighlight? MaskInfo, HighlightHandInfo HandInfo, Action? OnComplete);
