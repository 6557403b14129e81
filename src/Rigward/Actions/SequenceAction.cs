using Engine;

namespace Rigward;

/// <summary>What a puppet does in a step of a round. It only gives the orders; the animators carry them out.</summary>
[Serialized]
public abstract class SequenceAction
{
    /// <summary>Those whose motions the step waits for.</summary>
    public HashSet<Puppet> AwaitableActors { get; } = [];

    /// <param name="stop">The step is one of the last: the puppets wind down after it.</param>
    public abstract Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken);

    /// <summary>Adds where the ball goes by this action, from the puppet on. Called for all actions before the first is played.</summary>
    public virtual void LayOutBallPath(Puppet puppet, BallPath path, PuppetLookup puppetLookup) { }

    public abstract string Description();
}
