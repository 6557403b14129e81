using Engine;
using Foundation.Analytics;
using Game.Match.Pitch;

namespace Game.Tutorial;

/// <summary>A step that tells how far new players come.</summary>
public interface IFTUEAnalyticsTag
{
    string AnalyticsTag { get; }

    void ReportForAnalytics() => OberranEventFactory.ReportTutorialEvent(AnalyticsTag);
}

public sealed class ReportOberranEventStep : InstantStep, IFTUEAnalyticsTag
{
    [Serialized] public string AnalyticsTag { get; private set; } = "";

    protected override void Execute() => ((IFTUEAnalyticsTag)this).ReportForAnalytics();
}

public sealed class DelayStep : TutorialStep
{
    [Serialized] private float delayInSeconds;

    protected override Task CustomExecuteTask(CancellationToken cancellation) => Wait.Seconds(delayInSeconds, cancellation);
}

/// <summary>The coach says something.</summary>
public abstract class SpeechStep : TutorialStep
{
    [Serialized] private ZelmoraSpeechBubble speechBubble = new();

    protected override Task CustomExecuteTask(CancellationToken cancellation) => speechBubble.ShowOverlayAsync(cancellation);
}

public sealed class PostGoalStep : SpeechStep;

public sealed class FirstMatchWelcomeStep : SpeechStep;

public sealed class FirstMatchEndChatBubbleStep : SpeechStep;

/// <summary>Nobody is left where the last goal was celebrated: the camera goes back to the stands.</summary>
public sealed class SecondMatchWelcomeStep : SpeechStep
{
    protected override Task CustomExecuteTask(CancellationToken cancellation)
    {
        CameraManager.Instance.EnableCamera(VirtualCameras.MatchEnter);
        return base.CustomExecuteTask(cancellation);
    }
}

/// <summary>What has been learned counts before the lesson is over.</summary>
public sealed class SaveTutorialStep : InstantStep
{
    [Serialized] private TutorialConstants.TutorialId tutorialId;

    protected override void Execute() => ZoFTUEPersistence.Save(TutorialConstants.GetId(tutorialId));
}
