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
        Controller.SetRunFocus(target.Position - way.Direction() * distanceOffset);
    }
}
