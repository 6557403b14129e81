using Foundation.Core;

namespace Game.Match.Modes;

public sealed class GameplayManager : SceneSingleton<GameplayManager>
{
    public LocalGameSettings GameSettings { get; private set; } = default!;
    public IGameplay? ActiveGameplay { get; private set; } = default!;
    public Task StartGame<T>(IGameplayData? gameplayData) where T : IGameplay => Task.CompletedTask;
    public void ExitGame(ExitReason exitReason) { }
}
