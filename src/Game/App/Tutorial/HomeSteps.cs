/*
 * Tutorial steps around the home screen: back to the menu, into a first match, to the trophy road.
 * Those built on ButtonStep name a button and, where a press is not the right measure, their own
 * end; LeadAsync asks for both each frame and highlights the button. The others change the state,
 * wait, lock buttons or report an event.
 */
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Match.Matchmaking;
using Game.Tutorial;

namespace Game.App;

/// <summary>
/// Changes the state but ends only when the window is open, so that the next step can find its
/// buttons.
/// </summary>
public sealed class TransitionToMainMenuStateStep : TutorialStep
{
    protected override Task CustomExecuteTask(CancellationToken cancellation)
    {
        Resolve<ZoStatesManager>().TransitionTo<MainMenuState>();
        return GameUIManagerExtensions.WaitForWindowOpenAsync(typeof(MainMenuWindow), cancellation);
    }
}

/// <summary>Back from another tab.</summary>
public sealed class OpenMainMenuStep : ButtonStep
{
    [Serialized] private ZelmoraHighlight buttonHighlight = new();

    protected override Button? FindButton() => GameUIManager.Instance.GetInstanceFromType<MainMenuFooterWindow>()?.GetMainMenuButton;

    /// <summary>
    /// The open window counts, not the press: if the menu is already there, the step ends without
    /// leading anybody.
    /// </summary>
    protected override bool IsDone() => GameUIManager.Instance.IsUIOpen(typeof(MainMenuWindow));

    protected override Task CustomExecuteTask(CancellationToken cancellation) => LeadAsync(buttonHighlight, cancellation);
}

/// <summary>The first match against somebody else.</summary>
public sealed class PlayAnotherMatchStep : ButtonStep
{
    [Serialized] private float speechBubbleOpeningDelay, highlightOpeningDelay;
    [Serialized] private ZelmoraHighlight playButtonHighlight = new();
    [Serialized] private ZelmoraSpeechBubble speechBubble = new();

    protected override Button? FindButton() => GameUIManager.Instance.GetInstanceFromType<MainMenuWindow>()?.GetPlayButton;

    /// <summary>Whoever is quick has pressed it before he was led there.</summary>
    protected override bool IsDone() => base.IsDone() || Resolve<ZoStatesManager>().GetActiveState() is MatchmakingState;

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        // Both delays are waited for in one go, before highlight and speech bubble appear
        // together: 0.5 and 1 make 1.5 seconds.
        await Wait.Seconds(highlightOpeningDelay + speechBubbleOpeningDelay, cancellation);
        await LeadAsync(playButtonHighlight, cancellation, speechBubble);
    }
}

/// <summary>
/// Keeps ButtonStep's own end: one press on the highlighted button finishes it, whether or not a
/// window has opened yet.
/// </summary>
public sealed class OpenTrophyRoadStep : ButtonStep
{
    private const double HighlightDelay = 2;

    [Serialized] private ZelmoraHighlight trophyRoadHighlight = new();

    protected override Button? FindButton() => GameUIManager.Instance.GetInstanceFromType<MainMenuWindow>()?.GetTrophyRoadButton;

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        await Wait.Seconds(HighlightDelay, cancellation);
        await LeadAsync(trophyRoadHighlight, cancellation);
    }
}

/// <summary>Switches all buttons of some windows off, or on again all that are off, whatever their window.</summary>
public sealed class ToggleAllWindowButtonsStep : InstantStep
{
    [Serialized] private bool isActive;

    /// <summary>Classes of the windows whose buttons go off.</summary>
    [Serialized] private string[] windowTypeNamesToToggle = [];

    protected override void Execute()
    {
        // The names matter only for locking; one for which no window is found is passed over
        // without an error.
        if (isActive) LockedButtons.Unlock();
        else foreach (var name in windowTypeNamesToToggle)
            if (OpenWindow.Find(name) is { } window) LockedButtons.Lock(window.Owner);
    }
}

public sealed class WaitForDelay : TutorialStep
{
    [Serialized] private int delayInSeconds;

    protected override Task CustomExecuteTask(CancellationToken cancellation) => Wait.Seconds(delayInSeconds, cancellation);
}

/// <summary>Tells the attribution service, once for ever.</summary>
public sealed class ReportAttributionFTUECompletedEventStep : InstantStep
{
    /// <summary>
    /// Without an instance nothing is reported, and the step ends all the same.
    /// </summary>
    protected override void Execute() => ZelmoraAttributionManager.Instance?.OnTutorialCompleted();
}
