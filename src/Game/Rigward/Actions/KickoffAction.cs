/*
 * Starts the kickoff animation on a puppet, waits in WhileAwayAsync with the target and the
 * minimum distance, and clears the animator's kickoff flag afterwards.
 */
using Engine;

namespace Rigward;

public sealed class KickoffAction : SequenceAction
{
    public Transform? TargetPosition { get; init; }
    public float minDistanceToTarget { get; init; } = 0.5f;

    public override async Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken)
    {
        // Checked before anything is touched: without a target the action ends here, with no
        // animation started and the puppet not in AwaitableActors.
        if (!TargetPosition.Exists())
        {
            Log.Error("[Rigward] KickoffAction: 'TargetPosition' cannot be null!");
            return;
        }
        Log.Info($"[Rigward] KickoffAction '{puppet.FieldPosition}' run to '{TargetPosition.Name}'");
        AwaitableActors.Add(puppet);
        puppet.AnimatorController.Kickoff();
        await WhileAwayAsync(puppet, TargetPosition, minDistanceToTarget, cancellationToken);
        puppet.AnimatorController.IsKickingOff = false;
    }

    public override string Description() => $"[KickoffAction]: Run to {TargetPosition?.Name}";
}
