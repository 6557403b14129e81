/*
 * Checks how a round ends on the pitch: which pose the hero takes, who stays visible and which
 * camera is on. The constructor prepares a round on a stage with a fixed stadium and seed before
 * each test. The tests then steer through the managers' static instances and step the stage's loop
 * until the effect can be seen.
 */
using Engine;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Pitch;
using Game.Match.Playback;
using Rigward;
using Team = Game.Match.Modes.Team;

namespace Game.Tests.Match;

public sealed class RoundEndTests : IDisposable
{
    private readonly MatchStage stage = new(stadium: 1, seed: 2);

    public RoundEndTests() => stage.Prepare();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The score decides first: 2 to 1 is joy and 1 to 2 is grief, whoever shot last. At 1 to 1 the
    /// last shot decides: the player's own goal or the opponent's miss is joy, his own miss or the
    /// opponent's goal is grief. Player one is the local player here.
    /// </summary>
    [Theory]
    [InlineData(2, 1, Team.PlayerTwoId, true, true)]
    [InlineData(1, 2, Team.PlayerOneId, true, false)]
    [InlineData(1, 1, Team.PlayerOneId, true, true)]
    [InlineData(1, 1, Team.PlayerOneId, false, false)]
    [InlineData(1, 1, Team.PlayerTwoId, false, true)]
    [InlineData(1, 1, Team.PlayerTwoId, true, false)]
    public void AtTheEndOfAMatchTheHeroShowsHowItWent(int own, int opponent, int shooter, bool isGoal, bool celebrates)
    {
        ScoreManager.Instance!.OverrideScore(own, opponent);
        var end = new RoundGoalEndHandler(stage.Team, 1, isMatchOver: () => true);
        // The effect is started and not awaited, because it moves on only while the loop below is
        // running.
        end.PlayMatchEndVFX((uint)shooter, isGoal, isTimeout: true, CancellationToken.None).Forget();
        var (joy, grief) = (Animator.Hash("Celebrate"), Animator.Hash("Fail"));
        var posed = stage.Loop.RunUntil(() => Own.Any(puppet => puppet.AnimatorController.Animator.IsInState(joy) || puppet.AnimatorController.Animator.IsInState(grief)), 5);
        Assert.True(posed);
        // Exactly one footballer of the player's team may take the pose, and he must not be the
        // keeper.
        var hero = Assert.Single(Own, puppet => puppet.AnimatorController.Animator.IsInState(celebrates ? joy : grief));
        Assert.NotEqual(FieldPosition.GoalKeeper, hero.FieldPosition);
    }

    [Fact]
    public void NobodyVanishesWhileTheCameraIsStillFarFromTheScorer()
    {
        CameraManager.Instance.EnableCamera(VirtualCameras.Preparation);
        // One step lets the preparation camera take its place, so the zoom below has a long way to
        // go.
        stage.Loop.Step();
        var scorer = StadiumManager.Instance.Stadium!.NodeController.GetAllNodesWithFootballers(isOpponent: true, [typeof(GoalKeeperNode)])[0].AvatarInNode!;
        CameraManager.Instance.EnableCamera(VirtualCameras.ZoomIn, new ZoomInVirtualCameraData(true, scorer.Transform, scorer.Transform, scorer.ZoomInParticleVFX));
        // Only one step has passed since the switch, so the picture is still far from the scorer.
        // The figures under "Turn" may not be switched off before it gets near.
        stage.Loop.Step();
        Assert.All(stage.Loop.Scenes.FindAll<FootballerAvatar>(), footballer => Assert.True(footballer.Owner.Find("Turn")!.ActiveSelf));
    }

    [Fact]
    public void OnlyTheFirstCameraOfAPresetIsSwitchedOn()
    {
        var presets = stage.Loop.Scenes.FindAll<VirtualCameraController>().ToDictionary(camera => camera.Name, camera => camera.GetComponent<VirtualCamera>()!);
        string[] On() => [.. presets.Where(camera => camera.Value.Enabled).Select(camera => camera.Key)];
        // The copy is made after the dictionary, since ToDictionary throws when a name comes
        // twice. It is therefore checked apart from the others.
        var second = presets["Preparation"].Owner.Duplicate();
        CameraManager.Instance.EnableCamera(VirtualCameras.Preparation);
        Assert.Equal(["Preparation"], On());
        Assert.False(second.GetComponent<VirtualCamera>()!.Enabled);
        CameraManager.Instance.EnableCamera(VirtualCameras.Resolution);
        Assert.Equal(["Resolution"], On());
        // None of the cameras gathered here belongs to this preset, so the one that was on has to
        // go off and nothing takes its place.
        CameraManager.Instance.EnableCamera(VirtualCameras.PackOpening);
        Assert.Empty(On());
    }

    /// <summary>
    /// Rigward.Team is written out because the plain name Team is bound to another type by the
    /// alias above.
    /// </summary>
    private static IEnumerable<Puppet> Own => PuppetLookup.Instance.GetAllPuppets().Where(puppet => puppet.Team == Rigward.Team.Local);
}
