using Game.Match.Modes;

namespace Game.Tutorial;

/// <summary>Opens the match against the coach: only the player's keeper stands on the pitch.</summary>
public sealed class LoadFTUEGameplayStep : TutorialStep
{
    protected override Task CustomExecuteTask(CancellationToken cancellation) => GameplayManager.Instance!.StartGame<FTUEGameplay>(null).WaitAsync(cancellation);
}
