/*
 * Raises a named animator flag on entry and can lower it on exit, using the animator alone and no
 * controller.
 */
using Engine;

namespace Rigward;

/// <summary>A flag that is set while the state plays.</summary>
public sealed class SetAnimatorParameterBehaviour : BaseStateMachineBehaviour
{
    public string parameterName = "";
    /// <summary>
    /// When false, the flag outlasts the state until something else clears it.
    /// </summary>
    public bool resetOnStateExit;

    protected override void OnStateEnter(Animator animator)
    {
        animator.SetBool(Animator.Hash(parameterName), true);
    }

    protected override void OnStateExit(Animator animator)
    {
        if (resetOnStateExit) animator.SetBool(Animator.Hash(parameterName), false);
    }
}
