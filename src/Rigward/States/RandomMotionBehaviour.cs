using Engine;

namespace Rigward;

/// <summary>Chooses one of a motion's variants: 0 for the first, 1 for the last.</summary>
public sealed class RandomMotionBehaviour : BaseStateMachineBehaviour
{
    public string parameter = "RandomMotion";
    public int totalItems = 2;

    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        var choice = PuppetsMaster.Instance is { ForcedRandomValue: not -1 and var forced } ? Math.Clamp(forced, 0, totalItems) : Chance.Below(totalItems);
        animator.SetFloat(Animator.Hash(parameter), choice / (totalItems - 1f));
    }
}
