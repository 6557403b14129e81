using Foundation.Core;
using Game.Footballers;
using Game.Match.Pitch;
using Game.Match.Server;
using Rigward;

namespace Game.Match.Board;

public sealed class FieldManager : SceneSingleton<FieldManager>
{
    public event Action<FootballerAvatar>? OnFootballerPlaced { add { } remove { } }
    public event Action<Node>? OnFootballerRemoved { add { } remove { } }
    public IFieldDataHandler FieldDataHandler { get; private set; } = default!;
    public void Init() { }
    public void PlaceOpponentNodes() { }
    public void PlayerPressedReady() { }
    public void RepositionBall() { }
    public void ResetStatsAndApplyPenalties() { }
    public void ResetPuppetsPositions() { }
    public FootballerAvatar PlaceFootballerToNode(Node node, FootballerData footballerData) => default!;
    public FootballerAvatar InstantiateAvatarFor(FootballerData footballerData, bool isOpponent) => default!;
    public void RemoveFootballerFromNode(Node node) { }
    public void MergePuppetToNode(Node node) { }
    public Task AnimateRoundAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    public Puppet? GetPuppet(RigTeam team, FieldPosition position) => default!;
    public RigTeam GetPuppetTeam(int index) => default!;
    public RigTeam GetPuppetOtherTeam(RigTeam team) => default!;
}
