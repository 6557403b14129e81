using Engine;
using Foundation.Ui;
using Game.Match.Playback;
using Rigward;

namespace Game.Match.Phases;

/// <summary>How a round ends: its header, those who cheer or grieve, and perhaps the match's title.</summary>
public abstract partial class RoundResultState
{
    private const double HeaderDelay = 1, HeaderSeconds = 1.5;

    private bool hasShootAnimationAlreadyHappened, isEnding, staysUntilNextWindow;

    /// <summary>Playback and end have been shown; what comes next may come.</summary>
    protected bool IsRoundEventsHandled { get; private set; }

    protected IRoundEndHandler? ActiveRoundEventHandler { get; private set; }

    /// <summary>Whoever watches knows whether a goal has fallen.</summary>
    protected bool IsDecided => hasShootAnimationAlreadyHappened;

    /// <summary>The header has gone.</summary>
    protected virtual void OnAnnouncerEnd()
    {
        if (!IsMatchOver()) return;
        ExitMatchController.ClosePopup().Forget();
        if (Score.IsLocalWinning) resolutionPhaseWindow?.PlayVictoryTitleAnimation();
        else if (Score.IsOpponentWinning) resolutionPhaseWindow?.PlayDefeatTitleAnimation();
        else resolutionPhaseWindow?.PlayDrawTitleAnimation();
    }

    private void OnRigwardEventUpdate(Puppet puppet, AnimationEvent moment)
    {
        if (hasShootAnimationAlreadyHappened || moment is not (AnimationEvent.Save or AnimationEvent.Goal)) return;
        hasShootAnimationAlreadyHappened = true;
        resolutionPhaseWindow?.ShowHeaderWithDelayAsync(HeaderOfShot(moment == AnimationEvent.Goal), endCancellation.Token, HeaderDelay).Forget();
    }

    private void OnRoundEventsHandled() => EndRoundAsync().Forget();

    private async Task EndRoundAsync()
    {
        if (isEnding) return;
        isEnding = true;
        timeBridge.ResolutionTimer.ToggleTimer(false);
        OverrideScore();
        try
        {
            await ShowEndAsync().QuietCancel();
        }
        catch (Exception e)
        {
            Log.Exception(e, "showing the end of a round");
        }
        if (Cancellation.IsCancellationRequested) return;
        // The tutorial, which nobody leaves, has the screen for itself between two rounds.
        if (HasExit) CloseWindowAfterNextIsLoadedAsync().Forget();
        else await GameUIManager.Instance.ExitAsync<ResolutionPhaseWindow>();
        if (Cancellation.IsCancellationRequested) return;
        IsRoundEventsHandled = true;
        OnRoundEventsHandledCustom();
    }

    private async Task ShowEndAsync()
    {
        var last = isShown ? RoundEventManager.Instance!.CurrentActiveRoundEventHandler : RoundEventManager.Instance!.SkipToLastRoundEvent();
        ActiveRoundEventHandler = Array.Find(roundEndHandlers, handler => handler.CanHandle(last));
        if (!isShown) return;
        // A playback that was cut short leaves the numbers of its last duel.
        roundEventStatVFXHandler.DimStatsForAllFootballers([]);
        // The word comes before those who cheer or grieve: nobody would know why they do.
        var header = hasShootAnimationAlreadyHappened ? Task.CompletedTask : ShowHeaderWithoutShotAsync();
        if (ActiveRoundEventHandler is not null) await ActiveRoundEventHandler.Handle(endCancellation.Token);
        await header;
    }

    /// <summary>Nobody has shot, or the playback was cut short before it.</summary>
    private Task ShowHeaderWithoutShotAsync()
    {
        hasShootAnimationAlreadyHappened = true;
        var shot = RoundEventManager.Instance!.TryGetLastRoundEventHandler(out var handler) ? handler?.RoundEvent?.ShootEvent : null;
        resolutionPhaseWindow?.ShowHeaderWithDelayAsync(shot is null ? RoundHeader.Draw : HeaderOfShot(shot.IsGoal), endCancellation.Token, 0).Forget();
        return Wait.Seconds(HeaderSeconds, endCancellation.Token);
    }

    private RoundHeader HeaderOfShot(bool isGoal)
    {
        if (!isGoal) return RoundHeader.Missed;
        return RoundEventManager.Instance!.CurrentActiveRoundEventHandler?.GetPlayerID() == team.OpponentTeam ? RoundHeader.Conceded : RoundHeader.Goal;
    }

    /// <summary>Score, exit and the title of a decided match stay until the next window has come, or the match has gone without one.</summary>
    private async Task CloseWindowAfterNextIsLoadedAsync()
    {
        staysUntilNextWindow = true;
        var (ui, pitch) = (GameUIManager.Instance, RoundEventManager.Instance);
        await Wait.Until(() => ui.IsUIOpen(typeof(PreparationPhaseWindow)) || ui.IsUIOpen(typeof(MatchEndWindow)) || !pitch.Exists());
        // Leaving takes frames of its own.
        if (resolutionPhaseWindow.Exists()) resolutionPhaseWindow.Owner.SetActive(false);
        await CloseWindowAsync();
    }

    /// <summary>The history of windows knows this state until the match is over: the window must not stay with it.</summary>
    private Task CloseWindowAsync()
    {
        resolutionPhaseWindow = null;
        return GameUIManager.Instance.ExitAsync<ResolutionPhaseWindow>();
    }
}
