/*
 * Shows the state of the preparation and passes the player's presses on through callbacks.
 * SetupAsync fills in all texts and the hand, OnUIEnter subscribes to the managers and starts the
 * entry animation, and OnUIAnimationEnd lets the player act. From then on events keep score,
 * energy, cards and buttons current, while OnCountdownUpdate is fed the time left. DisableInput
 * ends it all: it stops the buttons, puts back dragged cards and removes the subscriptions. The
 * buttons' own logic lies in ButtonController, which calls back into this window for a new hand.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Pitch;

namespace Game.Match.Phases;

/// <summary>Lies over the pitch while it is prepared: the hand, energy, what a footballer brings, the time left, and READY.</summary>
public sealed partial class PreparationPhaseWindow : UIFoundationComponent
{
    private static readonly int AnnouncerEntryHashId = Animator.Hash("Announcer_Entry"), RefillTriggerHashId = Animator.Hash("refill");
    private static readonly int EntryHashId = Animator.Hash("GameplayUI_Entry"), ExitHashId = Animator.Hash("GameplayUI_Exit");

    /// <summary>
    /// SinkAsync waits this long after starting the exit animation. The animator is not asked
    /// whether it has ended, so the two lengths belong together.
    /// </summary>
    private const double ExitSeconds = 0.24;

    /// <summary>The player is hurried when so many are left.</summary>
    public const int LastSeconds = 5;

    [Serialized] private Label energyText = null!, reRollCountText = null!, countdownText = null!, localScoreText = null!, opponentScoreText = null!, roundText = null!;
    [Serialized] private Label announcerRoundText = null!, announcerPlayerKickoffText = null!;
    [Serialized] private Animator roundAnnouncerAnimator = null!, matchpointAnnouncerAnimator = null!;
    [Serialized] private UIAnimationController roundAnimator = null!, opponentReadyAnimator = null!;
    [Serialized] private ScoreBoardView scoreBoardView = null!;
    [Serialized] private AnimationCallback announcerAnimationExitCallback = null!;
    [Serialized] private Image countdownRing = null!;
    [Serialized] private Picture lastSecondsRing = null!;
    [Serialized] private Button? switchPlayerButton;

    [Inject] private readonly TimeBridge timeBridge = null!;

    private Animator animator = null!;
    private PreparationPhaseWindowData preparationPhaseWindowData = null!;
    /// <summary>
    /// The whole seconds on display, null before the first update, so that even a first value of 0
    /// is written.
    /// </summary>
    private int? shownSeconds;
    /// <summary>
    /// The energy on display. It lags behind the player's real energy while the energy of a sale is
    /// still flying.
    /// </summary>
    private int shownEnergy;

    [Serialized] public PreparationPhaseWindowButtonController ButtonController { get; private set; } = null!;
    [Serialized] public PreparationPhaseWindowSlotController SlotController { get; private set; } = null!;
    [Serialized] public Animator EnergyAnimator { get; private set; } = null!;

    /// <summary>
    /// Read by ButtonController, which shows the wait for the opponent only while this is false.
    /// </summary>
    public bool IsOpponentReady { get; private set; }

    private static PlayerRoundState Player => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState;

    public Task SetupAsync(PreparationPhaseWindowData data)
    {
        // Kept because the input callback and the decisive round are needed only later, when
        // animations end.
        preparationPhaseWindowData = data;
        ButtonController.Setup(this, data);
        roundText.Text = LocalizationService.Format("round_count", data.CurrentRound, data.NumberOfRounds);
        announcerRoundText.Text = LocalizationService.Format("round_number", data.CurrentRound);
        announcerPlayerKickoffText.Text = LocalizationService.GetLocalizedText(data.IsOpponentStart ? "round_opponent_starts" : "round_own_start");
        // The score event reports changes only, so the current score has to be fetched once.
        ShowScore(ScoreManager.Instance!.LocalScore, ScoreManager.Instance.OpponentScore);
        scoreBoardView.Initialize(data.LocalUserProfile, data.OpponentUserProfile);
        UpdateEnergy(Player);
        UpdateReRoll(Player.RemainingReRollCount);
        ButtonController.UpdateReadyButton();
        // Starts the clock at its full length, so the ring is full before the first tick.
        OnCountdownUpdate(timeBridge.PreparationTimer.Duration);
        // Without a time limit the whole clock is hidden, though its values have been set.
        countdownRing.Owner.Parent!.SetActive(!data.IsTimeless);
        SetHand();
        if (data.ExitGameCallback is { } exit) scoreBoardView.SetExitButtonCallback(exit);
        // The button for switching players is optional: it appears only if the window has one and
        // the data brings a callback.
        if (data.SwitchCallback is { } change && switchPlayerButton is not null)
        {
            switchPlayerButton.Clicked += change;
            switchPlayerButton.Owner.SetActive(true);
        }
        return Task.CompletedTask;
    }

    public override Task OnUIEnter()
    {
        // DisableInput removes these handlers again. Entering twice without it would make each
        // event count twice.
        Subscribe();
        animator.Play(EntryHashId);
        roundAnnouncerAnimator.Play(AnnouncerEntryHashId);
        return base.OnUIEnter();
    }

    /// <summary>The hand sinks; the strip at the top stays.</summary>
    public Task SinkAsync()
    {
        animator.Play(ExitHashId);
        return Wait.Seconds(ExitSeconds);
    }

    public void OnCountdownUpdate(float remaining)
    {
        UpdateCountdownText(remaining);
        // The divisor is at least 1, so a duration of 0 cannot cause a division by zero. With 15
        // of 30 seconds left the ring is half full.
        countdownRing.FillAmount = remaining / Math.Max(1, timeBridge.PreparationTimer.Duration);
        // Exactly 5 seconds already counts as hurried. Above that the ring keeps its picture and
        // size.
        if (remaining > LastSeconds) return;
        countdownRing.Picture = lastSecondsRing;
        // The ring jumps at each full second and shrinks back before the next. At 3.99 left the
        // exponent is -0.06 and the scale about 1.11; at 3.5 it is -3 and the scale about 1.01; at
        // 3.0 it is practically 1.
        var beat = 1 + 0.12f * MathF.Exp(-6 * (1 - MathF.Max(0, remaining) % 1));
        countdownRing.Transform.Parent!.LocalScale = new Vector3(beat, beat, 1);
    }

    public void UpdateCountdownText(float value)
    {
        // Rounds to the nearest second, halves upwards: 2.5 shows 3, where the default rounding to
        // even would show 2. Negative time shows 0.
        var seconds = (int)MathF.Round(MathF.Max(0, value), MidpointRounding.AwayFromZero);
        // Many updates fall within the same second, so the text is rebuilt only when the number
        // changes.
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        countdownText.Text = string.Create(CultureInfo.InvariantCulture, $"{seconds}s");
    }

    /// <summary>
    /// A change of 0 writes the figure at once, without sound or bump.
    /// </summary>
    public void UpdateEnergy(PlayerRoundState state) => UpdateEnergy(state.CurrentEnergy, 0);

    public void UpdateEnergy(int currentEnergy, int deltaEnergy)
    {
        if (deltaEnergy > 0)
        {
            AudioEvents.energybumpevent.Trigger(1, 0);
            EnergyAnimator.SetTrigger(RefillTriggerHashId);
        }
        // What a sale brings is counted as it arrives.
        if (deltaEnergy <= 0 || !flyingCurrencyAnimator.IsPlaying) ShowEnergy(currentEnergy);
        // What can be paid for depends on the real energy, so the cards are checked even while the
        // displayed figure is held back.
        CheckIfCardsArePlaceable();
    }

    /// <summary>The player would like to play a card that he cannot pay.</summary>
    public void ShowMissingEnergy() => EnergyAnimator.SetTrigger(RefillTriggerHashId);

    private void CountEnergy()
    {
        EnergyAnimator.SetTrigger(RefillTriggerHashId);
        // Each arrival adds one, but never beyond what the player has. After a sale that lifts 3
        // to 5, the display goes 4, then 5. Once nothing flies any more the real value is shown,
        // which settles any difference, such as energy spent meanwhile.
        ShowEnergy(flyingCurrencyAnimator.IsPlaying ? Math.Min(shownEnergy + 1, Player.CurrentEnergy) : Player.CurrentEnergy);
    }

    private void ShowEnergy(int energy)
    {
        shownEnergy = energy;
        energyText.Text = Number(energy);
    }

    public void UpdateReRoll(PlayerRoundState state) => UpdateReRoll(state.RemainingReRollCount);

    public void UpdateReRoll(int remaining) => reRollCountText.Text = Number(remaining);

    /// <summary>Nothing that the player does counts any more.</summary>
    public void DisableInput()
    {
        // Not awaited: the buttons are dead at once, while the hand is still turning away.
        ButtonController.OnUIExit().Forget();
        // A card still on the pointer goes back to its place, since its release no longer counts.
        foreach (var card in cardViews)
            if (card.Exists() && card.DraggableCardView is { IsDragging: true } dragged) dragged.ResetCardPosition();
        // Once the handlers are gone, the end of a drag no longer reaches the window, so an open
        // sale area has to be closed here.
        EndSale();
        Unsubscribe();
    }

    public void OnLocalReady() => ButtonController.RefreshReadyButton();

    public void OnOpponentReady()
    {
        IsOpponentReady = true;
        opponentReadyAnimator.PlayEntry();
    }

    public void EnableUserStartsIndicator(bool isOpponentStart) => scoreBoardView.EnableUserStartsIndicator(isOpponentStart);

    public void DisableUserStartsIndicator() => scoreBoardView.DisableUserStartsIndicator();

    /// <summary>The window has come in: the hand is dealt, and the player may begin.</summary>
    [Signal] public void OnUIAnimationEnd()
    {
        ButtonController.Director.PlayEnter();
        AudioEvents.cardsflipevent.Trigger(1, 0);
        roundAnimator.PlayEntry();
        ButtonController.ReadyButtonAnimator.PlayEntry();
        // Input is opened only now, so the player cannot act while the window is still coming in.
        preparationPhaseWindowData.EnableInputCallback();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        animator = GetComponent<Animator>()!;
    }

    private void Subscribe()
    {
        SellInputHandler.OnDragged += OnFootballerDragged;
        SellInputHandler.OnDragEnded += OnFootballerDragEnded;
        FieldManager.Instance!.OnFootballerPlaced += OnFootballerPlaced;
        FieldManager.Instance.OnFootballerRemoved += OnFootballerRemoved;
        ScoreManager.Instance!.OnScoreUpdated += ShowScore;
        ReRollManager.Instance!.OnReRollStateUpdated += OnReRollStateUpdated;
        ReRollManager.Instance.OnRemainingReRollUpdate += OnRemainingReRollUpdate;
        // The match point announcement hangs on the end of the round announcement, so the two do
        // not overlap.
        announcerAnimationExitCallback.Callback += PlayMatchPointAnnouncer;
    }

    private void Unsubscribe()
    {
        SellInputHandler.OnDragged -= OnFootballerDragged;
        SellInputHandler.OnDragEnded -= OnFootballerDragEnded;
        // Unlike Subscribe, this tolerates managers that no longer exist. Every handler added
        // there needs its counterpart here.
        if (FieldManager.Instance is { } field)
        {
            field.OnFootballerPlaced -= OnFootballerPlaced;
            field.OnFootballerRemoved -= OnFootballerRemoved;
        }
        ScoreManager.Instance?.OnScoreUpdated -= ShowScore;
        ReRollManager.Instance?.OnReRollStateUpdated -= OnReRollStateUpdated;
        ReRollManager.Instance?.OnRemainingReRollUpdate -= OnRemainingReRollUpdate;
        announcerAnimationExitCallback.Callback -= PlayMatchPointAnnouncer;
    }

    private void ShowScore(int local, int opponent) => (localScoreText.Text, opponentScoreText.Text) = (Number(local), Number(opponent));

    private void OnReRollStateUpdated(PlayerRoundState state, bool active) => ButtonController.SetReRollButtonState(active);

    private void OnRemainingReRollUpdate(int remaining)
    {
        UpdateReRoll(remaining);
        // Asked anew, because the last re-roll may just have been used up.
        ButtonController.SetReRollButtonState(ReRollManager.Instance!.IsReRollEnabled());
    }

    private void OnFootballerPlaced(FootballerAvatar avatar)
    {
        // Skips avatars of the other side and goalkeepers. For the actual local player, an avatar
        // with IsOpponent true is passed over; if Player is not the actual local one, it is the
        // reverse.
        if (avatar.IsOpponent == Player.IsActualLocalPlayer || avatar.Footballer is GoalKeeper) return;
        ButtonController.UpdateReadyButton();
        CheckIfCardsAreMergeable();
    }

    private void OnFootballerRemoved(Node node)
    {
        ButtonController.UpdateReadyButton();
        // A hand card may have lost the footballer it could be merged with.
        CheckIfCardsAreMergeable();
    }

    private void PlayMatchPointAnnouncer(string name)
    {
        // Follows every round announcement, but plays only when this round can decide the match.
        if (preparationPhaseWindowData.IsDecisiveRound) matchpointAnnouncerAnimator.Play(AnnouncerEntryHashId);
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
