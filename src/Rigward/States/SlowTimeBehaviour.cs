/*
 * Sets the global time scale to the master's SlowMotionValue on entry, and to 1 on exit.
 */
using Engine;

namespace Rigward;

/// <summary>Lets a key moment last.</summary>
public sealed class SlowTimeBehaviour : BaseStateMachineBehaviour
{
    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        if (PuppetsMaster.Instance is { } master) Time.Scale = master.SlowMotionValue;
    }

    protected override void OnStateExit(Animator animator)
    {
        base.OnStateExit(animator);
        // Has to follow the base call, which may still run a missed entry and slow time down.
        Time.Scale = 1;
    }
}
