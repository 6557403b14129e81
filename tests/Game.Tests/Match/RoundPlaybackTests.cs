/*
 * Plays rounds as the server has decided them and watches what can be seen of them: ball, figures,
 * plates and camera. Each test builds its own MatchStage from a stadium and a seed that bring up
 * the scene it needs. Prepare makes the next round ready, HandleLastReceivedRoundEvents starts to
 * show it, and its task is completed when the show is over, provided that the loop is stepped
 * meanwhile. The checks hang on the events raised on the way or stand between two steps.
 */
using System.Numerics;
using Engine;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Pitch;
using Game.Match.Playback;
using Game.Match.Show;
using Rigward;
using Rules.Footballers;
using Zelmora.Gameplay.UserProto;

namespace Game.Tests.Match;

public class RoundPlaybackTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(7)]
    public void EveryRoundOfAMatchEndsByItsMotionsAndWithItsScore(int stadium)
    {
        using var stage = new MatchStage(stadium, seed: 7);
        RoundEventManager.Instance!.OnRoundEventShown += shown =>
        {
            // A pass has to stay within one team, so both of its nodes must lie on the same half.
            if (shown.PassEvent is { } pass) Assert.Equal(IsOpponent(pass.AttackerNode), IsOpponent(pass.PassNode));
        };
        while (!stage.Match.IsOver)
        {
            stage.Prepare();
            // The limit turns a round whose motions never end into a failure instead of a test
            // that hangs.
            stage.Loop.Run(RoundEventManager.Instance!.HandleLastReceivedRoundEvents(), limit: 100);
            Assert.Empty(stage.Errors);
            // Players[0] is the local side. The shown score has to agree with the match after
            // every round, not only at the end.
            Assert.Equal((stage.Match.Players[0].Goals, stage.Match.Players[1].Goals), (ScoreManager.Instance!.LocalScore, ScoreManager.Instance.OpponentScore));
        }

        static bool IsOpponent(uint node) => StadiumManager.Instance.Stadium!.NodeController.IndexToNode((int)node)!.IsOpponent;
    }

    [Fact]
    public void TheOpponentsKeeperHasTheLevelThatTheServerReckonsWith()
    {
        using var stage = new MatchStage(stadium: 4, seed: 7);
        stage.Prepare();
        var keeper = FieldManager.Instance!.GetPuppet(Rigward.Team.Opponent, FieldPosition.GoalKeeper)!.GetComponent<FootballerAvatar>()!;
        // The level on the pitch is compared with the one in the match's own squad, so that the
        // picture and the reckoning cannot drift apart.
        Assert.Equal(stage.Match.Players[1].Squad.KeeperLevel, keeper.StatsHandler.Level);
    }

    /// <summary>The picture leads from the shooter to the goal, on whichever side it is.</summary>
    [Theory]
    [InlineData(Rigward.Team.Local)]
    [InlineData(Rigward.Team.Opponent)]
    public void NobodyStandsBeforeAShotAndTheWholeGoalIsSeen(Rigward.Team side)
    {
        using var stage = new MatchStage(stadium: 1, seed: 2);
        // Rounds are prepared and passed over until one ends with a shot by the wanted side. The
        // condition compares two answers: whether the shooter is the local player, and whether the
        // local side is wanted. For the opponent's side the search goes on as long as the shooter
        // is the local player.
        do stage.Prepare();
        while (stage.Server.LastReceivedRoundEvents![^1].ShootEvent is not { } shot || shot.AttackerPlayerId == stage.Team.LocalTeam != (side == Rigward.Team.Local));
        var (shooter, isOver) = ((Puppet?)null, false);
        // Subscribed before the playback starts, so that the shot cannot be missed. A goal and a
        // save both count as the end of the shot.
        PuppetsMaster.Instance!.OnEventUpdate += (puppet, moment) =>
        {
            if (moment == AnimationEvent.Shoot) shooter = puppet;
            isOver |= moment is AnimationEvent.Goal or AnimationEvent.Save;
        };
        var (footballers, hidden) = (stage.Loop.Scenes.FindAll<FootballerAvatar>(), new HashSet<FootballerAvatar>());
        var playback = RoundEventManager.Instance!.HandleLastReceivedRoundEvents();
        Assert.True(RunUntil(() => shooter is not null, 60));
        // The point lies one unit above the shooter's feet, so it is his body that has to be seen
        // and not the ground he stands on.
        var (place, ball) = (Seen(shooter!.Transform.Position + Vector3.UnitY), Seen(BallManager.Instance!.Ball.Transform.Position));
        Assert.All([place, ball], AssertInPicture);
        Assert.DoesNotContain(stage.Loop.Scenes.FindAll<FootballerAvatar>(), other => other.Owner != shooter.Owner && other.Owner.Find("Turn")!.ActiveSelf && Covers(other, place));

        Assert.True(RunUntil(() => isOver, 5));
        // The local side shoots towards positive Z, so the goal to be seen is at 7 for it and at
        // -7 for the opponent. Both posts in the picture mean that the whole width is in it.
        foreach (var post in (float[])[-2.1f, 2.1f]) AssertInPicture(Seen(new Vector3(post, 1.2f, side == Rigward.Team.Local ? 7 : -7)));
        // This wait goes straight to the loop and not through RunUntil below, because whoever was
        // hidden may come back now.
        Assert.True(stage.Loop.RunUntil(() => playback.IsCompleted, 10));

        // Whoever has made room does not come back before it is over.
        bool RunUntil(Func<bool> condition, double limit) => stage.Loop.RunUntil(() =>
        {
            // Everybody who was hidden once is kept in the set, and each check of the condition
            // demands that nobody in it is drawn again.
            hidden.UnionWith(footballers.Where(footballer => !footballer.RendererToggler.IsRendered));
            Assert.DoesNotContain(hidden, footballer => footballer.RendererToggler.IsRendered);
            return condition();
        }, limit);

        static Vector3 Seen(Vector3 point) => Camera.Main!.WorldToViewport(point);
        // The view runs from 0 to 1 in both directions, and the top tenth does not count as seen.
        // Z has to be positive, as a point behind the camera could otherwise pass by its X and Y.
        static void AssertInPicture(Vector3 seen) => Assert.True(seen is { X: > 0 and < 1, Y: > 0 and < 0.9f, Z: > 0 }, $"Seen at {seen}.");
        static bool Covers(FootballerAvatar other, Vector3 place)
        {
            var body = Seen(other.Transform.Position + Vector3.UnitY);
            // He covers the place if he is nearer to the camera and less than a tenth of the
            // picture away in both directions. For a place at 0.50 and 0.40, a nearer body at 0.55
            // and 0.45 covers it and one at 0.65 and 0.45 does not.
            return body.Z > 0 && body.Z < place.Z && MathF.Max(MathF.Abs(body.X - place.X), MathF.Abs(body.Y - place.Y)) < 0.1f;
        }
    }

    [Fact]
    public void TheBallNeverLeapsAndEndsInTheKeepersHandsOrPassesHimByIntoTheGoal()
    {
        using var stage = new MatchStage(stadium: 5, seed: 4);
        var ball = BallManager.Instance!.Ball.Transform;
        var ends = new List<(AnimationEvent Moment, float ToHands, Vector3 Ball)>();
        PuppetsMaster.Instance!.OnEventUpdate += (keeper, moment) =>
        {
            // Distance and position are noted at the moment of the event, because the ball moves
            // on afterwards.
            if (moment is AnimationEvent.Save or AnimationEvent.Goal) ends.Add((moment, Vector3.Distance(keeper.AnimatorController.BallBone.Position, ball.Position), ball.Position));
        };
        while (!stage.Match.IsOver)
        {
            stage.Prepare();
            var playback = RoundEventManager.Instance!.HandleLastReceivedRoundEvents();
            // He who has it comes home first.
            stage.Loop.Step();
            while (!playback.IsCompleted)
            {
                // Both checks after the step need the old place. With a keeper at Z 6, a ball that
                // goes from 5.8 to 6.2 has passed his line, since 6.2 / 6 is above 1, and must
                // then be more than half a unit beside him. Dividing by his Z makes this hold for
                // both goals.
                var before = ball.Position;
                stage.Loop.Step();
                // The ball may go 0.8 units in one step at most; anything longer would be seen as
                // a leap.
                Assert.InRange(Vector3.Distance(before, ball.Position), 0, 0.8f);
                // Whoever has saved it lifts it over his head, and a little behind.
                foreach (var keeper in PuppetLookup.Instance.GetAllPuppets().Where(puppet => puppet is { FieldPosition: FieldPosition.GoalKeeper, AnimatorController.HasBall: false }).Select(puppet => puppet.Transform.Position))
                    if (MathF.Abs(before.Z) < MathF.Abs(keeper.Z) && ball.Position.Z / keeper.Z > 1) Assert.True(MathF.Abs(ball.Position.X - keeper.X) > 0.5f, $"The ball goes through the keeper at {ball.Position}.");
            }
        }
        // The match must have brought at least one save and one goal, for the two checks below
        // would also pass on an empty list.
        Assert.Equal(2, ends.DistinctBy(end => end.Moment).Count());
        Assert.All(ends.Where(end => end.Moment == AnimationEvent.Save), save => Assert.InRange(save.ToHands, 0, 0.75f));
        // A goal counts only if the ball is well between the posts and around the goal line at 7,
        // on either side.
        Assert.All(ends.Where(end => end.Moment == AnimationEvent.Goal), goal => Assert.True(MathF.Abs(goal.Ball.X) < 1.8f && MathF.Abs(goal.Ball.Z) is > 6.8f and < 7.4f, $"{goal.Ball}"));
    }

    [Fact]
    public void WhatTheLoserOfADuelHadNeverHidesWhatTheWinnerHasLeft()
    {
        using var stage = new MatchStage(stadium: 5, seed: 4);
        var (duels, playback) = (0, RoundEventManager.Instance!);
        playback.OnConflictDecided += duel =>
        {
            var (attacker, defender) = (PlateAt(duel.AttackerNode), PlateAt(duel.DefenderNode));
            // The comparison binds first: if the attacker's plate has index 7 and the defender's
            // 5, the attacker must have won. The winner's plate stands later among its siblings,
            // so that the loser's does not hide it.
            Assert.True(attacker > defender == duel.AttackerWon);
            Assert.Equal((typeof(AttackPower), typeof(DefendPower)), (NumberShownAt(duel.AttackerNode), NumberShownAt(duel.DefenderNode)));
            // What they have brought is taken from each other: it lasts for one of them at most.
            Assert.True(StatsAt(duel.AttackerNode).GetStat<AttackPower>()!.IsMinimumValue || StatsAt(duel.DefenderNode).GetStat<DefendPower>()!.IsMinimumValue);
            duels++;
        };
        stage.Prepare();
        stage.Loop.Run(playback.HandleLastReceivedRoundEvents());
        // The checks above run only when a duel is decided; the count proves that they have run
        // more than once.
        Assert.True(duels > 1);
        Assert.Empty(stage.Errors);

        static FootballerAvatar AvatarAt(uint node) => StadiumManager.Instance.Stadium!.NodeController.IndexToNode((int)node)!.AvatarInNode!;
        static int PlateAt(uint node) => AvatarAt(node).Plate.Owner.SiblingIndex;
        static FootballerStatsHandler StatsAt(uint node) => AvatarAt(node).StatsHandler;
        // Single throws unless exactly one number counts, so this also checks that the other one
        // is dimmed during a duel.
        static Type NumberShownAt(uint node) => AvatarAt(node).StatsViewHandler.StatsViews.Single(view => view.Counts).StatsToView!.GetType();
    }

    [Fact]
    public void APassThatEndsBehindItsReceiversFeetIsSoonTaken()
    {
        using var stage = new MatchStage(stadium: 1, seed: 201);
        double? passed = null;
        var longest = 0.0;
        // Notes the time of a pass by a field player and leaves the old value at any other event.
        // A keeper's throw is not measured.
        PuppetsMaster.Instance!.OnEventUpdate += (passer, moment) => passed = moment == AnimationEvent.Pass && passer.FieldPosition != FieldPosition.GoalKeeper ? Time.Now : passed;
        while (stage.Match.Round < 5) stage.Prepare();
        // The rounds before the fifth were only prepared; this one alone is shown.
        var playback = RoundEventManager.Instance!.HandleLastReceivedRoundEvents();
        while (!playback.IsCompleted)
        {
            stage.Loop.Step();
            if (passed is not { } then) continue;
            // The time grows with every step until somebody has the ball, and then the measuring
            // stops until the next pass. A pass at 12.0 that is taken at 13.4 makes 1.4.
            longest = Math.Max(longest, Time.Now - then);
            if (PuppetLookup.Instance.GetAllPuppets().Any(puppet => puppet.AnimatorController.HasBall)) passed = null;
        }
        // The lower bound matters too: the value starts at 0 and would stay there if no pass had
        // been measured.
        Assert.InRange(longest, 0.1, 2);
    }

    [Fact]
    public void AShotThatComesAfterItsRoundWasCutShortLeavesNoTrace()
    {
        using var stage = new MatchStage(stadium: 4, seed: 1);
        var (isRunUp, isShot) = (false, false);
        // Both flags stay set once they are set, so a later event cannot wipe out what the waits
        // below look for.
        PuppetsMaster.Instance!.OnEventUpdate += (_, moment) => (isRunUp, isShot) = (isRunUp || moment == AnimationEvent.RunToShoot, isShot || moment == AnimationEvent.Shoot);
        stage.Prepare();
        var playback = RoundEventManager.Instance!.HandleLastReceivedRoundEvents();
        Assert.True(stage.Loop.RunUntil(() => isRunUp, 30));
        Assert.Single(stage.Loop.Scenes.FindAll<StatPlate>(), ShowsShot);
        // The round is stopped during the run-up, while exactly one plate shows the shot. The
        // figure still finishes its motion, so the shot is reported after the stop.
        RoundEventManager.Instance.StopVisualisation(StopVisualisationReason.Timeout);
        Assert.True(stage.Loop.RunUntil(() => playback.IsCompleted && isShot, 10));
        // The show may have slowed the game down for the shot. The speed has to be back at 1 and
        // the plate's shot hidden, although the shot came too late.
        Assert.True(stage.Loop.RunUntil(() => Time.Scale == 1, 5), $"The game still goes at {Time.Scale}.");
        Assert.DoesNotContain(stage.Loop.Scenes.FindAll<StatPlate>(), ShowsShot);

        static bool ShowsShot(StatPlate plate) => plate.Owner.Find("Shot")!.ActiveSelf;
    }

    /// <summary>Steps end with the game, when the pitch is gone already.</summary>
    [Theory]
    [InlineData(RoundEvent.EventOneofCase.ConflictEvent)]
    [InlineData(RoundEvent.EventOneofCase.ShootEvent)]
    public void TheGameClosesQuietlyInTheMiddleOfARound(RoundEvent.EventOneofCase moment)
    {
        // There is no using here: the stage is disposed by hand in the middle of a round, and its
        // errors are read afterwards.
        var stage = new MatchStage(stadium: 4, seed: 7);
        // A completed task stands for "no round is running", so the loop below prepares the first
        // round by itself.
        var (playback, isShown) = (Task.CompletedTask, false);
        RoundEventManager.Instance!.OnRoundEventShown += shown => isShown = shown.EventCase == moment;
        while (!isShown)
        {
            // Whenever a round ends without the wanted event, the next one is prepared and
            // started. The stage is then closed right after the step in which the event was shown.
            if (playback.IsCompleted)
            {
                stage.Prepare();
                playback = RoundEventManager.Instance.HandleLastReceivedRoundEvents();
            }
            stage.Loop.Step();
        }
        stage.Dispose();
        Assert.Empty(stage.Errors);
    }
}
