/*
 * Turns the playback of a round into effects of camera, pace, crowd and plates. The first round
 * event shown starts the playing state, conflicts add a pause and a shake, and the puppets'
 * animation events carry a shot from the run-up to a goal or a save. End closes the round, when
 * its events are handled or the component is destroyed. Two fields hold this together: isPlaying
 * gates the frame update and the shot effects, and shooter, set from run-up to hit, tells the pace
 * that a run-up is on.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Container;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Pitch;
using Game.Match.Playback;
using Rigward;
using Rules.Footballers;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Show;

/// <summary>Makes a round felt: camera, time, crowd and grass answer to what the footballers do.</summary>
public sealed class RoundShow : Component
{
    private readonly Pace pace = new();

    [Serialized] private RoundEventManager playback = null!;
    [Serialized] private ActionFocus focus = null!;
    [Serialized] private ShotCamera shotCamera = null!;
    [Inject] private Team team = null!;

    private bool isPlaying;

    /// <summary>Runs up to the ball; null as soon as he has hit it.</summary>
    private Puppet? shooter;

    private static StadiumScenery? Scenery => StadiumManager.Instance.Stadium?.GetComponent<StadiumScenery>();

    /// <summary>
    /// The puppets' master and the score manager must exist by now, as their events are taken here.
    /// </summary>
    protected override void OnStarted()
    {
        playback.OnRoundEventShown += Follow;
        playback.OnConflictDecided += FeelTouch;
        playback.OnRoundEventsHandled += End;
        PuppetsMaster.Instance!.OnEventUpdate += FeelShot;
        ScoreManager.Instance!.OnScoreUpdated += ShowScore;
    }

    protected override void OnFrame()
    {
        if (isPlaying) pace.Keep(isRunUp: shooter is not null);
    }

    protected override void OnDestroyed() => End();

    private void Follow(RoundEvent roundEvent)
    {
        // End leaves the shot camera as it is, so the last shot's picture is put away only by the
        // first event of the next round.
        if (!isPlaying) shotCamera.Hide();
        isPlaying = true;
        focus.Direction = DirectionOf(roundEvent.AttackerPlayer());
        // Without a pass the receiver is cleared, so that the focus does not keep the one from the
        // event before.
        focus.Receiver = roundEvent.PassEvent is { } pass ? RoundEventNodes.NodeAt(pass.PassNode)?.AvatarInNode?.Transform : null;
        Cheer(roundEvent.ShootEvent is null ? 0.35f : 0.6f);
    }

    private void FeelTouch(ConflictEvent conflict)
    {
        pace.Pause(0.09f);
        focus.Shake(0.07f);
        // The ball changes sides: if the local team attacked and lost, the direction goes from 1
        // to -1.
        if (!conflict.AttackerWon) focus.Direction = -DirectionOf(conflict.AttackerPlayerId);
        // Both nodes must still hold their footballers at this moment, since the burst and the
        // plates are placed by them.
        var (attacker, defender) = (RoundEventNodes.NodeAt(conflict.AttackerNode)!.AvatarInNode!, RoundEventNodes.NodeAt(conflict.DefenderNode)!.AvatarInNode!);
        PitchBursts.Instance?.Play("hit", (attacker.Transform.Position + defender.Transform.Position) / 2 + new Vector3(0, 0.5f, 0));
        var (winner, loser) = conflict.AttackerWon ? (attacker, defender) : (defender, attacker);
        winner.Plate.ShowDuel(won: true);
        loser.Plate.ShowDuel(won: false);
        // Only the number that has decided it flashes.
        winner.StatsViewHandler.PlayConflictAnimation(isAttacker: conflict.AttackerWon);
    }

    private void FeelShot(Puppet puppet, AnimationEvent moment)
    {
        // Whoever was about to shoot when the round was cut short still does: nobody would bring the pace back.
        if (!isPlaying) return;
        switch (moment)
        {
            case AnimationEvent.RunToShoot:
                shooter = puppet;
                shotCamera.Show(puppet);
                ShowPowers(puppet, true);
                break;
            case AnimationEvent.Shoot:
                // Cleared at the hit, so that the next frame no longer counts as a run-up and End
                // has no shot to drop.
                shooter = null;
                shotCamera.FollowBall();
                ShowPowers(puppet, false);
                pace.Pause(0.08f);
                focus.Shake(0.05f);
                break;
            case AnimationEvent.Goal:
                pace.Pause(0.5f, 0.35f);
                focus.Shake(0.16f);
                Cheer(1);
                // The keeper tells of it.
                if (puppet.Team == RigTeam.Opponent) PitchBursts.Instance?.Play("goal", StadiumManager.Instance.Stadium!.OpponentGoalAreaCollider.Transform.Position);
                break;
            case AnimationEvent.Save:
                pace.Pause(0.5f, 0.35f);
                focus.Shake(0.08f);
                break;
        }
    }

    /// <summary>The numbers that decide the shot.</summary>
    private static void ShowPowers(Puppet shooter, bool shown)
    {
        var footballer = shooter.GetComponent<FootballerAvatar>()!;
        footballer.Plate.ShowShot(shown ? new ShootPower(ShotPowers.StrengthOf(footballer)) : null);
        // The keeper is looked for on the side opposite the shooter. Without one, only the
        // shooter's own plate has changed.
        if (FieldManager.Instance!.GetPuppet(shooter.Team.OtherSide(), FieldPosition.GoalKeeper)?.GetComponent<FootballerAvatar>() is not { } keeper) return;
        if (!shown)
        {
            keeper.StatsViewHandler.DimAllStats();
            return;
        }
        keeper.StatsViewHandler.StopDim();
        // The keeper's first number is overwritten with his whole resistance, the defenders' help
        // included, so that it can be compared with the shooter's strength.
        keeper.StatsViewHandler.StatsViews[0].StatText.Text = ShotPowers.ResistanceOf(keeper).ToString(CultureInfo.InvariantCulture);
        (keeper.IsOpponent ? footballer : keeper).Plate.StandAtFeet();
    }

    private void End()
    {
        // Both the end of the events and the destruction lead here; the second call finds nothing
        // to do and leaves the time scale alone.
        if (!isPlaying) return;
        (isPlaying, Time.Scale) = (false, 1);
        // The round was cut short: his shot is no longer followed.
        if (shooter.Exists() && shooter.GetComponent<FootballerAvatar>()!.Plate is var plate && plate.Exists()) plate.DropShot();
        shooter = null;
        focus.Receiver = null;
    }

    private void ShowScore(int localScore, int opponentScore) => Scenery?.SetScore(localScore, opponentScore);

    private float DirectionOf(uint attacker) => attacker == team.LocalTeam ? 1 : -1;

    private static void Cheer(float part)
    {
        if (Scenery is { } scenery) scenery.Cheer = part;
    }
}
