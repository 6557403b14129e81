namespace Foundation.Core;

/// <param name="t">Elapsed time.</param>
/// <param name="b">Start value.</param>
/// <param name="c">Change until the end.</param>
/// <param name="d">Duration.</param>
public delegate float EaseFunction(float t, float b, float c, float d);

public static class Easing
{
    public static float EaseNone(float t, float b, float c, float d) => t * c / d + b;
}
