using Engine;

namespace Rigward;

public sealed class KickoffAction : ApproachAction
{
    public override string Description() => $"[KickoffAction]: Run to {TargetPosition?.Name}";

    /// <summary>He may catch it on its way to the centre spot.</summary>
    protected override bool HasArrived(Puppet puppet) => puppet.AnimatorController.HasBall || base.HasArrived(puppet);

    protected override void SetOff(AnimatorController controller, Transform target) => controller.Kickoff();

    protected override void Arrive(AnimatorController controller) => controller.IsKickingOff = false;
}
