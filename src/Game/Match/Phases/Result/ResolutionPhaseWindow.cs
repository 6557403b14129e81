/*
 * Draws a round's overlay from what it is told and from the shared ResolutionTimer. SetupAsync and
 * UpdateScore fill in names and goals, OnFrame moves the ring and the seconds, and the header and
 * title methods start their animations on demand. OnUIEnter hooks the end of the header's
 * animation and OnUIExit unhooks it. In between, that end is passed on as OnAnnouncerEnd, upon
 * which RoundResultState chooses a title if the match is over.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Ui;
using Foundation.Ui.Audio;

namespace Game.Match.Phases;

/// <summary>Lies over the pitch while a round is shown: score, time left, the word for how it ended, and the match's title.</summary>
public sealed class ResolutionPhaseWindow : UIFoundationComponent
{
    private static readonly int AnnouncerEntryHash = Animator.Hash("Announcer_Entry"), TriggerTitleHash = Animator.Hash("triggerTitle");

    [Serialized] private ScoreBoardView scoreBoardView = null!;
    [Serialized] private Label scoreText = null!, localScoreText = null!, opponentScoreText = null!, countdownText = null!, roundText = null!;
    [Serialized] private Image countdownRing = null!;

    [Serialized] private Animator announcerAnimator = null!;
    [Serialized] private AnimationCallback announcerEndCallback = null!;
    [Serialized] private Label headerText = null!;
    [Serialized] private Image headerBand = null!;
    [Serialized] private Image[] headerIcons = [];
    [Serialized] private Dictionary<RoundHeader, RoundHeaderLook> headers = [];

    [Serialized] private Animator titleAnimator = null!;
    [Serialized] private MatchEndTitleView titleView = null!;

    [Inject] private readonly TimeBridge timeBridge = null!;

    /// <summary>
    /// Null until the first countdown value, which is therefore written whatever it is.
    /// </summary>
    private int? shownSeconds;

    /// <summary>The word for the round's end has left the picture.</summary>
    public event Action? OnAnnouncerEnd;

    public Task SetupAsync(ResolutionPhaseWindowData data)
    {
        scoreBoardView.Initialize(data.LocalUserProfile, data.OpponentUserProfile);
        // With no callback the exit button stays hidden, as ScoreBoardView.OnCreated left it.
        if (data.OnExitGameCallback is { } exit) scoreBoardView.SetExitButtonCallback(exit);
        roundText.Text = LocalizationService.Format("round_count", data.CurrentRound, data.NumberOfRounds);
        return Task.CompletedTask;
    }

    public void UpdateScore(int localScore, int opponentScore)
    {
        scoreText.Text = LocalizationService.Format("score", localScore, opponentScore);
        ShowGoals(localScoreText, localScore);
        ShowGoals(opponentScoreText, opponentScore);
    }

    /// <summary>Cancelled while it waits, it shows nothing. Without a delay it always does.</summary>
    public async Task ShowHeaderWithDelayAsync(RoundHeader header, CancellationToken cancellationToken, double delayToShow)
    {
        if (delayToShow > 0 && await Wait.Seconds(delayToShow, cancellationToken).QuietCancel()) return;
        // Looked up before anything changes: a header without an entry throws here and leaves the
        // picture as it was.
        var look = headers[header];
        headerText.Text = LocalizationService.GetLocalizedText(look.Key);
        headerBand.Picture = look.Band;
        foreach (var icon in headerIcons) icon.Picture = look.Icon;
        // The word tells of the round, the score of the match: "DRAW! 1 - 0" would be a riddle.
        scoreText.Owner.Parent!.SetActive(header != RoundHeader.Draw);
        look.Confetti?.Play();
        announcerAnimator.CrossFade(AnnouncerEntryHash, 0);
        AudioEvents.roundchangeevent.Trigger(1, 0);
    }

    public void PlayVictoryTitleAnimation() => PlayTitleAnimation(AudioEvents.matchendvictorytextevent, titleView.ShowVictoryText);

    public void PlayDefeatTitleAnimation() => PlayTitleAnimation(AudioEvents.matchenddefeattextevent, titleView.ShowDefeatText);

    /// <summary>A draw sounds like a victory.</summary>
    public void PlayDrawTitleAnimation() => PlayTitleAnimation(AudioEvents.matchendvictorytextevent, titleView.ShowDrawText);

    public override Task OnUIEnter()
    {
        // The full duration stands in the label until the first frame brings the remaining time.
        OnCountdownUpdate(timeBridge.ResolutionTimer.Duration);
        announcerEndCallback.Callback += OnAnnouncerAnimationEnd;
        return base.OnUIEnter();
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        // Pairs with OnUIEnter; without it a second entry would raise OnAnnouncerEnd twice.
        announcerEndCallback.Callback -= OnAnnouncerAnimationEnd;
        return base.OnUIExit(fromTopOfStack);
    }

    protected override void OnFrame() => OnCountdownUpdate(timeBridge.ResolutionTimer.RemainingTime);

    private void ShowGoals(Label label, int goals)
    {
        // Only a changed number pops: from 1 - 0 to 1 - 1 the opponent's label jumps to 2.2 times
        // its size and shrinks back, while the local one rests.
        if (label.Text == $"{goals}") return;
        label.Text = $"{goals}";
        // It opens with the goals of the rounds before.
        if (!Canvas.Enabled) return;
        label.Transform.LocalScale = new Vector3(2.2f, 2.2f, 1);
        label.Transform.ScaleTo(Vector3.One, 0.35f).SetEase(Ease.OutBack);
    }

    private void OnCountdownUpdate(float value)
    {
        // The floor of 1 keeps an unset duration from dividing by zero. With 5 of 20 seconds left
        // the ring is a quarter full.
        countdownRing.FillAmount = value / Math.Max(1, timeBridge.ResolutionTimer.Duration);
        // Halves go up: 4.5 shows 5, 4.4 shows 4. Below zero it stays at 0.
        var seconds = (int)MathF.Round(MathF.Max(0, value), MidpointRounding.AwayFromZero);
        // Called each frame, but the text is built only when the whole second changes.
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        countdownText.Text = string.Create(CultureInfo.InvariantCulture, $"{seconds}s");
    }

    private void PlayTitleAnimation(AudioEvent sound, Action showText)
    {
        titleAnimator.SetTrigger(TriggerTitleHash);
        sound.Trigger(1, 0);
        showText();
    }

    /// <summary>
    /// The name is not looked at: whichever animation end the callback reports raises the event.
    /// </summary>
    private void OnAnnouncerAnimationEnd(string name) => OnAnnouncerEnd?.Invoke();
}
