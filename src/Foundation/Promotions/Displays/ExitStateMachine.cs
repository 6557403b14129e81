using Engine;

namespace Foundation.Promotions;

/// <summary>On the state in which a display leaves: tells that it has gone.</summary>
public sealed class ExitStateMachine : AnimatorStateBehaviour
{
    public static readonly int ExitEnded = Animator.Hash("ExitEnded");

    protected override void OnStateExit(Animator animator) => animator.SetBool(ExitEnded, true);
}
