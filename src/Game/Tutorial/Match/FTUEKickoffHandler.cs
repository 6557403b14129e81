using Game.Match.Modes;

namespace Game.Tutorial;

/// <summary>The round that the running tutorial has scripted says it; without one it is nobody.</summary>
public sealed class FTUEKickoffHandler : IKickoffHandler
{
    private const int Nobody = -1;

    public int GetKickoffPlayer() => GetSetRoundEventsStep(TutorialManager.Instance.GetRunningTutorial()?.Steps ?? [])?.GetKickOffPlayer() ?? Nobody;

    public static SetRoundEventsStep? GetSetRoundEventsStep(IEnumerable<TutorialStep> steps) => steps.OfType<SetRoundEventsStep>().FirstOrDefault();
}
