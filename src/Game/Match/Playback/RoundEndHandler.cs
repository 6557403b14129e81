using System.Numerics;
using Engine;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Pitch;
using Rigward;

namespace Game.Match.Playback;

/// <summary>What the ends of all rounds have in common.</summary>
/// <param name="round">By now the match may already count the next one.</param>
/// <param name="isMatchOver">With the score after this round.</param>
public abstract class RoundEndHandler(int round, Func<bool> isMatchOver) : IRoundEndHandler, IRoundEndVFXHandler
{
    private const double Breath = 0.25, BeforeTurn = 2.2, TurnSeconds = 0.3, Pose = 4;

    protected int Round => round;

    private static PuppetsMaster Director => PuppetsMaster.Instance!;

    public abstract bool CanHandle(IRoundEventHandler? roundEventHandler);

    public abstract Task Handle(CancellationToken cancellationToken);

    public abstract void HandleMatchAnalytics();

    public bool ShouldZoomIn(CancellationToken cancellationToken) => !cancellationToken.IsCancellationRequested && isMatchOver();

    public async Task PlayRoundEndVFX(uint playerId, uint footballerNodeId, bool isGoal, CancellationToken cancellationToken)
    {
        await ShowShooterAsync(playerId, footballerNodeId, isGoal, cancellationToken);
        await Wait.Seconds(Pose, cancellationToken).QuietCancel();
    }

    public async Task PlayMatchEndVFX(uint playerId, bool isGoal, bool isTimeout, CancellationToken cancellationToken)
    {
        var hero = ChooseHero();
        if (await Wait.Seconds(BeforeTurn, cancellationToken).QuietCancel()) return;
        // The camera will not see his back first.
        if (hero?.AvatarInNode is { } footballer) TurnTo(hero, PuppetLookup.Instance.AddTransform(footballer.Transform.Position - Vector3.UnitZ));
        if (await Wait.Seconds(TurnSeconds, cancellationToken).QuietCancel()) return;
        var score = ScoreManager.Instance!;
        // A cut: he may stand at the other end, and on a flight there the title would lie over an empty pitch.
        if (ShouldZoomIn(cancellationToken) && CloseUpOf(hero?.AvatarInNode, score.LocalScore > score.OpponentScore) is { } closeUp)
            CameraManager.Instance.CutTo(VirtualCameras.ZoomIn, closeUp);
        if (await Wait.Seconds(Breath, cancellationToken).QuietCancel()) return;
        var isOwnShot = FieldManager.Instance!.GetPuppetTeam((int)playerId) == RigTeam.Local;
        if (hero is not null) PlayMatchEndAnimationAsync(hero, Celebrates(score, isGoal, isTimeout, isOwnShot), cancellationToken).Forget();
        await Wait.Seconds(Pose, cancellationToken).QuietCancel();
    }

    protected static async Task ShowShooterAsync(uint playerId, uint footballerNodeId, bool isGoal, CancellationToken cancellationToken)
    {
        if (await Wait.Seconds(Breath, cancellationToken).QuietCancel()) return;
        var (side, position) = (FieldManager.Instance!.GetPuppetTeam((int)playerId), FieldPositionCalculator.GetPuppetPosition((int)footballerNodeId));
        if (CloseUpOf(RoundEventNodes.NodeAt(footballerNodeId)?.AvatarInNode, celebrates: isGoal && side == RigTeam.Local) is { } closeUp)
        {
            // A flight to an opponent leads through the player's own goal: its bar would cross his face.
            if (side == RigTeam.Local) CameraManager.Instance.EnableCamera(VirtualCameras.ZoomIn, closeUp);
            else CameraManager.Instance.CutTo(VirtualCameras.ZoomIn, closeUp);
        }
        Face(side, position, Camera.Main!.Transform);
        if (isGoal) CelebrateTogetherAsync(side, position, cancellationToken).Forget();
        else Director.FailPuppet(side, position);
    }

    /// <summary>A level score counts as a success when the last moment was one.</summary>
    private static bool Celebrates(ScoreManager score, bool isGoal, bool isTimeout, bool isOwnShot) =>
        score.LocalScore > score.OpponentScore || (score.LocalScore == score.OpponentScore && (!isTimeout || isGoal == isOwnShot));

    private static async Task PlayMatchEndAnimationAsync(Node hero, bool celebrates, CancellationToken cancellationToken)
    {
        var position = FieldPositionCalculator.GetPuppetPosition(hero.Index);
        TurnTo(hero, Camera.Main!.Transform);
        if (celebrates) await Director.CelebratePuppet(RigTeam.Local, position, Camera.Main!.Transform, cancellationToken);
        else Director.FailPuppet(RigTeam.Local, position);
    }

    /// <summary>The match is over: he looks at nothing else any more.</summary>
    private static void TurnTo(Node hero, Transform target) =>
        FieldManager.Instance!.GetPuppet(RigTeam.Local, FieldPositionCalculator.GetPuppetPosition(hero.Index))?.AnimatorController.LookToTarget(target);

    /// <summary>First the scorer, then one after the other whoever plays with him.</summary>
    private static async Task CelebrateTogetherAsync(RigTeam side, FieldPosition scorer, CancellationToken cancellationToken)
    {
        Director.CelebratePuppet(side, scorer);
        foreach (var node in StadiumManager.Instance.Stadium!.NodeController.GetAllNodesWithFootballers(side == RigTeam.Opponent, []))
        {
            var position = FieldPositionCalculator.GetPuppetPosition(node.Index);
            if (position == scorer) continue;
            if (await Wait.Seconds(Chance.Between(0.05f, 0.2f), cancellationToken).QuietCancel()) return;
            Director.CelebratePuppet(side, position);
        }
    }

    /// <summary>He turns there until he has shown how he feels.</summary>
    private static void Face(RigTeam side, FieldPosition position, Transform target)
    {
        PuppetLookup.Instance.AddTransform(target);
        FieldManager.Instance!.GetPuppet(side, position)?.AnimatorController.SetLookFocus(target);
    }

    private static ZoomInVirtualCameraData? CloseUpOf(FootballerAvatar? footballer, bool celebrates) =>
        footballer is null ? null : new ZoomInVirtualCameraData(celebrates, footballer.Transform, footballer.Transform, footballer.ZoomInParticleVFX);

    /// <summary>Any of the player's field players; without one the keeper. Null when he is missing, too.</summary>
    private static Node? ChooseHero()
    {
        var nodes = StadiumManager.Instance.Stadium!.NodeController;
        var fieldPlayers = nodes.GetAllNodesWithFootballers(isOpponent: false, [typeof(GoalKeeperNode)]);
        var hero = fieldPlayers.Length > 0 ? Chance.Pick(fieldPlayers) : nodes.IndexToNode(0);
        return hero?.AvatarInNode is null ? null : hero;
    }
}
