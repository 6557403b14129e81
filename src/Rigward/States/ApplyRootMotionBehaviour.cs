/*
 * Lets a state decide whether its animation moves the puppet. Entry sets the animator's switch,
 * and each move then copies the root's rotation and position to the controller's targets.
 */
using Engine;

namespace Rigward;

public sealed class ApplyRootMotionBehaviour : BaseStateMachineBehaviour
{
    /// <summary>
    /// The last two count only while applyRootMotion is true.
    /// </summary>
    public bool applyRootMotion = true, applyRotation = true, applyTranslation = true;

    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        animator.ApplyRootMotion = applyRootMotion;
    }

    protected override void OnStateMove(Animator animator)
    {
        if (!applyRootMotion) return;
        if (applyRotation && RotationTarget is not null) RotationTarget.Rotation = animator.RootRotation;
        if (applyTranslation && PositionTarget is not null) PositionTarget.Position = animator.RootPosition;
    }
}
