/*
 * Puts the puppet into its failure motion and makes the step wait for it; the task itself returns
 * at once.
 */
namespace Rigward;

public sealed class FailAction : SequenceAction
{
    public override Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken)
    {
        AwaitableActors.Add(puppet);
        puppet.AnimatorController.Fail();
        return Task.CompletedTask;
    }

    public override string Description() => "[FailAction]: FAIL!";
}
