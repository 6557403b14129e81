/*
 * Sends the puppet running to its target by making that target its run and look focus.
 */
using Engine;

namespace Rigward;

public sealed class RunAction : ApproachAction
{
    public override string Description() => $"[Rigward]: RunAction to {TargetPosition?.Name}";

    protected override void SetOff(AnimatorController controller, Transform target) => controller.SetRunFocus(target);
}
