/*
 * Leads an online match from the playback of a round to the next preparation or to the finish. The
 * server's message and the end of the playback can come in either order, and
 * roundEventsHandledDelegate joins them. At first it tells the server that the playback is over; a
 * message replaces it with the transition to make. If the playback has ended the transition is
 * made at once, otherwise the playback is cut short.
 */
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.Match.Modes;
using Game.Match.Server;
using Rigward;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Phases;

/// <summary>The server knows the score and what comes next. Whichever is later, its message or the end of the playback, leads on.</summary>
public sealed class PvPRoundResultState : RoundResultState
{
    private readonly PVPKickoffHandler kickoffHandler;
    /// <summary>
    /// What to do when the playback ends. The constructor gives it a value, so it can be called
    /// without a check.
    /// </summary>
    private Action roundEventsHandledDelegate;
    private bool hasNextRoundStarted;

    public PvPRoundResultState(
        ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager, Team team, TimeBridge timeBridge, ProfileManager profileManager,
        ExitMatchController exitMatchController, PVPKickoffHandler kickoffHandler)
        : base(statesManager, gameplayNetworkManager, team, timeBridge, profileManager, exitMatchController)
    {
        this.kickoffHandler = kickoffHandler;
        roundEventsHandledDelegate = SendRoundAnimationFinishedRequest;
    }

    /// <summary>After a playback that was cut short the match may count the last round already, which is still to come.</summary>
    protected override bool IsMatchOver() => !hasNextRoundStarted && base.IsMatchOver();

    protected override void OnExitButtonPressed() => ExitMatchController.TriggerExitConfirmationPopup(
        GameplayNetworkManager.QuitRoomRequestHandler.SendRequest, IsMatchOver() ? GenericPopupDataLoader.Instance.ExitDecidedMatchPopupData : null);

    protected override void OverrideScore()
    {
        // Without a scoreboard from the server the local score stands.
        if (GameplayNetworkManager.RoundResultResponseHandler.LastReceivedScoreboard is { } score) ScoreManager.Instance?.OverrideScore(score.LocalPlayer, score.Opponent);
    }

    protected override void RegisterEventsCustom()
    {
        // A finished game goes before a started round. A stored start counts only if it is later
        // than the round shown: during round 2 a stored 2 is passed over, and a 3 leads on.
        var (finish, start) = (GameplayNetworkManager.GameFinishedResponseHandler, GameplayNetworkManager.RoundStartResponseHandler);
        ExitMatchController.OnLeave += HideEnd;
        finish.OnGameFinishReceived += OnGameFinished;
        start.OnRoundStartReceived += OnRoundStarted;
        // What came before is acted on, too.
        if (finish.LastReceivedGameFinishedEvent is { } finished) OnGameFinished(finished);
        else if (start.LastReceivedRoundStartedEvent is { } started && started.Round > Round) OnRoundStarted(started);
    }

    protected override void DeRegisterEventsCustom()
    {
        ExitMatchController.OnLeave -= HideEnd;
        GameplayNetworkManager.GameFinishedResponseHandler.OnGameFinishReceived -= OnGameFinished;
        GameplayNetworkManager.RoundStartResponseHandler.OnRoundStartReceived -= OnRoundStarted;
    }

    protected override void OnRoundEventsHandledCustom()
    {
        // Done before the delegate, which may already leave this state.
        ActiveRoundEventHandler?.HandleMatchAnalytics();
        roundEventsHandledDelegate();
    }

    private void OnRoundStarted(RoundStarted roundStarted)
    {
        // Set before going on, so that IsMatchOver already answers no while the playback is being
        // cut short.
        hasNextRoundStarted = true;
        GoOnWith(EnterPreparationState);
    }

    private void OnGameFinished(GameFinished gameFinished)
    {
        // The server's score is taken over before IsMatchOver is asked below.
        OverrideScore();
        // The opponent has left, and nobody has seen how the round would have ended.
        if (!IsMatchOver() && !IsDecided) HideEnd();
        GoOnWith(EnterMatchFinishedState);
    }

    private void GoOnWith(Action next)
    {
        // Stored before the playback is cut short, so that its end makes the transition instead of
        // sending the request to the server.
        roundEventsHandledDelegate = next;
        if (IsRoundEventsHandled) next();
        else CutShort();
    }

    private void SendRoundAnimationFinishedRequest() => GameplayNetworkManager.RoundAnimationFinishedRequestHandler.SendRoundAnimationFinished();

    /// <summary>
    /// Initialize gets the kickoff handler here because the preparation must know who starts before
    /// it is entered.
    /// </summary>
    private void EnterPreparationState() => StatesManager.TransitionTo<PvPPreparationState>(state => state.Initialize(kickoffHandler));

    private void EnterMatchFinishedState()
    {
        PuppetsMaster.Instance?.Complete();
        StatesManager.TransitionTo<PvPMatchFinishState>();
    }
}
