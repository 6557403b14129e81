/*
 * Plays the end of a round on a MatchStage and checks what is shown, what the server is told and
 * which state is asked for next. Most tests call Enter, which prepares a round and then, through
 * Show, moves the state machine into PvPRoundResultState. They send RoundStarted or GameFinished
 * before or during the show, and AssertNext waits for the state that must follow. The game
 * advances as the stage's loop is run, so waits are RunUntil calls with a condition, a limit or
 * both. xunit builds a new instance for each test, and with it a new stage that Dispose tears
 * down.
 */
using System.Net;
using System.Net.Sockets;
using System.Numerics;
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Pitch;
using Game.Match.Playback;
using Game.Match.Server;
using Game.Progression;
using Rigward;
using Zelmora.Gameplay.UserProto;

namespace Game.Tests.Match;

/// <summary>What follows a round, whoever is faster: the client that shows it or the server.</summary>
public sealed class RoundResultTests : IDisposable
{
    private readonly MatchStage stage = new(stadium: 2, seed: 3);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheServerHearsOnceThatARoundHasBeenSeenAndThenSendsTheNext()
    {
        // Starts from a known 1:1, so that raising one side to 2 below can be told apart from the
        // other side standing still.
        ScoreManager.Instance!.OverrideScore(1, 1);
        Enter();
        Assert.True(stage.Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(ResolutionPhaseWindow))));
        var board = GameUIManager.Instance.GetInstanceFromType<ResolutionPhaseWindow>()!.Owner.GetComponentInChildren<ScoreBoardView>()!.Owner;
        var (own, opponent) = (board.Find("OwnGoals")!.GetComponent<Label>()!, board.Find("OpponentGoals")!.GetComponent<Label>()!);
        Assert.Equal(("1", Vector3.One), (own.Text, own.Transform.LocalScale));
        ScoreManager.Instance.OverrideScore(2, 1);
        // No loop step lies between the override and this check, so the board must react at once.
        // Only the side whose score rose changes: its label reads 2 and is enlarged, while the
        // other keeps 1 and a scale of one.
        Assert.Equal(("2", "1", true, Vector3.One), (own.Text, opponent.Text, own.Transform.LocalScale.X > 1, opponent.Transform.LocalScale));
        Assert.True(stage.Loop.RunUntil(() => stage.Server.FinishedAnimations > 0));
        Assert.Empty(stage.Errors);
        // The overridden 2:1 must have given way to the goals that the match itself counted.
        Assert.Equal((stage.Match.Players[0].Goals, stage.Match.Players[1].Goals), (ScoreManager.Instance!.LocalScore, ScoreManager.Instance.OpponentScore));
        // A condition that is never true makes this a plain wait up to the limit. A second report
        // to the server or a second state request would show in the counts below.
        stage.Loop.RunUntil(() => false, 5);
        Assert.Equal((1, 1), (stage.Server.FinishedAnimations, stage.NextStates.Asked.Count));

        stage.Server.Send(new RoundStarted { Round = 2 });
        AssertNext<PvPPreparationState>();
        // The next window brings a score of its own.
        stage.Loop.RunUntil(() => false, 1);
        Assert.True(GameUIManager.Instance.IsUIOpen(typeof(ResolutionPhaseWindow)));
    }

    [Fact]
    public void ANextRoundCutsTheLastOneShortAndNothingIsSent()
    {
        Enter();
        // Waits until an event is being played and then a little longer, so that the message
        // arrives in the middle of the show.
        stage.Loop.RunUntil(() => RoundEventManager.Instance!.CurrentActiveRoundEventHandler is not null);
        stage.Loop.RunUntil(() => false, 2);
        var start = stage.Loop.Clock.Now;
        stage.Server.Send(new RoundStarted { Round = 2 });
        AssertNext<PvPPreparationState>();
        // The rest of the round may take up to 7 on the loop's clock, and the server gets no
        // report of a round it has already moved on from.
        Assert.InRange(stage.Loop.Clock.Now - start, 0, 7);
        Assert.Equal(0, stage.Server.FinishedAnimations);
    }

    [Fact]
    public void AnOpponentWhoLeavesBeforeTheShotEndsTheRoundWithoutAWord()
    {
        Enter();
        stage.Loop.RunUntil(() => RoundEventManager.Instance!.CurrentActiveRoundEventHandler is not null);
        var start = stage.Loop.Clock.Now;
        stage.Server.Send(new GameFinished());
        AssertNext<PvPMatchFinishState>();
        // The limit is 1 here, against 7 when a next round begins: the finish state must be asked
        // for almost at once.
        Assert.InRange(stage.Loop.Clock.Now - start, 0, 1);
    }

    /// <summary>After a pause of the line both messages come at once.</summary>
    [Fact]
    public void ANextRoundThatBeganBeforeTheLastOneIsShownIsNotMissed()
    {
        stage.Prepare();
        // Enter is split into its two steps here, so that the message for round 2 goes out before
        // PvPRoundResultState is entered.
        stage.Match.StartRound();
        stage.Server.Send(new RoundStarted { Round = 2 });
        Show();
        AssertNext<PvPPreparationState>();
    }

    [Fact]
    public void AMatchThatWasOverBeforeTheRoundIsShownEndsWithoutIt()
    {
        MatchAnalytics.StartTracking();
        stage.Server.Send(new GameFinished());
        // Repeats the preparation until somebody has scored. Only the last of these rounds is
        // shown, so the token must hold one round result and one goal attempt, however many rounds
        // were prepared.
        do stage.Prepare();
        while (stage.Match.Players.All(player => player.Goals == 0));
        Show();
        AssertNext<PvPMatchFinishState>();
        Assert.Null(RoundEventManager.Instance!.CurrentActiveRoundEventHandler);
        // The loop ends only once there is a goal, so none for player 0 means that another player
        // has one: a loss, and no draw.
        var outcome = stage.Match.Players[0].Goals > 0 ? OutcomeInternal.Win : OutcomeInternal.Loss;
        Assert.Equal((outcome, 1), (MatchAnalytics.Token.RoundResults.Single().Outcome, MatchAnalytics.Token.GoalAttempt.Count));
    }

    [Fact]
    public void ARoundThatNobodyHasSeenDoesNotEndLikeTheOneBefore()
    {
        Enter();
        Assert.True(stage.Loop.RunUntil(() => stage.Server.FinishedAnimations > 0));
        stage.LeaveRound();
        // Sent between the two rounds, so the second one is entered with the match already
        // finished.
        stage.Server.Send(new GameFinished());
        Enter();
        var shouted = false;
        Assert.True(stage.Loop.RunUntil(() =>
        {
            // Looked at whenever the loop checks its condition. The |= keeps an announcement that
            // has come and gone before the finish state is asked for.
            shouted |= GameUIManager.Instance.GetInstanceFromType<ResolutionPhaseWindow>()?.Owner.GetComponentsInChildren<Animator>().Any(animator => animator.IsInState(Animator.Hash("Announcer_Entry"))) == true;
            return stage.NextStates.Asked[^1] == typeof(PvPMatchFinishState);
        }, 30));
        Assert.False(shouted);
    }

    /// <summary>He was asked during the preparation, and thought about it.</summary>
    [Fact]
    public void WhoeverLeavesSeesNoMoreOfARoundsEnd()
    {
        // The popup is opened before the round and must outlast its events, because Press further
        // down fails if no GenericPopup is there.
        stage.Exit.TriggerExitConfirmationPopup(null);
        Enter();
        var isOver = false;
        RoundEventManager.Instance!.OnRoundEventsHandled += () => isOver = true;
        Assert.True(stage.Loop.RunUntil(() => isOver, 40));
        Press<GenericPopup>("Secondary");
        stage.Server.Send(new GameFinished());
        var start = stage.Loop.Clock.Now;
        AssertNext<PvPMatchFinishState>();
        Assert.InRange(stage.Loop.Clock.Now - start, 0, 1);
    }

    [Fact]
    public void ARoundThatCannotBeShownHoldsNobodyUp()
    {
        // These events replace the ones the server gave. A pass from node 99 cannot be played, so
        // an error is recorded, yet the report to the server must still come.
        Enter(new RoundEvent { PassEvent = new PassEvent { AttackerPlayerId = 1, AttackerNode = 99, PassNode = 1 } });
        Assert.True(stage.Loop.RunUntil(() => stage.Server.FinishedAnimations > 0));
        Assert.NotEmpty(stage.Errors);
    }

    [Fact]
    public void TheLastRoundShowsTheTitleUntilTheNextWindowHasCome()
    {
        while (stage.Match.Round < stage.Match.Tier.NumberOfRounds - 1 && !stage.Match.IsOver) stage.Prepare();
        // The loop above stops one round short of the tier's number, with 5 rounds at Round 4, or
        // sooner if the match is decided. This call then prepares and shows the deciding round.
        Enter();
        Assert.True(stage.Match.IsOver);
        Assert.True(stage.Loop.RunUntil(() => stage.Server.FinishedAnimations > 0));
        Assert.NotNull(Title());
        stage.Server.Send(new GameFinished());
        AssertNext<PvPMatchFinishState>();
        // There is nothing left to leave.
        Press<ResolutionPhaseWindow>("exit");
        stage.Loop.RunUntil(() => false, 2);
        Assert.NotNull(Title());
        Assert.False(GameUIManager.Instance.IsUIOpen(typeof(GenericPopup)));
    }

    [Fact]
    public void OnlyWhoeverCanStillLoseIsWarnedOfADefeat()
    {
        Enter();
        Assert.Contains("defeat", Question());
        stage.LeaveRound();
        while (stage.Match.Round < stage.Match.Tier.NumberOfRounds - 1 && !stage.Match.IsOver) stage.Prepare();
        Enter();
        Assert.Contains("result counts", Question());

        // Asks to leave through the active state, which must be IClosable, and joins the text of
        // the popup's labels. The popup is closed to its end before returning, otherwise the
        // second call would find the first popup and read the old text.
        string Question()
        {
            ((IClosable)stage.States.GetActiveState()!).RequestToExit();
            GenericPopup? popup = null;
            Assert.True(stage.Loop.RunUntil(() => (popup = GameUIManager.Instance.GetInstanceFromType<GenericPopup>()) is not null));
            var text = string.Concat(popup!.Owner.GetComponentsInChildren<Label>().Select(label => label.Text));
            stage.Loop.Run(GameUIManager.Instance.ExitAsync(popup));
            return text;
        }
    }

    [Fact]
    public void AMatchThatEndsWithoutAShotSaysSoBeforeItsHeroIsSeenFromTheFront()
    {
        while (stage.Match.Round < stage.Match.Tier.NumberOfRounds - 1 && !stage.Match.IsOver) stage.Prepare();
        stage.Prepare();
        // Keeps only the first event, so the round is shown without the shot that would have ended
        // it. This must come after Prepare, which brings the events.
        stage.Server.LastReceivedRoundEvents = stage.Server.LastReceivedRoundEvents![..1];
        Show();
        var closeUp = stage.Loop.Scenes.FindAll<ZoomInVirtualCameraController>().Single().GetComponent<VirtualCamera>()!;
        Assert.True(stage.Loop.RunUntil(() => closeUp.Enabled, 30));
        Assert.NotNull(Title());
        // For a forward vector of length one, a Z of -0.9 or less means he is turned at most about
        // 26 degrees away from the negative Z axis.
        Assert.InRange(closeUp.Follow!.Owner.GetComponentInChildren<SmoothTurn>()!.Transform.Forward.Z, -1, -0.9f);
    }

    /// <summary>On a flight from behind the player's own goal its bar would cross his face.</summary>
    [Fact]
    public void AnOpponentWhoHasShotIsSeenCloseAtOnce()
    {
        // Goes on until the last event is a shot by the opponent's team. A last event without a
        // shot gives null, which differs from the team as well, so the loop continues.
        do stage.Prepare();
        while (stage.Server.LastReceivedRoundEvents![^1].ShootEvent?.AttackerPlayerId != stage.Team.OpponentTeam);
        Show();
        var closeUp = stage.Loop.Scenes.FindAll<ZoomInVirtualCameraController>().Single().GetComponent<VirtualCamera>()!;
        Assert.True(stage.Loop.RunUntil(() => closeUp.Enabled, 40));
        // One step lets the main camera take over the close-up's place. A distance of at most 0.1
        // right after it means a cut, where a flight would still be under way.
        stage.Loop.Step();
        Assert.InRange(Vector3.Distance(Camera.Main!.Transform.Position, closeUp.Transform.Position), 0, 0.1f);
    }

    /// <summary>What stands before him is cut away: neither the foot of a post may be left of it, nor may grass be missing at the lower edge.</summary>
    [Fact]
    public void NothingIsSeenCutOpenWhereSomebodyIsSeenClose()
    {
        var him = new SceneObject("Him").Transform;
        // Tries places 0.15 apart from -4.65 up to just short of -3, all at the same X as the post
        // that is sampled below.
        for (var along = -4.65f; along < -3; along += 0.15f)
        {
            him.Position = new Vector3(1.9f, 0, along);
            CameraManager.Instance.CutTo(VirtualCameras.ZoomIn, new ZoomInVirtualCameraData(PlayCelebration: false, him, him, him.Owner));
            // By then it has opened to its widest.
            stage.Loop.RunUntil(() => false, 4.5);
            var eye = Camera.Main!;
            for (var height = 0f; height < 2.2f; height += 0.05f)
            {
                var post = eye.WorldToViewport(new Vector3(him.Position.X, height, -7));
                // A point of the post may lie below the lower edge of the picture or in front of
                // the near plane. It fails only if it is above the edge and beyond the plane, and
                // so visible.
                Assert.False(post.Y > 0 && post.Z > eye.Near, $"He stands at {along}, and a post is seen up to {height}");
            }
            var lowerEdge = float.DegreesToRadians(eye.FieldOfView / 2);
            // The ray along the lower edge falls by half the field of view plus the camera's own
            // tilt. It meets the ground after height / sin(sum), and the cosine turns that length
            // into depth along the view. At height 1, tilt 10 and half field 20 degrees this is 1
            // / 0.5 * 0.94 = 1.88, and a near plane beyond that would cut the grass.
            Assert.InRange(eye.Near, 0, eye.Transform.Position.Y / MathF.Sin(lowerEdge + MathF.Asin(-eye.Transform.Forward.Y)) * MathF.Cos(lowerEdge));
        }
    }

    /// <summary>He needs not have pressed READY: the time may have been over before.</summary>
    [Fact]
    public void WhoeverStoodOnThePitchCountsInTheMatchsRecord()
    {
        // Port 0 lets the system choose a free port, so the test does not collide with other
        // listeners. The connection is a real socket, hence realTime in the call below.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var gameServer = new ZelmoraGameServer();
        Assert.True(stage.Loop.Run(gameServer.Connect("127.0.0.1", (uint)((IPEndPoint)server.LocalEndpoint).Port), realTime: true));
        using var results = new PvPRoundResultResponseHandler(gameServer, stage.Team);
        stage.Prepare();
        MatchAnalytics.StartTracking();
        // Dispatched straight to the handlers, so the listener never has to send anything.
        gameServer.GameServerComm!.DispatchMessage(new RoundResult { Scoreboard = new() }, 0);
        stage.Loop.Step();
        gameServer.CloseConnection();
        var (player, record) = (stage.Match.Players[0], MatchAnalytics.Token.FootballersUsed);
        // The record must hold the placed footballers and the keeper, each as often as expected.
        // Both sides are sorted because the order does not matter.
        Assert.Equal(player.Footballers.Select(placed => placed.FootballerId).Append(player.Squad.Keeper).Order(), record.Select(used => used.FootballerId).Order());
    }

    /// <summary>
    /// The window must be open and hold exactly one button of that name; otherwise this throws and
    /// the test fails.
    /// </summary>
    private static void Press<TWindow>(string name) where TWindow : UIComponent =>
        GameUIManager.Instance.GetInstanceFromType<TWindow>()!.Owner.GetComponentsInChildren<Button>().Single(button => button.Owner.Name == name).Click();

    /// <summary>
    /// Null both when the window is closed and when none of the view's children is active, so a
    /// result that is not null proves the window and its title at once.
    /// </summary>
    private static SceneObject? Title() => GameUIManager.Instance.GetInstanceFromType<ResolutionPhaseWindow>()?.Owner.GetComponentInChildren<MatchEndTitleView>()!.Owner.Children.FirstOrDefault(scarf => scarf.ActiveSelf);

    /// <summary>
    /// Given events are set after Prepare, which would otherwise overwrite them with the server's
    /// own. Without arguments those stay.
    /// </summary>
    private void Enter(params RoundEvent[] events)
    {
        stage.Prepare();
        if (events.Length > 0) stage.Server.LastReceivedRoundEvents = events;
        Show();
    }

    /// <summary>
    /// Waits up to 5 for the state to become active but does not assert it, so a test must check
    /// the outcome itself.
    /// </summary>
    private void Show()
    {
        stage.States.TransitionTo<PvPRoundResultState>();
        stage.Loop.RunUntil(() => stage.States.ActiveStateType == typeof(PvPRoundResultState), 5);
    }

    /// <summary>
    /// Looks at the latest request only. The list must already have an entry, since [^1] throws on
    /// an empty one.
    /// </summary>
    private void AssertNext<T>() => Assert.True(stage.Loop.RunUntil(() => stage.NextStates.Asked[^1] == typeof(T), 30), $"{typeof(T).Name} was not reached.");
}
