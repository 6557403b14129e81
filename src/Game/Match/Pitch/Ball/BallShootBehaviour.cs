using System.Numerics;
using Engine;
using Game.Match.Board;
using Game.Match.Modes;

namespace Game.Match.Pitch;

/// <summary>Shoots the ball at a random point of one of its targets.</summary>
public sealed class BallShootBehaviour : Component, IBallBehaviour, IBehaviourData<Collider[]>
{
    [Serialized] private LocalGameSettings gameSettings = null!;

    /// <summary>None: the goals of the stadium.</summary>
    [Serialized] private Collider[] targetColliders = [];

    [Serialized] public BallMovementController MovementController { get; private set; } = null!;
    [Serialized] public BallRotateController RotateController { get; private set; } = null!;

    /// <summary>Of the last shot; zero when it had no way to go.</summary>
    public Vector3 MoveDirection { get; private set; }

    private Collider[] Targets =>
        targetColliders.Length > 0 ? targetColliders
        : StadiumManager.Instance.Stadium is { } stadium ? [stadium.LocalGoalAreaCollider, stadium.OpponentGoalAreaCollider]
        : [];

    public void SetData(Collider[] data) => targetColliders = data;

    public void Act()
    {
        if (Targets is not { Length: > 0 } targets) return;
        var target = Chance.Pick(targets).Bounds;
        var part = new Vector3(Chance.Unit(), Chance.Unit(), Chance.Unit());
        var end = target.Min + target.Size * part;
        MovementController.MoveTo(new BallMovementData(end, gameSettings.ShootReachDuration, gameSettings.IsShootSpeedBased));
        MoveDirection = MovementController.MoveDirection;
    }
}
