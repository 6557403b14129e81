/*
 * Sends a puppet towards a target and completes once it is close enough. PlayAsync registers the
 * target and the puppet, calls SetOff, waits on HasArrived and finally calls Arrive. Derived
 * classes supply the movement and may change the arrival test or the ending.
 */
using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Ends when the puppet has come near a place.</summary>
public abstract class ApproachAction : SequenceAction
{
    [Serialized] public Transform? TargetPosition { get; init; }
    [Serialized] public float minDistanceToTarget { get; init; } = 0.5f;

    public override async Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken)
    {
        // Without a target the step ends here, before the puppet is added to AwaitableActors or
        // set moving.
        if (!TargetPosition.Exists())
        {
            Log.Error($"[Rigward] {GetType().Name}: 'TargetPosition' cannot be null!");
            return;
        }
        Log.Info($"[Rigward] {GetType().Name} '{puppet.FieldPosition}' run to '{TargetPosition.Name}'");
        // A scene's own steps name places that nobody has made known before.
        puppetLookup.AddTransform(TargetPosition);
        AwaitableActors.Add(puppet);
        SetOff(puppet.AnimatorController, TargetPosition);
        await Wait.Until(() => HasArrived(puppet), cancellationToken);
        Arrive(puppet.AnimatorController);
    }

    /// <summary>
    /// The distance must be strictly smaller: at the default, 0.5 is still under way and 0.49 has
    /// arrived.
    /// </summary>
    protected virtual bool HasArrived(Puppet puppet) => Vector3.Distance(puppet.Transform.Position, TargetPosition!.Position) < minDistanceToTarget;

    protected abstract void SetOff(AnimatorController controller, Transform target);

    protected virtual void Arrive(AnimatorController controller) { }
}
