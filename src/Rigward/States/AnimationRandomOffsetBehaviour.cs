using Engine;

namespace Rigward;

/// <summary>Begins the motion at any of its moments: a team does not breathe in step.</summary>
public sealed class AnimationRandomOffsetBehaviour : BaseStateMachineBehaviour
{
    protected override void OnStateEnter(Animator animator)
    {
        var state = animator.CurrentState;
        if (state.NormalizedTime > float.Epsilon) return;
        // The state is entered again by this, with a time of its own.
        animator.CrossFade(state.Hash, animator.GetTransitionSeconds(state.Layer), MathF.Max(Chance.Unit(), 1e-4f));
    }

    // Whoever leaves the state at its very beginning must not begin it anew.
    protected override void OnStateExit(Animator animator) { }
}
