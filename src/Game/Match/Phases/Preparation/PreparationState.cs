/*
 * Runs the phase between two rounds in which the player arranges his half. Entering resets the
 * pitch, subscribes to the timers, the gestures and the server's result, opens the window and then
 * starts two timers. Leaving takes all of that down while the window closes in its own time.
 * Subclasses decide what each gesture does and hook into entering, leaving and the round's events.
 * Initialize must have run before the state is entered, because the indicators and the window's
 * data read IsOpponentStart.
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

/// <summary>The players build their halves for the next round. The kinds of match differ in who decides what a gesture does.</summary>
public abstract class PreparationState(
    ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager, ZelmoraInputManager inputManager, ProfileManager profileManager,
    TimeBridge timeBridge, Team team) : ZoState(statesManager), IClosable
{
    /// <summary>Seconds until the player is told who has the first touch.</summary>
    private const double StartIndicatorDelay = 0.5;

    /// <summary>Seconds for which the window waits for that of the round, at most.</summary>
    private const double LongestStay = 2;

    /// <summary>
    /// DisableInputs sets inputDisabled and EnableInput clears it; the ready and re-roll callbacks
    /// do nothing while it is set. isPreparationTimeout is set once the last seconds begin and
    /// keeps the ready button highlighted whatever happens to the energy.
    /// </summary>
    private bool inputDisabled, isPreparationTimeout;

    /// <summary>
    /// Passes the constructor's argument on to subclasses, so that they need not keep a second copy
    /// of their own.
    /// </summary>
    protected GameplayNetworkManager GameplayNetworkManager => gameplayNetworkManager;

    /// <summary>Null until it has been entered.</summary>
    protected PreparationPhaseWindow? PreparationPhaseWindow { get; private set; }

    /// <summary>
    /// Set by Initialize and false without it, which would show the local player as the one who
    /// starts.
    /// </summary>
    protected bool IsOpponentStart { get; private set; }

    /// <summary>
    /// Read from the gameplay once per entry, in PreparePitch, and unchanged until the next entry.
    /// </summary>
    protected int CurrentRoundNumber { get; private set; }

    /// <summary>
    /// Made on first use and then kept, so dimming and its undoing go through the same handler.
    /// </summary>
    protected RoundEventStatVFXHandler StatEffects => field ??= new(team);

    /// <summary>False when the match ends here instead.</summary>
    protected virtual bool IsRoundNext { get; private set; }

    /// <summary>
    /// Both timers are switched with this value, and its opposite becomes IsTimeless in the
    /// window's data.
    /// </summary>
    protected abstract bool ShouldCountdown { get; }

    /// <summary>What has passed of the time to prepare before the player could see the pitch.</summary>
    protected virtual int SecondsLost => 0;

    protected static IGameplay Gameplay => GameplayManager.Instance!.ActiveGameplay!;

    protected static IPlayerRoundStateHandler Players => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler;

    /// <summary>Null once the stadium is gone.</summary>
    protected static NodeController? Nodes => StadiumManager.Instance.Stadium?.NodeController;

    /// <summary>Before the state is entered.</summary>
    public void Initialize(IKickoffHandler kickoffHandler) => IsOpponentStart = kickoffHandler.GetKickoffPlayer() == team.OpponentTeam;

    /// <summary>Not when the match's end is on its way: the question would lie over the result.</summary>
    public void RequestToExit()
    {
        // A request made while the state is not in charge is dropped, without a message to the
        // player.
        if (IsInCharge) OnExitButtonPressed();
    }

    public override async Task OnStateEnter()
    {
        // Has to come first: it sets CurrentRoundNumber, which the registration hook and
        // DescribeRound may read.
        PreparePitch();
        // Subscribed before the first await, so that a result arriving while the window is still
        // opening is not missed.
        RegisterEvents();
        await OnStateEnterCustom();
        SetUpTimers();
        AudioEvents.roundchangeevent.Trigger(1, 0);
        PreparationPhaseWindow = await OpenPreparationPhaseWindow();
        // Added only now because UpdateEnergy needs the window. DeRegisterEvents removes it
        // together with the others.
        IPlayerEnergyHandler.OnEnergyUpdated += UpdateEnergy;
        AudioEvents.gameplayuientryevent.Trigger(1, 0);
        await Wait.Seconds(StartIndicatorDelay);
        PreparationPhaseWindow.EnableUserStartsIndicator(IsOpponentStart);
        StadiumManager.Instance.Stadium?.StartIndicator.EnableUserStartsIndicator(IsOpponentStart);
        PuppetsMaster.Instance?.SetPuppetsPreparation(true);
        // The window has taken its time, too.
        SetUpTimers();
        // Both timers start at the same moment, so the time-out ends LastSeconds before the
        // preparation does.
        timeBridge.PreparationTimer.ToggleTimer(ShouldCountdown);
        timeBridge.PreparationTimeOut.ToggleTimer(ShouldCountdown);
    }

    public override Task OnStateExit()
    {
        // OnRoundEventsReceived may have done this already. Removing a handler that is no longer
        // there does nothing, so the second call is harmless.
        DeRegisterEvents();
        DisableInputs();
        PuppetsMaster.Instance?.SetPuppetsPreparation(false);
        foreach (var timer in (SpecializedTimeSource[])[timeBridge.PreparationTimer, timeBridge.PreparationTimeOut])
        {
            timer.ToggleTimer(false);
            timer.ResetTime();
        }
        if (PreparationPhaseWindow.Exists()) PreparationPhaseWindow.DisableUserStartsIndicator();
        AudioEvents.timeendingEvent.Stop();
        AudioEvents.gameplayuiexitevent.Trigger(1, 0);
        // Without this, a further entry of the same instance would begin with the highlight locked
        // on.
        isPreparationTimeout = false;
        OnStateExitCustom();
        // Not awaited, so the next state can be entered while this window is still sinking or
        // waiting for the round's window.
        LeaveWindowAsync().Forget();
        return Task.CompletedTask;
    }

    protected virtual void OnExitButtonPressed() { }

    protected abstract void SwapInputHandlerOnSwapRequest(SwapEventArgs swap);

    protected abstract void SellInputHandlerOnSellRequest(Node node);

    protected abstract void PlacementInputHandlerOnPlacementRequest(PlacementEventArgs placement);

    protected abstract void MergeInputHandlerOnMergeRequest(MergeEventArgs merge);

    protected virtual void RegisterEventsCustom() { }

    protected virtual void DeRegisterEventsCustom() { }

    protected abstract Task OnStateEnterCustom();

    protected abstract void OnStateExitCustom();

    protected abstract void OnRoundEventsReceivedCustom();

    /// <summary>
    /// Collects what the window needs as it opens, including the button callbacks and whether the
    /// present score makes this round decisive. It relies on Initialize and PreparePitch having
    /// run. A subclass can take the record and change single values using "with".
    /// </summary>
    protected virtual PreparationPhaseWindowData DescribeRound()
    {
        var score = ScoreManager.Instance!;
        return new PreparationPhaseWindowData(
            OnReadyButtonPressed, OnReRollButtonPressed, EnableInput, profileManager.GetLocalUserProfile(), profileManager.GetOpponentUserProfile(),
            Gameplay.GetNumberOfRounds(), CurrentRoundNumber, Gameplay.IsDecisiveRound(score.LocalScore, score.OpponentScore), IsOpponentStart)
        {
            IsTimeless = !ShouldCountdown,
        };
    }

    /// <summary>
    /// Closes every way in: the flag stops the window's callbacks, the four gesture handlers are
    /// cleared, and the input manager is switched to none. It can be called before the window
    /// exists and more than once.
    /// </summary>
    protected void DisableInputs()
    {
        inputDisabled = true;
        if (PreparationPhaseWindow.Exists()) PreparationPhaseWindow.DisableInput();
        inputManager.SwapInputHandler.Clear();
        inputManager.MergeInputHandler.Clear();
        inputManager.SellInputHandler.Clear();
        inputManager.PlacementInputHandler.Clear();
        InputManager.Instance?.SwitchInputManagerToNone();
    }

    protected void OnUserHandUpdated()
    {
        if (PreparationPhaseWindow.Exists()) PreparationPhaseWindow.SetHand();
    }

    /// <summary>
    /// The subscriptions go first, so that a second message cannot start another transition.
    /// IsRoundNext must be set before the subclass's hook, since that may leave the state, and
    /// LeaveWindowAsync reads it on the way out.
    /// </summary>
    protected void OnRoundEventsReceived()
    {
        DeRegisterEvents();
        DisableInputs();
        IsRoundNext = true;
        OnRoundEventsReceivedCustom();
    }

    private void OnReadyButtonPressed()
    {
        if (!inputDisabled) FieldManager.Instance!.PlayerPressedReady();
    }

    private void OnReRollButtonPressed()
    {
        if (inputDisabled) return;
        Players.OnReRollPressed();
        AudioEvents.cardsflipevent.Trigger(1, 0);
    }

    /// <summary>
    /// Reaches the window as EnableInputCallback; nothing in this class calls it directly.
    /// </summary>
    private void EnableInput()
    {
        inputDisabled = false;
        InputManager.Instance?.RegisterInput(inputManager);
    }

    /// <summary>
    /// A window that comes back null becomes an exception, so that no caller goes on without one.
    /// </summary>
    private async Task<PreparationPhaseWindow> OpenPreparationPhaseWindow()
    {
        var data = DescribeRound();
        return await GameUIManager.Instance.EnterAsyncWithParameters<PreparationPhaseWindow>(window => window.SetupAsync(data))
            ?? throw new InvalidOperationException("The window of the preparation did not open.");
    }

    /// <summary>The round's window has the same strip at the top: ours stays until it has come.</summary>
    private async Task LeaveWindowAsync()
    {
        if (!PreparationPhaseWindow.Exists()) return;
        // Taken before the first await, so later changes to the state do not matter. The limit
        // includes the sinking: if that takes half a second, at most one and a half remain for the
        // wait.
        var (ui, limit, isRoundNext) = (GameUIManager.Instance, Time.Now + LongestStay, IsRoundNext);
        await PreparationPhaseWindow.SinkAsync();
        // Skipped when the match ends here, because no round's window would come and the full
        // limit would pass for nothing.
        if (isRoundNext) await Wait.Until(() => ui.IsUIOpen(typeof(ResolutionPhaseWindow)) || Time.Now > limit);
        await ui.ExitAsync(PreparationPhaseWindow);
    }

    private void PreparePitch()
    {
        AudioEvents.backgroundmusicEvent.StopIfPlaying();
        AudioEvents.audiencecheerhighevent.Stop();
        AudioEvents.audiencecheerlowevent.TriggerIfNotPlaying(1, 0);

        var field = FieldManager.Instance!;
        field.FieldDataHandler.Clear();
        field.ResetStatsAndApplyPenalties();
        field.ResetPuppetsPositions();
        // Not before: whoever is put back forgets that he was told to rest, and lies or dances on.
        PuppetsMaster.Instance?.Clear();
        Players.ResetReRollCountTo(ConfigurationService.Get<GameSettings>()[0].MaxRerollsPerRound);
        Players.LocalPlayerRoundState.ToggleIsReady(false);
        var isLocalHalf = Players.LocalPlayerRoundState.IsActualLocalPlayer;
        Nodes!.ActivateNodes(isLocalHalf);
        Nodes.ToggleNodesInstantly(!isLocalHalf, false);
        BallManager.Instance?.DisableBallPhysics();
        CurrentRoundNumber = Gameplay.CurrentRoundNumber;
        // Everybody is back in his place at once, some of them right before the close picture that ended the last round.
        if (CurrentRoundNumber > 1) CameraManager.Instance.CutTo(VirtualCameras.Preparation);
        else CameraManager.Instance.EnableCamera(VirtualCameras.Preparation);
        field.RepositionBall();
        Nodes.ShowFootballers();
        foreach (var node in Nodes.GetAllNodesWithFootballers([])) node.AvatarInNode!.SetHasBall(false, true);
    }

    /// <summary>
    /// Takes the lost seconds off, but leaves at least LastSeconds as long as the full time is not
    /// shorter. Say the time is 30 and LastSeconds 5: 4 lost leaves 26, 28 lost leaves 5, and 60
    /// lost is no longer believed and leaves the full 30.
    /// </summary>
    private void SetUpTimers()
    {
        // Every stadium has the first one's time.
        var seconds = ConfigurationService.Get<TierInfo>().Values.First().PreparationPhaseClientDuration;
        // After so long the server would have begun the round: the computer has slept, or its clock was set.
        if (SecondsLost is var lost && lost < 2 * seconds) seconds = Math.Max(seconds - lost, Math.Min(seconds, PreparationPhaseWindow.LastSeconds));
        timeBridge.PreparationTimer.Initialize(seconds);
        // With 26 seconds left and LastSeconds at 5, this one ends after 21.
        timeBridge.PreparationTimeOut.Initialize(seconds - PreparationPhaseWindow.LastSeconds);
    }

    private void RegisterEvents()
    {
        GameplayNetworkManager.RoundResultResponseHandler.OnRoundEventsReceived += OnRoundEventsReceived;
        timeBridge.PreparationTimeOut.OnTimesUp += OnPreparationTimeOut;
        timeBridge.PreparationTimer.OnTimeUpdate += OnTimeUpdate;
        timeBridge.PreparationTimer.OnTimesUp += OnTimesUp;
        inputManager.SwapInputHandler.SwapRequest += SwapInputHandlerOnSwapRequest;
        inputManager.SellInputHandler.SellRequest += SellInputHandlerOnSellRequest;
        inputManager.MergeInputHandler.MergeRequest += MergeInputHandlerOnMergeRequest;
        inputManager.PlacementInputHandler.PlacementRequest += PlacementInputHandlerOnPlacementRequest;
        Players.LocalPlayerRoundState.OnHandUpdate += OnUserHandUpdated;
        // Must stay last: the hook may act at once on a message already received and take all
        // handlers off again. Any handler added after it would then remain.
        RegisterEventsCustom();
    }

    private void DeRegisterEvents()
    {
        GameplayNetworkManager.RoundResultResponseHandler.OnRoundEventsReceived -= OnRoundEventsReceived;
        timeBridge.PreparationTimeOut.OnTimesUp -= OnPreparationTimeOut;
        timeBridge.PreparationTimer.OnTimeUpdate -= OnTimeUpdate;
        timeBridge.PreparationTimer.OnTimesUp -= OnTimesUp;
        IPlayerEnergyHandler.OnEnergyUpdated -= UpdateEnergy;
        Players.LocalPlayerRoundState.OnHandUpdate -= OnUserHandUpdated;
        DeRegisterEventsFromInput();
        DeRegisterEventsCustom();
    }

    /// <summary>
    /// Kept apart because OnTimesUp ends only the gestures and must go on listening for the
    /// server's result.
    /// </summary>
    private void DeRegisterEventsFromInput()
    {
        inputManager.SwapInputHandler.SwapRequest -= SwapInputHandlerOnSwapRequest;
        inputManager.SellInputHandler.SellRequest -= SellInputHandlerOnSellRequest;
        inputManager.MergeInputHandler.MergeRequest -= MergeInputHandlerOnMergeRequest;
        inputManager.PlacementInputHandler.PlacementRequest -= PlacementInputHandlerOnPlacementRequest;
    }

    private void OnTimeUpdate(float remainingTime)
    {
        if (!PreparationPhaseWindow.Exists()) return;
        PreparationPhaseWindow.OnCountdownUpdate(remainingTime);
        // At zero the button is refreshed only for a player who has not pressed ready.
        if (remainingTime <= 0 && !Players.LocalPlayerRoundState.IsReady) PreparationPhaseWindow.ButtonController.RefreshReadyButton();
    }

    private void OnPreparationTimeOut()
    {
        // Remembered so that UpdateEnergy does not take the highlight away again.
        isPreparationTimeout = true;
        if (PreparationPhaseWindow.Exists()) PreparationPhaseWindow.ButtonController.HighlightReadyButton();
        AudioEvents.timeendingEvent.TriggerIfNotPlaying();
    }

    /// <summary>The player can do nothing more; the server tells how the round goes.</summary>
    private void OnTimesUp()
    {
        DeRegisterEventsFromInput();
        DisableInputs();
        timeBridge.PreparationTimer.OnTimeUpdate -= OnTimeUpdate;
    }

    /// <summary>
    /// A change of 0 only refreshes the display. Going from 2 to 0 highlights the ready button, as
    /// nothing is left to spend; going from 0 to 2 removes the highlight, unless the last seconds
    /// have begun.
    /// </summary>
    private void UpdateEnergy(int currentEnergy, int deltaEnergy)
    {
        if (!PreparationPhaseWindow.Exists()) return;
        PreparationPhaseWindow.UpdateEnergy(currentEnergy, deltaEnergy);
        if (deltaEnergy == 0) return;
        if (currentEnergy == 0) PreparationPhaseWindow.ButtonController.HighlightReadyButton();
        else if (!isPreparationTimeout) PreparationPhaseWindow.ButtonController.DisableHighlightReadyButton();
    }
}
