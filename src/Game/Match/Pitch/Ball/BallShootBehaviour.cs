using System.Numerics;
using Engine;
using Game.Match.Modes;

namespace Game.Match.Pitch;

/// <summary>Shoots the ball at a random point of one of its targets.</summary>
public sealed class BallShootBehaviour : Component, IBallBehaviour, IBehaviourData<Collider[]>
{
    [Serialized] private LocalGameSettings gameSettings = null!;
    [Serialized] private Collider[] targetColliders = [];

    [Serialized] public BallMovementController MovementController { get; private set; } = null!;
    [Serialized] public BallRotateController RotateController { get; private set; } = null!;

    /// <summary>Of the last shot; zero when it had no way to go.</summary>
    public Vector3 MoveDirection { get; private set; }

    public void SetData(Collider[] data) => targetColliders = data;

    public void Act()
    {
        if (targetColliders.Length == 0) return;
        var target = Chance.Pick(targetColliders).Bounds;
        var part = new Vector3(Chance.Unit(), Chance.Unit(), Chance.Unit());
        var end = target.Min + target.Size * part;
        MovementController.MoveTo(new BallMovementData(end, gameSettings.ShootReachDuration, gameSettings.IsShootSpeedBased));
        MoveDirection = MovementController.MoveDirection;
    }
}
