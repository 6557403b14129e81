using Engine;

namespace Rigward;

/// <summary>The ball's way through a round: who has it, and where it lies or flies, one after the other.</summary>
public sealed class BallPath(PuppetsMaster master)
{
    private readonly List<Transform> owners = [];

    public IEnumerable<Transform> Owners => owners;

    /// <summary>At whom the round's last shot goes.</summary>
    public AnimatorController? Goalkeeper { get; set; }

    public void Add(Transform owner) => owners.Add(owner);

    public Puppet PuppetAt(Team team, FieldPosition position) => master.GetOrSpawnPuppet(team, position);
}
