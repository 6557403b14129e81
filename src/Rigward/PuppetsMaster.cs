/*
 * Places puppets on numbered nodes, keeps them in the shared PuppetLookup and drives the ball
 * every frame. A round usually goes like this: AddNode for the places, AddPuppet for the players,
 * the AddAction methods for the steps, then PlaySequenceAsync. Clear ends a round but keeps the
 * puppets registered; Reset also forgets them, and ClearNodes the places. Scenes with a serialized
 * sequence spawn their puppets from the template and play by themselves. Everything here needs the
 * lookup that OnCreated fetches.
 */
using System.Numerics;
using Engine;
using Foundation.Core;

namespace Rigward;

/// <summary>The director: places the puppets on the pitch's nodes, collects the steps of a round and plays them.</summary>
public sealed partial class PuppetsMaster : SceneSingleton<PuppetsMaster>
{
    private readonly Dictionary<int, Transform> positionNodes = [];
    /// <summary>
    /// 0.9 until it is set; the setter keeps it within 0.01 and 4, so 0 becomes 0.01 and 10 becomes
    /// 4.
    /// </summary>
    private float slowMotionValue = 0.9f;

    [Serialized] private List<Transform> localTeamNodes = [], opponentTeamNodes = [];
    [Serialized] private BallController ballController = new();
    [Serialized] private Template? puppetTemplate;
    [Serialized] private FieldPosition[] initialLocalPuppetsPositions = [], initialOpponentPuppetsPositions = [];
    /// <summary>
    /// Zero, or anything up to 0.000001, means that SpawnAsync does not wait at all.
    /// </summary>
    [Serialized] private float minimumSecondsBetweenSpawns;
    [Serialized] private bool runOnCreated;

    /// <summary>
    /// Null until OnCreated has run, so nothing that looks up puppets may be called before that.
    /// </summary>
    public PuppetLookup PuppetLookup { get; private set; } = null!;

    /// <summary>Every moment of every puppet that was placed through <see cref="AddPuppet"/>.</summary>
    public event Action<Puppet, AnimationEvent>? OnEventUpdate;

    /// <summary>How fast time goes in key moments.</summary>
    public float SlowMotionValue { get => slowMotionValue; set => slowMotionValue = Math.Clamp(value, 0.01f, 4); }

    /// <summary>-1: chance chooses among variants of a motion.</summary>
    public int ForcedRandomValue { get; set; } = -1;

    /// <summary>Makes the ball known to the puppets.</summary>
    public void Init() => PuppetLookup.AddTransform(ballController.Ball);

    /// <summary>
    /// Throws if the index is taken: call ClearNodes before numbering the nodes again.
    /// </summary>
    public void AddNode(int index, Transform transform) => positionNodes.Add(index, transform);

    public void ClearNodes() => positionNodes.Clear();

    /// <param name="puppetModel">Null: a puppet that is there already, or one to test with.</param>
    /// <param name="goal">What he looks at when nothing else is on.</param>
    public Puppet AddPuppet(int id, SceneObject? puppetModel, Team team, FieldPosition fieldPosition, int nodeId, Transform goal)
    {
        // A model must carry a Puppet component or this throws. Without a model, the puppet
        // registered at the position is used, or a copy of the template.
        var puppet = puppetModel is null ? GetOrSpawnPuppet(team, fieldPosition)
            : puppetModel.GetComponent<Puppet>() ?? throw new ArgumentException("puppetModel does not contain a 'Puppet' Component.", nameof(puppetModel));
        // Has to come before Initialize. The former may be this very puppet, and RemovePuppet
        // finds his entry by the Team and FieldPosition that Initialize overwrites: if he moves
        // from DefenderLeft to ForwardLeft, the DefenderLeft entry must go first.
        if (PuppetLookup.TryGetPuppet(team, id, out var former)) PuppetLookup.RemovePuppet(former);

        // Throws if AddNode was not called for this id.
        var node = positionNodes[nodeId];
        // The parent comes first: the lookup registers it along with the puppet, and ResetPosition
        // later takes him back to it.
        puppet.Owner.SetParent(node.Owner);
        puppet.Transform.Position = node.Position;
        puppet.Initialize(id, team, fieldPosition, PuppetLookup, ballController, node.Rotation);
        // Removing first, which does nothing if he was not subscribed, keeps a puppet that is
        // added twice from reporting each moment twice.
        puppet.OnEventUpdate -= Forward;
        puppet.OnEventUpdate += Forward;
        PuppetLookup.AddPuppet(puppet, team, fieldPosition);
        PuppetLookup.AddTransform(goal);
        puppet.AnimatorController.SetGoalFocus(goal);
        // Stays on until PlaySequenceAsync turns preparation off for all registered puppets.
        puppet.AnimatorController.Prepare(true);
        return puppet;
    }

    public void RemovePuppet(Team team, FieldPosition position)
    {
        // Nobody there is no error, so the caller need not ask first.
        if (!PuppetLookup.TryGetPuppet(team, position, out var puppet)) return;
        puppet.AnimatorController.Reset(true);
        PuppetLookup.RemovePuppet(puppet);
        puppet.OnEventUpdate -= Forward;
    }

    public void ResetPuppetPosition(Team team, FieldPosition position) => PuppetLookup.GetPuppetByPosition(team, position)?.ResetPosition();

    public void MergePuppet(Team team, FieldPosition position) => PuppetLookup.GetPuppetByPosition(team, position)?.AnimatorController.Merge();

