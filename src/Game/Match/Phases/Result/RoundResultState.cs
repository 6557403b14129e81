/*
 * Plays out one round, from entering the state until its end is handed over. OnStateEnter starts
 * ShowRoundAsync, which hooks the events, readies pitch and clock, opens the window, waits for the
 * whistle and then starts the playback. The playback's own end, a cut before the whistle and a
 * failure all arrive at OnRoundEventsHandled, where isEnding lets only the first call through.
 * OnStateExit cancels what still waits, unhooks the events and stops the clock. Subclasses say
 * what the exit button does and may add hooks of their own.
 */
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Accounts;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Pitch;
using Game.Match.Playback;
using Game.Match.Server;
using Rigward;
using Rules.Tables;

namespace Game.Match.Phases;

/// <summary>Shows what became of the round that was prepared, in every mode.</summary>
public abstract partial class RoundResultState : ZoState, IClosable
{
    private const double BeforeWhistle = 1;

    /// <summary>
    /// The second is linked to the first: leaving the state cancels both, while HideEnd cancels
    /// only the showing of the end and lets the round still be handed over.
    /// </summary>
    private readonly CancellationTokenSource cancellationTokenSource = new(), endCancellation;
    private readonly RoundEventStatVFXHandler roundEventStatVFXHandler;
    private readonly IRoundEndHandler[] roundEndHandlers;
    private readonly ProfileManager profileManager;
    private readonly TimeBridge timeBridge;
    private readonly Team team;

    private ResolutionPhaseWindow? resolutionPhaseWindow;
    /// <summary>
    /// While isShown is false, ShowEndAsync skips to the last event and shows neither header nor
    /// cheering.
    /// </summary>
    private bool isCutShort, isShown;

    protected RoundResultState(
        ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager, Team team, TimeBridge timeBridge, ProfileManager profileManager,
        ExitMatchController exitMatchController) : base(statesManager)
    {
        (GameplayNetworkManager, ExitMatchController) = (gameplayNetworkManager, exitMatchController);
        (this.team, this.timeBridge, this.profileManager) = (team, timeBridge, profileManager);
        endCancellation = CancellationTokenSource.CreateLinkedTokenSource(cancellationTokenSource.Token);
        // Fixed once, for the window and the end handlers alike. If round 3 was played and the
        // match already counts 4, this is 3; with neither known it is 0.
        Round = gameplayNetworkManager.RoundResultResponseHandler.LastPlayedRound ?? GameplayManager.Instance?.ActiveGameplay?.CurrentRoundNumber ?? 0;
        roundEventStatVFXHandler = new RoundEventStatVFXHandler(team);
        // ShowEndAsync takes the first that can handle the last event, so order matters.
        // IsMatchOver is passed as a method, to be asked later and with a subclass's override.
        roundEndHandlers =
        [
            new RoundDrawEndHandler(team, Round, IsMatchOver),
            new RoundGoalEndHandler(team, Round, IsMatchOver),
            new RoundMissEndHandler(team, Round, IsMatchOver),
        ];
    }

    protected GameplayNetworkManager GameplayNetworkManager { get; }

    protected ExitMatchController ExitMatchController { get; }

    /// <summary>The one that is shown. The match may count the next one already.</summary>
    protected int Round { get; }

    /// <summary>The player may leave the match.</summary>
    protected virtual bool HasExit => true;

    private static IGameplay Gameplay => GameplayManager.Instance!.ActiveGameplay!;

    private static ScoreManager Score => ScoreManager.Instance!;

    private CancellationToken Cancellation { get; set; }

    public override Task OnStateEnter()
    {
        Cancellation = cancellationTokenSource.Token;
        // Not awaited: the state counts as entered while the round runs on, and ShowRoundAsync
        // catches its own exceptions.
        ShowRoundAsync().Forget();
        return Task.CompletedTask;
    }

    public override Task OnStateExit()
    {
        // The order matters. Cancelling first keeps a running EndRoundAsync from handing the round
        // over, and unhooking before the playback is stopped keeps that stop from starting an end.
        // Unhooking also needs the window's field, which CloseWindowAsync clears.
        cancellationTokenSource.Cancel();
        DeRegisterEvents();
        // Nobody plays on behind the next window.
        RoundEventManager.Instance?.StopVisualisation(StopVisualisationReason.Timeout);
        // When the end has taken on closing the window after the next one opens, closing it here
        // would take the score away too soon.
        if (!staysUntilNextWindow) CloseWindowAsync().Forget();
        timeBridge.ResolutionTimer.ToggleTimer(false);
        return Task.CompletedTask;
    }

    /// <summary>Not when the match's end is on its way: the question would lie over the result.</summary>
    public void RequestToExit()
    {
        if (IsInCharge) OnExitButtonPressed();
    }

    protected abstract void OnExitButtonPressed();

    /// <summary>There is no more time for the round: its end follows at once.</summary>
    protected void CutShort()
    {
        // Remembered for a cut that comes before the whistle: ShowRoundAsync then starts no
        // playback.
        isCutShort = true;
        RoundEventManager.Instance?.StopVisualisation(StopVisualisationReason.Timeout);
    }

