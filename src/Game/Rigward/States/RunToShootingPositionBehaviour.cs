using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Runs to a point that lies short of the target, on the way to it.</summary>
public sealed class RunToShootingPositionBehaviour : BaseStateMachineBehaviour
{
    public string instanceIDParameterName = "";
    public float distanceOffset = 3.5f;

    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        if (!Controller.TryGetTransform(instanceIDParameterName, out var target)) return;
        var way = target.Position - animator.Transform.Position;
        var direction = way.Length() > 1e-5f ? Vector3.Normalize(way) : Vector3.Zero;
        Controller.SetRunFocus(target.Position - direction * distanceOffset);
    }
}
