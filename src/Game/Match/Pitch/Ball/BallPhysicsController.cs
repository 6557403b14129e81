using Engine;
using Game.Match.Modes;
using Rigward;

namespace Game.Match.Pitch;

/// <summary>Lets the ball fly on freely once it has gone into a goal, until someone moves it again.</summary>
public sealed class BallPhysicsController : Component, ITriggerListener
{
    /// <summary>The layers of the two goals.</summary>
    private const int LocalGoalLayer = 9, OpponentGoalLayer = 12;

    [Serialized] private BallMovementController movementController = null!;
    [Serialized] private Rigidbody rigidbody = null!;
    [Serialized] private LocalGameSettings? gameSettings;

    /// <summary>Used without settings.</summary>
    [Serialized] private float defaultPostShootForce = 5;

    private float postShootForce;

    public bool IsPhysicsEnabled => !rigidbody.IsKinematic;

    public void TogglePhysics(bool active) => rigidbody.IsKinematic = !active;

    public void OnTriggerEntered(Collider other)
    {
        if (IsPhysicsEnabled || other.Owner.Layer is not (LocalGoalLayer or OpponentGoalLayer)) return;
        TogglePhysics(true);
        // In a match the rig leads the ball.
        var direction = PuppetsMaster.Instance?.GetBallMoveDirection() ?? movementController.MoveDirection;
        rigidbody.AddImpulse(direction * postShootForce);
    }

    protected override void OnCreated()
    {
        postShootForce = gameSettings?.PostShootForce ?? defaultPostShootForce;
        movementController.OnStop += StopFlying;
        TogglePhysics(false);
    }

    protected override void OnDestroyed()
    {
        if (movementController.Exists()) movementController.OnStop -= StopFlying;
    }

    private void StopFlying() => TogglePhysics(false);
}
