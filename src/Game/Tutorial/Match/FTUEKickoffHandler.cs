using Game.Match.Modes;

namespace Game.Tutorial;

/// <summary>The round that the running tutorial has scripted says it; without one it is nobody.</summary>
public sealed class FTUEKickoffHandler : IKickoffHandler
{
    private const int Nobody = -1;

    public int GetKickoffPlayer() => TutorialManager.Instance.GetRunningTutorial()?.Steps.OfType<SetRoundEventsStep>().FirstOrDefault()?.GetKickOffPlayer() ?? Nobody;
}