    /// <summary>Whoever leaves the match wants to see no more of it.</summary>
    protected void HideEnd()
    {
        // The flag stops an end that has not begun, the token one that is already waiting.
        isShown = false;
        endCancellation.Cancel();
    }

    protected virtual void RegisterEventsCustom() { }

    protected virtual void DeRegisterEventsCustom() { }

    /// <summary>The score that counts, whatever the playback has shown.</summary>
    protected virtual void OverrideScore() { }

    protected virtual void OnRoundEventsHandledCustom() { }

    /// <summary>No round follows this one.</summary>
    protected virtual bool IsMatchOver() => ScoreManager.Instance is { } score && Gameplay.IsMatchSupposedToEnd(score.LocalScore, score.OpponentScore);

    private async Task ShowRoundAsync()
    {
        try
        {
            RegisterEvents();
            PreparePitch();
            // Not when the last round ends: its clock stays in view until the match's end has come.
            timeBridge.ResolutionTimer.ResetTime();
            // Must precede the window, whose OnUIEnter shows this duration.
            timeBridge.ResolutionTimer.Initialize(ConfigurationService.Get<TierInfo>().Values.First().MatchPhaseDuration);
            await EnterWindowAsync();
            // Cancelled means the state has been left, so no end is started.
            if (await Wait.Seconds(BeforeWhistle, Cancellation).QuietCancel()) return;
            timeBridge.ResolutionTimer.ToggleTimer(true);
            AudioEvents.singlewhistleevent.Trigger(1, 0);
            AudioEvents.audiencecheerhighevent.TriggerIfNotPlaying();
            // Read only after the wait, so that a cut during the opening still counts.
            isShown = !isCutShort;
            if (isShown) await RoundEventManager.Instance!.HandleLastReceivedRoundEvents();
            else OnRoundEventsHandled();
        }
        catch (Exception e)
        {
            // The match goes on, even if this round cannot be seen.
            Log.Exception(e, "showing a round");
            // After a failure before the whistle the end passes unseen; after one during the
            // playback the header is still shown.
            OnRoundEventsHandled();
        }
    }

    private void PreparePitch()
    {
        InputManager.Instance!.SwitchInputManagerToNone();
        PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.SetIsHandDistributed(false);
        StadiumManager.Instance.Stadium!.NodeController.DeactivateLocalNodes();
        CameraManager.Instance.EnableCamera(VirtualCameras.Resolution);
        roundEventStatVFXHandler.ShowKickOffAndFirstConflict(GameplayNetworkManager.RoundResultResponseHandler.LastReceivedRoundEvents ?? []);
    }

    private async Task EnterWindowAsync()
    {
        var data = new ResolutionPhaseWindowData(profileManager.GetLocalUserProfile(), profileManager.GetOpponentUserProfile(), Gameplay.GetNumberOfRounds(), Round)
        {
            OnExitGameCallback = HasExit ? RequestToExit : null,
        };
        var entered = await GameUIManager.Instance.EnterAsyncWithParameters<ResolutionPhaseWindow>(window =>
        {
            // Set before the rest, because score updates and headers reach the window only through
            // this field.
            resolutionPhaseWindow = window;
            window.UpdateScore(Score.LocalScore, Score.OpponentScore);
            window.OnAnnouncerEnd += OnAnnouncerEnd;
            return window.SetupAsync(data);
        });
        // Thrown so that the catch in ShowRoundAsync ends the round instead of leaving the match
        // waiting.
        if (entered is null) throw new InvalidOperationException("The window of the round did not open.");
    }

    private void RegisterEvents()
    {
        if (ScoreManager.Instance is { } score) score.OnScoreUpdated += OnScoreUpdate;
        if (RoundEventManager.Instance is { } playback) playback.OnRoundEventsHandled += OnRoundEventsHandled;
        if (PuppetsMaster.Instance is { } director) director.OnEventUpdate += OnRigwardEventUpdate;
        timeBridge.ResolutionTimer.OnTimesUp += CutShort;
        RegisterEventsCustom();
    }

    /// <summary>
    /// Needs a counterpart for each hook in RegisterEvents. The timer outlives this state, and a
    /// handler left on it would cut short on behalf of a round long gone.
    /// </summary>
    private void DeRegisterEvents()
    {
        DeRegisterEventsCustom();
        if (ScoreManager.Instance is { } score) score.OnScoreUpdated -= OnScoreUpdate;
        if (RoundEventManager.Instance is { } playback) playback.OnRoundEventsHandled -= OnRoundEventsHandled;
        if (resolutionPhaseWindow.Exists()) resolutionPhaseWindow.OnAnnouncerEnd -= OnAnnouncerEnd;
        if (PuppetsMaster.Instance is { } director) director.OnEventUpdate -= OnRigwardEventUpdate;
        timeBridge.ResolutionTimer.OnTimesUp -= CutShort;
    }

    /// <summary>
    /// Without a window the update is dropped; EnterWindowAsync reads the current score itself.
    /// </summary>
    private void OnScoreUpdate(int localScore, int opponentScore) => resolutionPhaseWindow?.UpdateScore(localScore, opponentScore);
}
