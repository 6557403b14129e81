using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Rolls the ball as it goes along the pitch.</summary>
public sealed class BallRotateController : Component
{
    [Serialized] private SphereCollider sphereCollider = null!;

    private Vector3 lastPosition;

    /// <summary>Radians that the ball turns on each unit of its way.</summary>
    public float RotationMultiplier => 1 / sphereCollider.Radius;

    protected override void OnFrame()
    {
        // By the way, not by the speed: the ball rolls alike at any number of frames a second.
        var way = Transform.Position.Z - lastPosition.Z;
        lastPosition = Transform.Position;
        if (way != 0) Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, way * RotationMultiplier) * Transform.Rotation;
    }
}
