using Engine;

namespace Rigward;

/// <summary>The action has reached its end: nothing is left to run to.</summary>
public sealed class ActionCompleteBehaviour : BaseStateMachineBehaviour
{
    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        Controller.IsComplete = true;
        Controller.ResetRunFocus();
    }
}
