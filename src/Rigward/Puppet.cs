/*
 * Holds a footballer's identity and hands his animation events on to listeners, while
 * AnimatorController does the moving; Initialize has to run before Team and FieldPosition mean
 * anything.
 */
using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>A footballer on the pitch: who he is, and how he is moved.</summary>
public sealed class Puppet : Component
{
    [Serialized] public AnimatorController AnimatorController { get; private set; } = null!;

    public event Action<Puppet, AnimationEvent>? OnEventUpdate;

    /// <summary>The footballer's definition; 0 for one that only tests.</summary>
    public int Id { get; internal set; }

    public Team Team { get; internal set; }

    public FieldPosition FieldPosition { get; internal set; }

    /// <summary>
    /// Can run twice for one puppet: GetOrSpawnPuppet sets up a test puppet with id 0, then
    /// PuppetsMaster.AddPuppet repeats it with the caller's id and the node's rotation.
    /// </summary>
    public void Initialize(int id, Team team, FieldPosition fieldPosition, PuppetLookup puppetLookup, BallController ballController, Quaternion rotation)
    {
        (Id, Team, FieldPosition) = (id, team, fieldPosition);
        AnimatorController.Initialize(puppetLookup, ballController, rotation);
    }

    public void EventUpdate(AnimationEvent eventName) => OnEventUpdate?.Invoke(this, eventName);

    public void ResetPosition()
    {
        // Without a parent he stays where he is, but the animator is still reset.
        if (Transform.Parent is { } node) Transform.Position = node.Position;
        AnimatorController.Reset(true);
    }

    public override string ToString() => $"{Team}:{FieldPosition}";
}
