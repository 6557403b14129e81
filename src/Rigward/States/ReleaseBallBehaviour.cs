/*
 * Releases the ball on entry in the name of this puppet; without a ball controller nothing
 * happens.
 */
using Engine;

namespace Rigward;

/// <summary>The ball leaves his foot.</summary>
public sealed class ReleaseBallBehaviour : BaseStateMachineBehaviour
{
    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        Controller.BallController?.ReleaseBall(Controller.Puppet);
    }
}
