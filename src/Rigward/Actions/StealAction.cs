/*
 * Lets a puppet try to take the ball from the opponent at a given field position, with the outcome
 * fixed beforehand by Success. If that opponent is not found, it logs an error and gives no
 * orders.
 */
using Engine;

namespace Rigward;

public sealed class StealAction : SequenceAction
{
    [Serialized] public FieldPosition StealFieldPosition { get; init; }
    [Serialized] public bool Success { get; init; }

    public override Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken)
    {
        var opponents = puppetLookup.GetOpponentTeam(puppet);
        if (!puppetLookup.TryGetPuppet(opponents, StealFieldPosition, out var victim))
        {
            Log.Error($"[Rigward] StealAction: Cannot steal: opponent '{StealFieldPosition}' ({opponents}) not set!");
            return Task.CompletedTask;
        }
        AwaitableActors.Add(puppet);
        puppet.AnimatorController.Steal(victim, Success);
        puppet.AnimatorController.IsLastAction = stop;
        // The victim turns towards the thief, but this action adds only the thief to those the
        // step waits for.
        victim.AnimatorController.SetRunFocus(puppet.Transform);
        victim.AnimatorController.IsLastAction = stop;
        return Task.CompletedTask;
    }

    public override string Description() => $"[StealAction]: Steal from {StealFieldPosition}";
}
