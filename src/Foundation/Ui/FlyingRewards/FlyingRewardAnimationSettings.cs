using System.Numerics;
using Engine;

namespace Foundation.Ui;

/// <summary>How a burst of rewards flies. Speeds are in world units a second: on a canvas, in its units.</summary>
[Serialized]
public sealed class FlyingRewardAnimationSettings
{
    public int NumberOfObjects = 6;
    public int MaximumNumberOfLandingObjects = 2;

    /// <summary>Seconds in which the icons spring out and scatter.</summary>
    public float SetupDuration = 0.5f;

    public float FlyingVelocity = 20;

    /// <summary>Each icon is that much faster or slower, at most.</summary>
    public float RandomVelocityDelta = 6;

    /// <summary>Seconds of the pop on arrival, and again of the shrinking.</summary>
    public float ScaleDuration = 0.1f;

    public float ScaleMultiplier = 1.3f;

    /// <summary>Half axes of the ellipse over which the icons scatter.</summary>
    public Vector2 RandomDistributionRadius = new(6);

    public bool ShouldOverrideRotation;
    public Quaternion RotationToOverride;
}
