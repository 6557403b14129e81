using Engine;

namespace Rigward;

public sealed class KickoffAction : ApproachAction
{
    public override string Description() => $"[KickoffAction]: Run to {TargetPosition?.Name}";

    protected override void SetOff(AnimatorController controller, Transform target) => controller.Kickoff();

    protected override void Arrive(AnimatorController controller) => controller.IsKickingOff = false;
}
