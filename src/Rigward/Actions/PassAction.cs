/*
 * Lets a puppet pass the ball either to a fixed transform or to the teammate at a field position,
 * the transform taking precedence. LayOutBallPath adds the same target to the ball's path before
 * the round plays.
 */
using Engine;

namespace Rigward;

public sealed class PassAction : SequenceAction
{
    [Serialized] public FieldPosition PassToFieldPosition { get; init; }

    /// <summary>In place of a teammate.</summary>
    [Serialized] public Transform? PassToPosition { get; init; }

    public override Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken)
    {
        if (PassToPosition.Exists())
        {
            // Registered so that the id given to Pass can be turned back into a transform by
            // AnimatorController.TryGetTransform.
            puppetLookup.AddTransform(PassToPosition);
            puppet.AnimatorController.Pass(PassToPosition.InstanceId);
        }
        else if (puppetLookup.TryGetPuppet(puppet.Team, PassToFieldPosition, out var receiver))
        {
            // The step also waits for the receiver's motion.
            AwaitableActors.Add(receiver);
            receiver.AnimatorController.Receive();
            puppet.AnimatorController.Pass(receiver.InstanceId);
        }
        else
        {
            Log.Error("Cannot pass: teammate not set!");
            return Task.CompletedTask;
        }
        AwaitableActors.Add(puppet);
        puppet.AnimatorController.IsLastAction = stop;
        return Task.CompletedTask;
    }

    public override void LayOutBallPath(Puppet puppet, BallPath path, PuppetLookup puppetLookup) =>
        path.Add(PassToPosition ?? path.PuppetAt(puppet.Team, PassToFieldPosition).Transform);

    public override string Description() => $"[PassAction]: Pass to {PassToFieldPosition}";
}
