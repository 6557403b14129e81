/*
 * Shows how a match ended and leads out of it. SetupAsync fills in result, profiles and rewards
 * and connects the buttons; after that, events from the animation set the pace. The idle event
 * brings out the winner's view, and the exit event calls OnBackCallback. The main menu button
 * therefore only starts the exit animation, while restart calls its callback at once.
 */
using System.Globalization;
using Engine;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Accounts;
using Game.Match.Modes;

namespace Game.Match.Phases;

/// <summary>The last window of a match: result, score, and what it has brought.</summary>
public sealed class MatchEndWindow : UIFoundationComponent
{
    private static readonly int TriggerExitHash = Animator.Hash("triggerExit");
    /// <summary>
    /// Compared with the hash of the name that the animation event passes, so the names must match
    /// those set in the animation.
    /// </summary>
    private static readonly int MatchEndIdleStateHash = Animator.Hash("MatchEnd_Idle"), MatchEndExitStateHash = Animator.Hash("MatchEnd_Exit");

    [Serialized] private MatchEndTitleView titleView = null!;
    [Serialized] private UserProfileView localUserView = null!, opponentUserView = null!;
    [Serialized] private Label localScoreText = null!, opponentScoreText = null!, coinsText = null!, trophiesText = null!, prizeRoadPointsText = null!;
    [Serialized] private MatchEndWinnerView localWinnerView = null!, opponentWinnerView = null!;
    [Serialized] private Button mainMenuButton = null!, restartButton = null!, reportButton = null!;
    [Serialized] private Toggle toggleReport = null!;
    [Serialized] private UIAnimationController reportAnimationController = null!;
    [Serialized] private Animator animator = null!;
    [Serialized] private AnimationCallback animationCallback = null!;

    /// <summary>
    /// Set first in SetupAsync; the other methods read it without a check.
    /// </summary>
    private MatchEndWindowData windowData = null!;

    /// <summary>None after a draw.</summary>
    private MatchEndWinnerView? winnerView;

    protected override BlurExtent BlurBehind => BlurExtent.World;

    public Task SetupAsync(MatchEndWindowData data)
    {
        windowData = data;
        ShowResult();
        localUserView.Load(data.LocalUserProfileData);
        opponentUserView.Load(data.OpponentUserProfileData);
        ShowRewards();
        mainMenuButton.Clicked += GoToMainMenu;
        // Without a callback there is nothing to restart, so the button is hidden.
        restartButton.Owner.SetActive(data.OnRestartSelectCallback is not null);
        restartButton.Clicked += Restart;
        animationCallback.Callback += OnAnimationEvent;
        PrepareReport();
        return Task.CompletedTask;
    }

    public override Task OnUIEnter()
    {
        Canvas.SortingOrder = 0;
        return base.OnUIEnter();
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        // Taken off here, so an animation event that comes late can no longer call OnBackCallback.
        animationCallback.Callback -= OnAnimationEvent;
        return base.OnUIExit(fromTopOfStack);
    }

    private void ShowResult()
    {
        // Without a score manager the interpolated null gives an empty text instead of an error.
        localScoreText.Text = $"{ScoreManager.Instance?.LocalScore}";
        opponentScoreText.Text = $"{ScoreManager.Instance?.OpponentScore}";
        switch (windowData.MatchResultType)
        {
            case MatchResultType.Win:
                AudioEvents.matchendvictoryevent.Trigger(1, 0);
                titleView.ShowVictoryText();
                winnerView = localWinnerView;
                break;
            case MatchResultType.Lose:
                AudioEvents.matchenddefeatevent.Trigger(1, 0);
                titleView.ShowDefeatText();
                winnerView = opponentWinnerView;
                break;
            default:
                // A draw shares the sound of a victory. winnerView stays null, so the later calls
                // to Show and Hide do nothing.
                AudioEvents.matchendvictoryevent.Trigger(1, 0);
                titleView.ShowDrawText();
                break;
        }
    }

    private void ShowRewards()
    {
        // Without a result all three rewards count as 0 and are shown as "+0".
        var (coins, trophies, points) = windowData.MatchRewardResult.Result is { } won ? (won.Coins, won.Trophies, won.PrizeRoadPoints) : (0, 0, 0);
        coinsText.Text = string.Create(CultureInfo.InvariantCulture, $"+{coins}");
        // Trophies can be lost: 5 becomes "+5", 0 becomes "+0", and -5 brings its own sign.
        trophiesText.Text = string.Create(CultureInfo.InvariantCulture, $"{(trophies < 0 ? "" : "+")}{trophies}");
        prizeRoadPointsText.Text = string.Create(CultureInfo.InvariantCulture, $"+{points}");
    }

    /// <summary>A player is reported once at most.</summary>
    private void PrepareReport()
    {
        // Where reporting is not offered the toggle is hidden and no handler is connected.
        if (windowData.OnReportPlayerCallback is not { } report)
        {
            toggleReport.Owner.SetActive(false);
            return;
        }
        toggleReport.Changed += shown =>
        {
            if (shown) reportAnimationController.PlayEntry();
            else reportAnimationController.PlayExit();
        };
        reportButton.Clicked += ReportOnce;

        void ReportOnce()
        {
            // Removed before the report is made, so a second click during the exit animation does
            // nothing.
            reportButton.Clicked -= ReportOnce;
            report();
            reportAnimationController.PlayExit();
            toggleReport.Owner.SetActive(false);
        }
    }

    /// <summary>
    /// Does not leave by itself: the trigger starts the exit animation, whose event then calls
    /// OnBackCallback. Restart is locked so that the player cannot choose both.
    /// </summary>
    private void GoToMainMenu()
    {
        restartButton.Interactable = false;
        animator.SetTrigger(TriggerExitHash);
        winnerView?.Hide();
    }

    private void Restart()
    {
        // Both buttons are locked before the callback runs, so a second click cannot restart again
        // or leave meanwhile.
        mainMenuButton.Interactable = restartButton.Interactable = false;
        windowData.OnRestartSelectCallback?.Invoke();
    }

    /// <summary>
    /// Names other than the two known ones are ignored.
    /// </summary>
    private void OnAnimationEvent(string state)
    {
        var hash = Animator.Hash(state);
        if (hash == MatchEndExitStateHash) windowData.OnBackCallback();
        else if (hash == MatchEndIdleStateHash)
        {
            winnerView?.Show();
            AudioEvents.matchendrewardlabelevent.Trigger(1, 0);
        }
    }
}
