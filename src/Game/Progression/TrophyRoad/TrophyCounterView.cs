/*
 * Shows the trophy count and runs it from the number last shown to the new one. SetupAsync starts
 * the count and returns at once; the tween calls Show for each step and, at its end, writes
 * PointsShown back to the shared road data.
 */
using System.Globalization;
using Engine;
using Foundation.Ui;

namespace Game.Progression;

/// <summary>The player's trophies. What a match changed is counted in before the player's eyes.</summary>
public sealed class TrophyCounterView : TrophyRoadView
{
    private const float CountingSeconds = 1;

    [Serialized] private Label text = null!;

    /// <summary>Only one of several counters on a screen sends trophies flying.</summary>
    [Serialized] private GainFlight? gainFlight;

    /// <summary>
    /// Points of the latest setup. Null before the first, so that even a count of 0 gets shown.
    /// </summary>
    private uint? target;

    protected override void OnCreated() => text.Owner.SetActive(false);

    protected override void OnDestroyed() => Tween.KillAll(this);

    public override Task SetupAsync(TrophyRoadData data)
    {
        // The same points again must not restart a count that is still running.
        if (target == data.Points) return Task.CompletedTask;
        target = data.Points;
        text.Owner.SetActive(true);
        var shown = (float)data.PointsShown;
        Show(shown);
        if (data.Points > data.PointsShown) gainFlight?.Launch();
        Tween.KillAll(this);
        if (data.Points != data.PointsShown)
            Tween.To(() => shown, Show, data.Points, CountingSeconds).SetTarget(this).OnComplete(() => data.PointsShown = data.Points);
        return Task.CompletedTask;

        void Show(float points)
        {
            // The tween reads its start from this variable.
            shown = points;
            text.Text = MathF.Round(points).ToString(CultureInfo.InvariantCulture);
        }
    }
}
