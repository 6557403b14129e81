/*
 * Hands its EventName to the puppet on entry, after the base call has made Controller available.
 */
using Engine;

namespace Rigward;

/// <summary>Tells the game of the moment.</summary>
public sealed class EventBehaviour : BaseStateMachineBehaviour
{
    public AnimationEvent EventName;

    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        Controller.Puppet.EventUpdate(EventName);
    }
}
