/*
 * Gives a puppet's animator a target to run to and lasts until WhileAwayAsync returns, or ends at
 * once with a logged error when there is no target.
 */
using Engine;

namespace Rigward;

public sealed class RunAction : SequenceAction
{
    public Transform? TargetPosition { get; init; }
    public float minDistanceToTarget { get; init; } = 0.5f;

    public override async Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken)
    {
        if (!TargetPosition.Exists())
        {
            Log.Error("[Rigward] RunAction: 'TargetPosition' cannot be null!");
            return;
        }
        Log.Info($"[Rigward] RunAction '{puppet.FieldPosition}' run to '{TargetPosition.Name}'");
        AwaitableActors.Add(puppet);
        // Must come before the wait, which would otherwise begin before the puppet was told where
        // to run.
        puppet.AnimatorController.SetRunFocus(TargetPosition);
        await WhileAwayAsync(puppet, TargetPosition, minDistanceToTarget, cancellationToken);
    }

    public override string Description() => $"[Rigward]: RunAction to {TargetPosition?.Name}";
}
