/*
 * Fills one milestone's piece of the bar and places the player's handle on it. The milestone's own
 * mark is at 0.5; each half covers half the distance to a neighbour, so pieces side by side read
 * as one bar. Setup picks the half by whether the mark is reached and clamps the result.
 */
using System.Globalization;
using System.Numerics;
using Engine;

namespace Game.App;

/// <summary>The piece of the road beside one milestone: from half way down to the lower one, through its own mark, to half way up to the higher one.</summary>
public sealed class TrophyRoadMilestoneProgressBar : Component
{
    private const float HalfBarProgress = 0.5f;

    /// <summary>Grows from the lower end.</summary>
    [Serialized] private RectTransform fill = null!;

    /// <summary>Where the player stands.</summary>
    [Serialized] private RectTransform handle = null!;

    [Serialized] private Label handlePointsText = null!, barCheckpointText = null!;
    [Serialized] private SceneObject reached = null!;

    public void Setup(TrophyRoadMilestoneViewModel viewModel)
    {
        var (points, own) = ((float)viewModel.Points, (float)viewModel.MilestoneData.PointsRequired);
        var isReached = points >= own;
        var (value, isHere) = isReached
            ? AboveMark(points, own, viewModel.NextMilestoneData?.PointsRequired)
            : BelowMark(points, own, viewModel.PreviousMilestoneData?.PointsRequired);
        value = Math.Clamp(value, 0, 1);
        reached.SetActive(isReached);
        fill.AnchorMax = new Vector2(1, value);
        (handle.AnchorMin, handle.AnchorMax) = (new Vector2(0, value), new Vector2(0, value));
        // Pieces the player has passed or not yet come to hide the handle, while their fill is
        // clamped to full or empty.
        handle.Owner.SetActive(isHere);
        handlePointsText.Text = points.ToString(CultureInfo.InvariantCulture);
        barCheckpointText.Text = own.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Own mark 100, lower 50: the half is 25 points. 80 points give (80 - 75) / 25 * 0.5 = 0.1
    /// with the handle; 70 give -0.1, clamped later, and no handle.
    /// </summary>
    public static (float Value, bool IsHere) BelowMark(float points, float own, uint? lower)
    {
        if (lower is not { } from) return (HalfBarProgress, true);
        var half = (own - from) * HalfBarProgress;
        return ((points - (own - half)) / half * HalfBarProgress, points >= own - half);
    }

    /// <summary>
    /// Own mark 100, higher 200: 120 points give 20 / 50 * 0.5 + 0.5 = 0.7. At exactly 150 the
    /// handle leaves this piece, and BelowMark of the next one takes it at 0, so it is not shown
    /// twice.
    /// </summary>
    public static (float Value, bool IsHere) AboveMark(float points, float own, uint? higher)
    {
        // At the end of the road there is no distance to measure: the bar stops at the mark and
        // keeps the handle.
        if (higher is not { } to) return (HalfBarProgress, true);
        var half = (to - own) * HalfBarProgress;
        return ((points - own) / half * HalfBarProgress + HalfBarProgress, points < own + half);
    }
}
