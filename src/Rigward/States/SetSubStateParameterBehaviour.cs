using Engine;

namespace Rigward;

/// <summary>A flag that is set as long as one of the machine's states plays. Leaving the machine ends the action.</summary>
public sealed class SetSubStateParameterBehaviour : AnimatorStateBehaviour
{
    public string parameterName = "";

    protected override void OnMachineEnter(Animator animator)
    {
        var parameter = Animator.Hash(parameterName);
        animator.SetInteger(AnimatorParameter.LastAction, parameter);
        animator.SetBool(parameter, true);
    }

    protected override void OnMachineExit(Animator animator) => animator.SetBool(Animator.Hash(parameterName), false);
}
