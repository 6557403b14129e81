/*
 * Starts a puppet's celebration and returns a completed task without waiting for it to end.
 */
namespace Rigward;

public sealed class CelebrateAction : SequenceAction
{
    public override Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken)
    {
        AwaitableActors.Add(puppet);
        // Only the puppet at ForwardLeft passes true.
        puppet.AnimatorController.Celebrate(puppet.FieldPosition == FieldPosition.ForwardLeft);
        return Task.CompletedTask;
    }

    public override string Description() => "[CelebrateAction]: Celebrate!";
}
