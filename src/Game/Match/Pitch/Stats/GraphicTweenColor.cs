/*
 * Moves the target graphic to toColor on Enable and to FromColor on Disable. Both go through
 * TryShow, which keeps at most one tween running.
 */
using Engine;
using Foundation.Ui;

namespace Game.Match.Pitch;

/// <summary>Leads a graphic to another colour and back.</summary>
public sealed class GraphicTweenColor : GraphicColorTweaker<Color>
{
    [Serialized] private Color toColor;
    [Serialized] private float enableDelay, enableDuration, disableDelay, disableDuration;
    [Serialized] private Ease ease;
    [Serialized] private LoopType loopType;
    [Serialized] private int loopCount = 1;

    /// <summary>Goes back by itself when it has got there.</summary>
    [Serialized] private bool sequenceDisable;

    private Tween? tween;

    public override void SetTo(Color toValue) => toColor = toValue;

    public override void Enable()
    {
        // Without a duration or a graphic there is no new tween to set up, so loops and the
        // automatic way back apply only to a timed change.
        if (!TryShow(toColor, enableDuration, enableDelay)) return;
        tween!.SetEase(ease).SetLoops(loopCount, loopType);
        if (sequenceDisable) tween.OnComplete(Disable);
    }

    public override void Disable() => TryShow(FromColor, disableDuration, disableDelay);

    /// <returns>False when it takes no time.</returns>
    private bool TryShow(Color color, float seconds, float delay)
    {
        // Stops the earlier tween first, or two would write the same colour.
        tween?.Kill();
        if (TargetGraphic is null) return false;
        if (seconds > 0) tween = TargetGraphic.ColorTo(color, seconds).SetDelay(delay);
        else TargetGraphic.Color = color;
        return seconds > 0;
    }
}
