using Engine;
using Engine.Container;
using Foundation.Core;
using Game.Match.Modes;

namespace Game.Tutorial;

/// <summary>Teaches new players. One collection of steps runs at a time: the first that can start, in the order of the content.</summary>
public sealed class TutorialManager : SingletonBehaviour<TutorialManager>
{
    [Serialized] private TutorialStepCollection[] tutorials = [];
    [Inject] private IDependencyResolver services = null!;

    private CancellationTokenSource? cancellationTokenSource;

    /// <summary>The tag of the running collection.</summary>
    private string tutorialRunningId = "";

    public IReadOnlyList<TutorialStepCollection> Tutorials => tutorials;

    /// <summary>The player is being shown something right now: a collection may also wait until he comes to where it goes on.</summary>
    public bool IsStepRunning => GetRunningTutorial() is { IsStepRunning: true };

    public bool IsAnyTutorialPlaying() => tutorialRunningId != "";

    public TutorialStepCollection? GetRunningTutorial() => IsAnyTutorialPlaying() ? Array.Find(tutorials, tutorial => tutorial.TutorialId == tutorialRunningId) : null;

    public bool TryStartTutorial()
    {
        if (IsAnyTutorialPlaying() || Array.Find(tutorials, tutorial => tutorial.CanStart()) is not { } next) return false;
        cancellationTokenSource?.Dispose();
        cancellationTokenSource = new CancellationTokenSource();
        tutorialRunningId = next.TutorialId;
        next.TutorialAsync(cancellationTokenSource.Token).Forget();
        return true;
    }

    public void CancelTutorial()
    {
        var source = cancellationTokenSource;
        (cancellationTokenSource, tutorialRunningId) = (null, "");
        using (source) source?.Cancel();
    }

    /// <summary>A collection has run to its end.</summary>
    public void TutorialFinished(bool triggerNextTutorial)
    {
        tutorialRunningId = "";
        if (triggerNextTutorial) TryStartTutorial();
    }

    /// <summary>Nobody would lead the player out of a match whose steps have stopped. The next start goes on with the tutorial.</summary>
    internal void TutorialFailed()
    {
        CancelTutorial();
        if (GameLoop.Current.Scenes.FindFirst<Tabs.MainMenuStatesManager>(includeInactive: true) is not null) return;
        GameplayManager.Instance?.ExitGame(ExitReason.Disconnected);
        services.Resolve<IMatchExits>().ToMainMenu();
    }

    /// <summary>For steps, which content makes.</summary>
    internal T Resolve<T>() where T : class => services.Resolve<T>();

    protected override void OnDestroyed()
    {
        CancelTutorial();
        base.OnDestroyed();
    }
}
