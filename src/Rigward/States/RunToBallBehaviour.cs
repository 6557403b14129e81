/*
 * Makes the ball the run focus on entry; MoveToFocusBehaviour does the running.
 */
using Engine;

namespace Rigward;

public sealed class RunToBallBehaviour : BaseStateMachineBehaviour
{
    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        Controller.SetRunFocus(Controller.BallController?.Ball);
    }
}
