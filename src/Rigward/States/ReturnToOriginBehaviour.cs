using Engine;

namespace Rigward;

/// <summary>Sends him back to his node, unless he has the ball.</summary>
public sealed class ReturnToOriginBehaviour : BaseStateMachineBehaviour
{
    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        if (Controller.HasBall) return;
        Controller.SetRunFocus(Controller.Puppet.Transform.Parent);
        Controller.IsComplete = false;
    }
}
