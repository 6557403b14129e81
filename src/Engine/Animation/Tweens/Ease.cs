namespace Engine;

/// <summary>How a value moves from its start to its end: In begins slowly, Out ends slowly, Back goes past the end.</summary>
public enum Ease
{
    OutQuad, Linear, InQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InSine, OutSine, InOutSine, InCirc, OutCirc, InBack, OutBack, OutBounce, OutElastic,

    /// <summary>Rests at the start, and at the very end of its time goes there and back: an eyelid, a flash.</summary>
    Blink,
}

public static class Easing
{
    private const float Overshoot = 1.70158f;

    /// <param name="t">0 to 1.</param>
    public static float Apply(this Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.InQuad => t * t,
        Ease.OutQuad => 1 - Square(1 - t),
        Ease.InOutQuad => t < 0.5f ? 2 * t * t : 1 - 2 * Square(1 - t),
        Ease.InCubic => t * t * t,
        Ease.OutCubic => 1 - Cube(1 - t),
        Ease.InOutCubic => t < 0.5f ? 4 * t * t * t : 1 - 4 * Cube(1 - t),
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
        Ease.InOutSine => (1 - MathF.Cos(t * MathF.PI)) / 2,
        Ease.InCirc => 1 - MathF.Sqrt(1 - t * t),
        Ease.OutCirc => MathF.Sqrt(1 - Square(1 - t)),
        Ease.InBack => t * t * ((Overshoot + 1) * t - Overshoot),
        Ease.OutBack => 1 + Square(t - 1) * ((Overshoot + 1) * (t - 1) + Overshoot),
        Ease.OutBounce => Bounce(t),
        Ease.OutElastic => t is 0 or 1 ? t : MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * MathF.Tau / 3) + 1,
        Ease.Blink => MathF.Sin(MathF.PI * MathF.Max(0, t * 20 - 19)),
        _ => throw new ArgumentOutOfRangeException(nameof(ease)),
    };

    private static float Bounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * Square(t - 1.5f / 2.75f) + 0.75f,
        < 2.5f / 2.75f => 7.5625f * Square(t - 2.25f / 2.75f) + 0.9375f,
        _ => 7.5625f * Square(t - 2.625f / 2.75f) + 0.984375f,
    };

    private static float Square(float x) => x * x;

    private static float Cube(float x) => x * x * x;
}
