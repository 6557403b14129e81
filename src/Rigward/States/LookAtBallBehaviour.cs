using Engine;

namespace Rigward;

/// <summary>Looks at the ball, from the first moment that there is one; once in the puppet's life.</summary>
public sealed class LookAtBallBehaviour : BaseStateMachineBehaviour
{
    private bool hasController;

    protected override void OnStateMove(Animator animator)
    {
        if (hasController || Controller.BallController is not { } ballController) return;
        Controller.SetLookFocus(ballController.Ball);
        hasController = true;
    }
}
