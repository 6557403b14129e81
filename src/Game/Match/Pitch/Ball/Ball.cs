/*
 * Gathers the ball's renderer and its physics, behaviour and movement controllers, so that callers
 * such as BallManager reach them through one component.
 */
using Engine;

namespace Game.Match.Pitch;

/// <summary>The match's ball: what belongs to it.</summary>
public sealed class Ball : Component
{
    [Serialized] public MeshRenderer MeshRenderer { get; private set; } = null!;
    [Serialized] public BallPhysicsController PhysicsController { get; private set; } = null!;
    [Serialized] public BallBehaviourController BehaviourController { get; private set; } = null!;
    [Serialized] public BallMovementController MovementController { get; private set; } = null!;
}
