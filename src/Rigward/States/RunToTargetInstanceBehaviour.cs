/*
 * Resolves the named parameter to a transform on entry and makes it the run focus. If that fails,
 * the focus stays as it was.
 */
using Engine;

namespace Rigward;

/// <summary>Runs to what a parameter names.</summary>
public sealed class RunToTargetInstanceBehaviour : BaseStateMachineBehaviour
{
    public string instanceIDParameterName = "";

    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        if (Controller.TryGetTransform(instanceIDParameterName, out var target)) Controller.SetRunFocus(target);
    }
}
