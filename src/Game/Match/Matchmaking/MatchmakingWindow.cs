/*
 * Shows a matchmaking screen in two states, searching and starting, which callers choose through
 * SetupSearchingAsync and SetupStartingAsync. Both first run Setup, which cancels the loops of the
 * previous state, issues a new token and fills in the local player, rounds and stadium. Searching
 * then starts the dots and a timer that withdraws the back button, while starting loads the
 * opponent and counts down. These tasks are not awaited, so the shared token is what stops them,
 * on the next setup or on exit.
 */
using Engine;
using Foundation.Config;
using Foundation.Ui;
using Game.Accounts;

namespace Game.Match.Matchmaking;

/// <summary>Shows that an opponent is searched, then who he is. The player may turn back during the first seconds.</summary>
public sealed class MatchmakingWindow : UIFoundationComponent
{
    private const double SecondsDelayBetweenDots = 1, SecondsDelayBetweenCountDownSteps = 1;

    /// <summary>The halves part, and the pitch lies behind them.</summary>
    private const double ExitAnimationTimeSeconds = 0.4;

    private const int CountdownStart = 3, Dots = 3;

    private static readonly int TriggerSearch = Animator.Hash("triggerSearch"), TriggerMatch = Animator.Hash("triggerMatch"), TriggerExit = Animator.Hash("triggerExit");

    [Serialized] private Label stadiumNameText = null!, roundsText = null!, searchingText = null!, matchmakingText = null!, matchStartingText = null!;
    [Serialized] private UserProfileView localPlayer = null!, opponentPlayer = null!;
    [Serialized] private Button backButton = null!;
    [Serialized] private Animator animator = null!;

    /// <summary>An opponent may be found while it still plays.</summary>
    [Serialized] private AnimationSequencer entryAnimation = null!;

    private CancellationTokenSource animationCancellationToken = new();
    private MatchmakingWindowData? windowData;
    /// <summary>
    /// The state the animator was last told of. It begins as false, so a first search sets no
    /// trigger.
    /// </summary>
    private bool hasOpponent;

    public bool CanCancelMatchmaking
    {
        get;
        set
        {
            // Flag and button change together, so the button is visible exactly while cancelling
            // is allowed.
            field = value;
            backButton.Owner.SetActive(value);
        }
    }

    public Task SetupSearchingAsync(MatchmakingWindowData data)
    {
        Setup(data);
        ShowOpponent(false);
        CanCancelMatchmaking = true;
        PlayDotsAnimation(animationCancellationToken.Token).Forget();
        EndCancelWindowAsync(data.CancelAllowedDuration, animationCancellationToken.Token).Forget();
        return Task.CompletedTask;
    }

    public Task SetupStartingAsync(MatchmakingWindowData data)
    {
        Setup(data);
        // The profile must be present by now, although the record allows null for it.
        opponentPlayer.Load(data.OpponentUserProfile!);
        ShowOpponent(true);
        CanCancelMatchmaking = false;
        RunMatchStartingTextAnimationAsync(animationCancellationToken.Token).Forget();
        return Task.CompletedTask;
    }

    public override Task OnUIEnter()
    {
        entryAnimation.Play();
        return base.OnUIEnter();
    }

    public override async Task OnUIExit(bool fromTopOfStack)
    {
        // Stops dots, countdown and cancel timer before the exit animation. The source stays
        // cancelled until Setup replaces it.
        await animationCancellationToken.CancelAsync();
        // A pitch that is drawn for the first time can take longer than the whole animation.
        await Wait.Frames(3);
        animator.SetTrigger(TriggerExit);
        await Wait.Seconds(ExitAnimationTimeSeconds);
        await base.OnUIExit(fromTopOfStack);
    }

    /// <summary>Back means to cancel, as long as that is possible.</summary>
    public override bool TryCustomBackButtonBehaviour()
    {
        // The result is true even when nothing is cancelled, so callers cannot tell the two cases
        // apart.
        if (CanCancelMatchmaking) OnBackButtonClicked();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        backButton.Clicked += OnBackButtonClicked;
    }

    /// <summary>Whatever the window was doing for another opponent ends.</summary>
    private void Setup(MatchmakingWindowData data)
    {
        // Cancel must come before the replacement, since the running loops hold the old token and
        // could not be reached afterwards.
        animationCancellationToken.Cancel();
        animationCancellationToken = new CancellationTokenSource();
        windowData = data;
        localPlayer.Load(data.LocalUserProfile);
        roundsText.Text = LocalizationService.Format("search_rounds", data.NumberOfRounds);
        stadiumNameText.Text = data.StadiumName;
    }

    private void ShowOpponent(bool shown)
    {
        opponentPlayer.Owner.SetActive(shown);
        matchStartingText.Owner.SetActive(shown);
        searchingText.Owner.SetActive(!shown);
        matchmakingText.Owner.SetActive(!shown);
        // Triggers fire only on a change, so searching twice in a row does not restart the
        // transition.
        if (shown != hasOpponent) animator.SetTrigger(shown ? TriggerMatch : TriggerSearch);
        hasOpponent = shown;
    }

    private void OnBackButtonClicked() => windowData?.OnBackButtonPressCallback();

    private async Task EndCancelWindowAsync(int seconds, CancellationToken cancellation)
    {
        // QuietCancel yields true on cancellation. A timer from an earlier setup then leaves the
        // flag alone instead of ending the new search's cancel period early.
        if (!await Wait.Seconds(seconds, cancellation).QuietCancel()) CanCancelMatchmaking = false;
    }

    private async Task PlayDotsAnimation(CancellationToken cancellation)
    {
        // The first frame runs at once, and the wait comes after it.
        do
        {
            RunAnimationFrame(matchmakingText);
            RunAnimationFrame(searchingText);
        }
        while (!await Wait.Seconds(SecondsDelayBetweenDots, cancellation).QuietCancel());
    }

    /// <summary>The text ends in dots, which come one after the other.</summary>
    private static void RunAnimationFrame(Label text)
    {
        var length = text.PlainText.Length;
        // With 10 characters and 3 dots, the visible count goes 7, 8, 9, 10 and back to 7. The
        // text therefore has to end in as many characters as Dots says.
        text.VisibleCharacters = text.VisibleCharacters < length ? text.VisibleCharacters + 1 : length - Dots;
    }

    private async Task RunMatchStartingTextAnimationAsync(CancellationToken cancellation)
    {
        // Shows 3, 2, 1 and 0 for a second each, so the loop takes about four seconds.
        for (var left = CountdownStart; left >= 0; left--)
        {
            matchStartingText.Text = LocalizationService.Format("search_starting", left);
            if (await Wait.Seconds(SecondsDelayBetweenCountDownSteps, cancellation).QuietCancel()) return;
        }
    }
}
