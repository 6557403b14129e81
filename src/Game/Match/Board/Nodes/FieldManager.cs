using System.Runtime.CompilerServices;
using Engine;
using Engine.Container;
using Foundation.Core;
using Foundation.Ui;
using Game.Footballers;
using Game.Match.Modes;
using Game.Match.Pitch;
using Game.Match.Server;
using Rigward;

namespace Game.Match.Board;

/// <summary>Puts footballers onto the pitch and takes them away, for nodes, eyes and the director of the rounds alike.</summary>
public sealed partial class FieldManager : SceneSingleton<FieldManager>
{
    /// <summary>Who showed a footballer last: a card's model, or whoever has just left another node.</summary>
    private readonly ConditionalWeakTable<FootballerData, FootballerAvatar> lastSeen = [];

    [Serialized] private Template footballerTemplate = null!;
    [Serialized] private TeamMaterials localPlayerTeamMaterials = null!, opponentPlayerTeamMaterials = null!;
    [Inject] private Team team = null!;

    private IFieldDataHandler? fieldDataHandler;

    public event Action<FootballerAvatar>? OnFootballerPlaced;
    public event Action<Node>? OnFootballerRemoved;

    /// <summary>Each kind of match has its own, which its scene brings.</summary>
    public IFieldDataHandler FieldDataHandler =>
        fieldDataHandler ??= GetComponent<IFieldDataHandler>() ?? throw new InvalidOperationException($"\"{Owner.Path}\" needs an IFieldDataHandler beside its FieldManager.");

    private static Stadium Stadium => StadiumManager.Instance.Stadium ?? throw new InvalidOperationException("There is no stadium to play in.");

    private static NodeController Nodes => Stadium.NodeController;

    private static PuppetsMaster Rig => PuppetsMaster.Instance ?? throw new InvalidOperationException("The match has no PuppetsMaster.");

    /// <summary>Once the stadium has its nodes.</summary>
    public void Init()
    {
        InitialiseField();
        Rig.Reset();
        Rig.Init();
    }

    public void InitialiseField()
    {
        FieldDataHandler.Setup(Stadium);
        InitialiseRigward();
    }

    public void InitialiseRigward()
    {
        Rig.ClearNodes();
        foreach (var node in (Node[])[.. Nodes.GetAllLocalNodes(), .. Nodes.GetAllOpponentNodes()]) Rig.AddNode(node.Index, node.Transform);
    }

    /// <summary>In place of whoever stands there.</summary>
    public FootballerAvatar PlaceFootballerToNode(Node node, FootballerData footballerData)
    {
        var former = lastSeen.TryGetValue(footballerData, out var seen) ? seen : null;
        var avatar = InstantiateAvatarFor(footballerData, node.IsOpponent);
        if (!node.IsEmpty()) Rig.RemovePuppet(SideOf(node), PositionOf(node));
        avatar.ShowPowersOn(node, Nodes.GetNodeOfOwnLine(avatar.Footballer, node.IsOpponent));
        node.Add(avatar);
        OnFootballerPlaced.RaiseGuarded(this, avatar);
        PlacePuppetToNode(node, avatar);
        if (former is not null) LandAsync(node, avatar, former.Transform.Position).Forget();
        return avatar;
    }

    /// <summary>A footballer who stands on no node yet.</summary>
    public FootballerAvatar InstantiateAvatarFor(FootballerData footballerData, bool isOpponent)
    {
        var avatar = (footballerData.Footballer.ModelTemplate ?? footballerTemplate).Copy<FootballerAvatar>();
        avatar.InitialiseFootballer(footballerData, isOpponent, isOpponent ? opponentPlayerTeamMaterials : localPlayerTeamMaterials);
        lastSeen.AddOrUpdate(footballerData, avatar);
        return avatar;
    }

    public void PlacePuppetToNode(Node node, FootballerAvatar footballerAvatar) => Rig.AddPuppet(
        footballerAvatar.Footballer.Id, footballerAvatar.Owner, SideOf(node), PositionOf(node), node.Index, Stadium.GetGoalCollider(!node.IsOpponent));

    public void RemoveFootballerFromNode(Node node)
    {
        Rig.RemovePuppet(SideOf(node), PositionOf(node));
        node.Clear();
        OnFootballerRemoved.RaiseGuarded(this, node);
    }

    public void CleanAllNodesInLocalClient(Type[] excludedNodeTypes)
    {
        foreach (var node in Nodes.GetAllNodesWithFootballers(excludedNodeTypes)) RemoveFootballerFromNode(node);
    }

    /// <summary>The player is done with his half: his gestures end, and the server hears of it.</summary>
    public void PlayerPressedReady()
    {
        InputManager.Instance?.SwitchInputManagerToNone();
        PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState.ToggleIsReady(true);
        FieldDataHandler.PlayerPressedReady();
    }

    public Puppet? GetPuppet(RigTeam side, FieldPosition position) => Rig.PuppetLookup.GetPuppetByPosition(side, position);

    /// <summary>Everybody has his full powers again, or what his place leaves him of them.</summary>
    public void ResetStatsAndApplyPenalties()
    {
        foreach (var node in Nodes.GetAllNodesWithFootballers([]))
        {
            var avatar = node.AvatarInNode!;
            avatar.StatsHandler.CleanConflictStats();
            avatar.StatsHandler.ApplyDebuff(avatar.FootballerData, node);
            avatar.ResetStatViews();
            avatar.VisualiseFootballerStats();
        }
    }

    public void ResetPuppetsPositions()
    {
        foreach (var node in Nodes.GetAllNodesWithFootballers([])) ResetPuppetPosition(node);
    }

    public void ResetPuppetPosition(Node node)
    {
        // Whoever hangs on the pointer falls, all others are there at once.
        if (node.AvatarInNode is { Held.IsHeld: true } avatar) avatar.Held.Drop(node.Transform.Position);
        else Rig.ResetPuppetPosition(SideOf(node), PositionOf(node));
    }

    /// <summary>He jumps for joy and lands bigger.</summary>
    public void MergePuppetToNode(Node node) => Rig.MergePuppet(SideOf(node), PositionOf(node));

    /// <summary>Until the round's steps have been played.</summary>
    public Task AnimateRoundAsync(CancellationToken cancellationToken) => Rig.PlaySequenceAsync(cancellationToken);

    /// <summary>Onto the centre spot. A keeper who has caught it keeps it, and throws it there when the round begins.</summary>
    public void RepositionBall()
    {
        if (HasBall(RigTeam.Local) || HasBall(RigTeam.Opponent)) return;
        // Else whoever had it last would take it back.
        Rig.Complete();
        if (BallManager.Instance is not { } balls) return;
        balls.DisableBallPhysics();
        balls.Ball.MovementController.Center();
    }

    /// <summary>The side of a player of the match.</summary>
    public RigTeam GetPuppetTeam(int index) => index == team.LocalTeam ? RigTeam.Local : RigTeam.Opponent;

    public RigTeam GetPuppetOtherTeam(RigTeam side) => side == RigTeam.Local ? RigTeam.Opponent : RigTeam.Local;

    private static RigTeam SideOf(Node node) => node.IsOpponent ? RigTeam.Opponent : RigTeam.Local;

    private static FieldPosition PositionOf(Node node) => FieldPositionCalculator.GetPuppetPosition(node.Index);

    private bool HasBall(RigTeam side) => GetPuppet(side, FieldPosition.GoalKeeper) is { AnimatorController.HasBall: true };
}
