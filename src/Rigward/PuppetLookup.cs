/*
 * Keeps puppets under two keys, instance id and side with position, and transforms under their
 * instance id. PuppetsMaster registers puppets, nodes, goals and the ball here, then hands the
 * lookup to the puppets and to the actions it plays. Instance is static and shared, so entries
 * outlive a scene until they are removed or Clear is called. AddPuppet and RemovePuppet have to
 * keep the dictionaries in step.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Finds puppets by side and position, by footballer or by instance id, and the places that animator parameters name.</summary>
public sealed class PuppetLookup
{
    private static PuppetLookup? instance;

    private readonly Dictionary<int, Puppet> puppetPerInstanceID = [];
    private readonly Dictionary<int, Transform> transformPerInstanceID = [];
    private readonly Dictionary<Team, Dictionary<FieldPosition, Puppet>> puppetPerTeam = new() { [Team.Local] = [], [Team.Opponent] = [] };

    public static PuppetLookup Instance => instance ??= new PuppetLookup();

    /// <summary>One that stands there already is reported, and no longer found by its position.</summary>
    public void AddPuppet(Puppet puppet, Team team, FieldPosition fieldPosition)
    {
        if (TryGetPuppet(team, fieldPosition, out _)) Log.Error($"[Rigward] There is already another Puppet for {team}:{fieldPosition}!");
        // Clear drops the entries of both sides as well, so the inner dictionary may have to be
        // made anew.
        if (!puppetPerTeam.TryGetValue(team, out var positions)) puppetPerTeam[team] = positions = [];
        // A puppet displaced here stays in puppetPerInstanceID, so GetAllPuppets still returns it.
        positions[fieldPosition] = puppet;
        puppetPerInstanceID[puppet.InstanceId] = puppet;
        var node = puppet.Transform.Parent;
        Log.Info($"[Rigward] AddPuppet {team} {fieldPosition}: {puppet.InstanceId}/{node?.InstanceId}");
        AddTransform(puppet.Transform);
        // The parent is registered only if it is set by now, so attach the puppet to its node
        // before calling AddPuppet.
        if (node is not null) AddTransform(node);
    }

    public void RemovePuppet(Puppet puppet)
    {
        // Goes by the puppet's present Team and FieldPosition: call this before they change, or
        // the old entry stays behind.
        if (puppetPerTeam.TryGetValue(puppet.Team, out var positions)) positions.Remove(puppet.FieldPosition);
        puppetPerInstanceID.Remove(puppet.InstanceId);
        transformPerInstanceID.Remove(puppet.Transform.InstanceId);
        // May rebuild the table, which breaks a running foreach over GetAllPuppets; copy the
        // puppets first if you remove some in a loop.
        puppetPerInstanceID.TrimExcess();
    }

    /// <summary>
    /// The indexer overwrites, so registering the same transform again does no harm, where Add
    /// would throw.
    /// </summary>
    public void AddTransform(Transform transform) => transformPerInstanceID[transform.InstanceId] = transform;

    /// <summary>Makes an empty object there.</summary>
    public Transform AddTransform(Vector3 position)
    {
        var place = new SceneObject("Place").Transform;
        place.Position = position;
        AddTransform(place);
        return place;
    }

    public void RemoveTransform(Transform transform) => transformPerInstanceID.Remove(transform.InstanceId);

    // PERF: runners look through them in every frame, and an IEnumerable would leave garbage each time.
    public Dictionary<int, Puppet>.ValueCollection GetAllPuppets() => puppetPerInstanceID.Values;

    /// <param name="instanceID">Of the puppet, or of its own transform.</param>
    public bool TryGetPuppet(int instanceID, [NotNullWhen(true)] out Puppet? puppet)
    {
        if (puppetPerInstanceID.TryGetValue(instanceID, out puppet)) return true;
        // The id may belong to a transform instead. If that is a node, a goal or the ball, no
        // puppet matches and the answer is false, with puppet still null from the first lookup.
        if (transformPerInstanceID.TryGetValue(instanceID, out var transform))
        {
            foreach (var each in puppetPerInstanceID.Values)
            {
                if (each.Transform != transform) continue;
                puppet = each;
                return true;
            }
        }
        return false;
    }

    public bool TryGetPuppet(Team team, int id, [NotNullWhen(true)] out Puppet? puppet)
    {
        puppet = puppetPerTeam.TryGetValue(team, out var positions) ? positions.Values.FirstOrDefault(each => each.Id == id) : null;
        return puppet is not null;
    }

    public bool TryGetPuppet(Team team, FieldPosition fieldPosition, [NotNullWhen(true)] out Puppet? puppet)
    {
        // None is refused before the dictionaries are asked, and callers such as RequirePuppet
        // rely on that to reject an unset side or position.
        puppet = team == Team.None || fieldPosition == FieldPosition.None ? null : GetPuppetByPosition(team, fieldPosition);
        return puppet is not null;
    }

    public bool TryGetTransform(int instanceID, [NotNullWhen(true)] out Transform? transform) => transformPerInstanceID.TryGetValue(instanceID, out transform);

    /// <summary>
    /// An unknown side and an empty position both give null, hence the ?. at the callers.
    /// </summary>
    public Puppet? GetPuppetByPosition(Team team, FieldPosition position) => puppetPerTeam.GetValueOrDefault(team)?.GetValueOrDefault(position);

    public Team GetOpponentTeam(Puppet puppet) => puppet.Team.OtherSide();

    public void Clear()
    {
        puppetPerInstanceID.Clear();
        transformPerInstanceID.Clear();
        puppetPerTeam.Clear();
    }
}
