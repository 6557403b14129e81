using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Puts the body back where it was, again and again: for motions that lead away and are shown on the spot.</summary>
public sealed class ResetTransformBehaviour : BaseStateMachineBehaviour
{
    public float resetAfterSeconds = 2;

    private Vector3 position;
    private Quaternion rotation;
    private double lastReset;

    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        (position, rotation, lastReset) = (PositionTarget!.Position, RotationTarget!.Rotation, Time.Now);
    }

    protected override void OnStateUpdate(Animator animator)
    {
        if (Time.Now - lastReset < resetAfterSeconds) return;
        (PositionTarget!.Position, RotationTarget!.Rotation, lastReset) = (position, rotation, Time.Now);
        animator.ApplyBuiltInRootMotion();
    }
}
