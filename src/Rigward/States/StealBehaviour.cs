using Engine;

namespace Rigward;

/// <summary>Takes the ball from the opponent's feet.</summary>
public sealed class StealBehaviour : BaseStateMachineBehaviour
{
    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        // The round was cut short while he ran.
        if (Controller.Opponent == 0) return;
        if (Controller.PuppetLookup.TryGetPuppet(Controller.Opponent, out var opponent)) opponent.AnimatorController.TurnOver(Controller.Puppet.InstanceId);
        else Log.Error("Cannot steal, opponent not found!");
    }
}
