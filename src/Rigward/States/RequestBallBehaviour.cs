using Engine;

namespace Rigward;

/// <summary>The ball is his, when he is the next to get it.</summary>
public sealed class RequestBallBehaviour : BaseStateMachineBehaviour
{
    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        Controller.RequestBallAnimationEvent();
    }
}
