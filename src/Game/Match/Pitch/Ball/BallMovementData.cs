using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>One move of the ball.</summary>
public sealed class BallMovementData(Vector3 endValue, float duration, bool isSpeedBased)
{
    public Vector3 EndValue { get; } = endValue;

    /// <summary>Seconds; units in a second when it is speed-based.</summary>
    public float Duration { get; } = duration;

    public bool IsSpeedBased { get; } = isSpeedBased;

    /// <summary>Null: the ball's usual one.</summary>
    public Ease? Ease { get; set; }
}
