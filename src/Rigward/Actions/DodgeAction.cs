/*
 * Plays a duel in which an opponent tries to steal and the puppet dodges him, both started in one
 * call without waiting.
 */
using Engine;

namespace Rigward;

public sealed class DodgeAction : SequenceAction
{
    [Serialized] public FieldPosition DodgeFieldPosition { get; init; }
    [Serialized] public Transform? RunTarget { get; init; }

    public override Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken)
    {
        // The opponent must already be known to the lookup; otherwise neither puppet moves.
        if (!puppetLookup.TryGetPuppet(puppetLookup.GetOpponentTeam(puppet), DodgeFieldPosition, out var defender))
        {
            Log.Error("[Rigward] Cannot dodge: opponent not set!");
            return Task.CompletedTask;
        }
        AwaitableActors.Add(puppet);
        defender.AnimatorController.Steal(puppet, false);
        // The stop flag marks the defender's last action, not the dodging puppet's.
        defender.AnimatorController.IsLastAction = stop;
        puppet.AnimatorController.Dodge(defender);
        return Task.CompletedTask;
    }

    public override string Description() => $"[DodgeAction] Dodge {DodgeFieldPosition}";
}
