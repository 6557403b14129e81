using Engine;

namespace Game.Tutorial;

/// <summary>One lesson: its steps, one after another, and when it may begin. It counts as learned as a whole.</summary>
public class TutorialStepCollection : DataAsset
{
    [Serialized] private TutorialConstants.TutorialId tutorialId;
    [Serialized] private bool triggerNextTutorial = true, saveInPersistenceOnFinish = true;

    [Serialized] public TutorialStep[] Steps { get; private set; } = [];

    /// <summary>All of them must hold at the beginning.</summary>
    [Serialized] public TutorialConditionBase[] TutorialConditions { get; private set; } = [];

    /// <summary>The tag under which the server knows it.</summary>
    public string TutorialId => TutorialConstants.GetId(tutorialId);

    public bool IsStepRunning => running is { HoldsPlayer: true };

    private TutorialStep? running;

    public bool CanStart() =>
        !ZoFTUEPersistence.IsFTUEComplete(TutorialId) && !TutorialConstants.ShouldSkip(tutorialId) && Array.TrueForAll(TutorialConditions, condition => condition.IsValid());

    public async Task TutorialAsync(CancellationToken cancellation)
    {
        var manager = TutorialManager.Instance;
        try
        {
            Setup();
            foreach (var step in Steps) await RunAsync(step, cancellation);
        }
        catch (OperationCanceledException) when (cancellation.IsCancellationRequested)
        {
            return;
        }
        catch (Exception e)
        {
            Log.Exception(e, $"the tutorial \"{Name}\"");
            // A lesson that was cut off may fail at what is gone with the line. The player has left it already.
            if (!cancellation.IsCancellationRequested) manager.TutorialFailed();
            return;
        }
        finally
        {
            if (cancellation.IsCancellationRequested) CleanUp();
        }
        if (saveInPersistenceOnFinish) ZoFTUEPersistence.Save(TutorialId);
        manager.TutorialFinished(triggerNextTutorial);
    }

    /// <summary>Before the first step.</summary>
    public virtual void Setup() { }

    private async Task RunAsync(TutorialStep step, CancellationToken cancellation)
    {
        if (step.EnterCondition is { } condition) await Wait.Until(condition.IsValid, cancellation);
        running = step;
        try
        {
            await step.ExecuteAsync(cancellation);
        }
        catch (OperationCanceledException)
        {
            // What the step waited for will not come: the next one goes on, unless the lesson itself was cancelled.
        }
        finally
        {
            running = null;
        }
        cancellation.ThrowIfCancellationRequested();
    }

    /// <summary>Whatever the step has left that was interrupted.</summary>
    private static void CleanUp()
    {
        HighlightManager.Clear();
        LockedButtons.Unlock();
        ZelmoraSpeechBubble.CloseSpeechBubbleAsync().Forget();
    }
}
