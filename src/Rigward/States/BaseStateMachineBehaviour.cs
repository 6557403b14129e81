/*
 * Gives the derived behaviours the puppet's controller and the transforms they move. Entering a
 * state or its machine looks these up once and keeps them, so later changes of the controller's
 * targets go unseen.
 */
using Engine;

namespace Rigward;

/// <summary>What the puppets' animator graph attaches to its states.</summary>
public abstract class BaseStateMachineBehaviour : AnimatorStateBehaviour
{
    private bool cachedComponents, processedOnStateEnter;

    protected AnimatorController Controller { get; private set; } = null!;
    protected Transform? PositionTarget { get; private set; }
    protected Transform? RotationTarget { get; private set; }

    /// <summary>
    /// Overrides that use Controller call this first, as it may still be null before.
    /// </summary>
    protected override void OnStateEnter(Animator animator)
    {
        processedOnStateEnter = true;
        CacheComponents(animator);
    }

    /// <summary>A state that was left before its entry was seen still gets it.</summary>
    protected override void OnStateExit(Animator animator)
    {
        // The call is virtual: the derived entry runs in full, before whatever the derived exit
        // does after its base call.
        if (!processedOnStateEnter) OnStateEnter(animator);
    }

    protected override void OnMachineEnter(Animator animator) => CacheComponents(animator);

    private void CacheComponents(Animator animator)
    {
        if (cachedComponents) return;
        Controller = animator.GetComponent<AnimatorController>() ?? throw new InvalidOperationException($"\"{animator.Name}\" has no AnimatorController beside its animator.");
        (PositionTarget, RotationTarget, cachedComponents) = (Controller.PositionTarget, Controller.RotationTarget, true);
    }
}
