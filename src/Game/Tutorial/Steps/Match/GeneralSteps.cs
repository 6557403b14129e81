using Engine;
using Foundation.Analytics;
using Game.Match.Pitch;
using Game.Match.Server;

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

/// <summary>Away from where the last goal was celebrated, before somebody else stands there.</summary>
public sealed class ShowWholePitchStep : InstantStep
{
    protected override void Execute()
    {
        CameraManager.Instance.CutTo(VirtualCameras.MatchEnter);
        MatchInPlay.Nodes.ShowFootballers();
    }
}

public sealed class SecondMatchWelcomeStep : SpeechStep;

/// <summary>What has been learned counts before the lesson is over.</summary>
public sealed class SaveTutorialStep : InstantStep
{
    [Serialized] private TutorialConstants.TutorialId tutorialId;

    protected override void Execute() => ZoFTUEPersistence.Save(TutorialConstants.GetId(tutorialId));
}
