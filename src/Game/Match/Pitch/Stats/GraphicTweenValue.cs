using Engine;
using Foundation.Ui;

namespace Game.Match.Pitch;

/// <summary>Makes a graphic lighter or darker in its own colour.</summary>
public sealed class GraphicTweenValue : GraphicColorTweaker<float>
{
    /// <summary>How bright its strongest part of red, green and blue gets; may be more than 1.</summary>
    [Serialized] private float value;
    [Serialized] private float enableDuration, disableDuration;

    private Color toColor;
    private Tween? tween;

    public bool IsMoving => tween is { IsActive: true };

    /// <summary>Seen after the next <see cref="ResetFromColor"/>.</summary>
    public override void SetTo(float toValue) => value = toValue;

    public override void ResetFromColor()
    {
        base.ResetFromColor();
        var brightness = MathF.Max(FromColor.R, MathF.Max(FromColor.G, FromColor.B));
        toColor = brightness > 0 ? (FromColor * (value / brightness)).WithAlpha(1) : new Color(value, value, value);
    }

    public override void Enable() => Show(toColor, enableDuration);

    public override void Disable() => Show(FromColor, disableDuration);

    private void Show(Color color, float seconds)
    {
        tween?.Kill();
        if (TargetGraphic is null) return;
        if (seconds > 0) tween = TargetGraphic.ColorTo(color, seconds);
        else TargetGraphic.Color = color;
    }
}