    public void CelebratePuppet(Team team, FieldPosition position) =>
        PuppetLookup.GetPuppetByPosition(team, position)?.AnimatorController.Celebrate(position == FieldPosition.ForwardLeft);

    public void FailPuppet(Team team, FieldPosition position) => PuppetLookup.GetPuppetByPosition(team, position)?.AnimatorController.Fail();

    public void SetPuppetsPreparation(bool active)
    {
        foreach (var puppet in PuppetLookup.GetAllPuppets()) puppet.AnimatorController.Prepare(active);
    }

    /// <summary>Ends the round: the puppets come to rest, and its steps are gone.</summary>
    public void Clear()
    {
        foreach (var puppet in PuppetLookup.GetAllPuppets())
        {
            puppet.AnimatorController.Stop();
            puppet.AnimatorController.Reset(false);
        }
        // Time runs normally again, even if the round ended while it was slowed down.
        Time.Scale = 1;
        sequence.Clear();
    }

    public void Reset()
    {
        Clear();
        // Has to happen while the lookup still knows the puppets; once it is cleared, nobody could
        // find them to unsubscribe.
        foreach (var puppet in PuppetLookup.GetAllPuppets()) puppet.OnEventUpdate -= Forward;
        PuppetLookup.Clear();
    }

    /// <summary>The match is over: the ball belongs to nobody any more.</summary>
    public void Complete() => ballController.Finish();

    public Vector3 GetBallMoveDirection() => ballController.MoveDirection;

    /// <summary>Only once there are steps to play.</summary>
    public void SetBallOwnership(Team team, FieldPosition position)
    {
        // Add the steps first: with an empty list this does nothing. Otherwise the ball is put at
        // the puppet's BallBone.
        if (sequence.Count > 0) ballController.Ball.Position = GetOrSpawnPuppet(team, position).AnimatorController.BallBone.Position;
    }

    /// <summary>
    /// Returns a copy, so changing the array leaves the serialized list alone. Any side but Local
    /// gets the opponents' nodes.
    /// </summary>
    public Transform[] GetTeamNodes(Team team) => [.. team == Team.Local ? localTeamNodes : opponentTeamNodes];

    protected override void OnCreated()
    {
        // The instance is shared and static, so it may still hold entries from an earlier scene if
        // Reset was not called there.
        PuppetLookup = PuppetLookup.Instance;
        if (runOnCreated) PlayAuthoredSequenceAsync().Forget();
        ZoDebugger.Register(this);
    }

    protected override void OnDestroyed()
    {
        ZoDebugger.Unregister(this);
        base.OnDestroyed();
    }

    protected override void OnStarted() => PlayAuthoredSequenceAsync().Forget();

    protected override void OnFrame() => ballController.Update();

    private void Forward(Puppet puppet, AnimationEvent moment) => OnEventUpdate?.Invoke(puppet, moment);

    /// <summary>For scenes that bring a round of their own; a match brings none.</summary>
    private async Task PlayAuthoredSequenceAsync()
    {
        Init();
        // The ball is registered even when there is nothing to play, because a match that adds its
        // steps later needs it, too.
        if (sequence.Count == 0) return;
        var cancellation = DestroyedToken;
        // The sides come one after the other, so the opponents start only when the last local
        // puppet has stood for the minimum time.
        await SpawnAsync(Team.Local, initialLocalPuppetsPositions, cancellation);
        await SpawnAsync(Team.Opponent, initialOpponentPuppetsPositions, cancellation);
        await Wait.Seconds(1, cancellation);
        PlaySequenceAsync(cancellation).Forget();
    }

    private async Task SpawnAsync(Team team, FieldPosition[] positions, CancellationToken cancellation)
    {
        foreach (var position in positions)
        {
            PuppetLookup.AddPuppet(GetOrSpawnPuppet(team, position), team, position);
            // Waits after the last one, too: three positions at 0.5 seconds take 1.5 seconds.
            if (minimumSecondsBetweenSpawns > 1e-6f) await Wait.Seconds(minimumSecondsBetweenSpawns, cancellation);
        }
    }

    /// <summary>
    /// Returns the registered puppet or makes one from the template. A new one is not registered
    /// here; AddPuppet and SpawnAsync do that with the result. Throws if there is no node, no
    /// template or no Puppet component on it.
    /// </summary>
    internal Puppet GetOrSpawnPuppet(Team team, FieldPosition position)
    {
        if (PuppetLookup.TryGetPuppet(team, position, out var puppet)) return puppet;
        Log.Warning("[Rigward] Creating a new puppet. This should ONLY be used for testing purposes!!!");
        var nodes = GetTeamNodes(team);
        // Nodes are counted from 0 and positions from 1: value 1 takes node 0, while value 0 gives
        // -1 and is refused below.
        var place = (int)position - 1;
        if (place < 0 || place >= nodes.Length) throw new InvalidOperationException($"[Rigward] There is no place to test a puppet at {team} {position}.");
        var template = puppetTemplate ?? throw new InvalidOperationException("[Rigward] There is no template of a puppet to test with.");
        puppet = template.Copy(nodes[place].Owner).GetComponent<Puppet>() ?? throw new InvalidOperationException("[Rigward] The puppet template has no 'Puppet' component.");
        puppet.Transform.Position = nodes[place].Position;
        // Local puppets look along +Z and opponents along -Z, so the sides face each other.
        // AddPuppet later replaces this rotation with the node's.
        puppet.Initialize(0, team, position, PuppetLookup, ballController, Rotations.Look(team == Team.Opponent ? -Vector3.UnitZ : Vector3.UnitZ, Vector3.UnitY)!.Value);
        return puppet;
    }
}
