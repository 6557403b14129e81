using Engine;
using Foundation.Core;

namespace Game.Match.Modes;

public sealed class GameplayManager : SceneSingleton<GameplayManager>
{
    [Serialized] private LocalGameSettings gameSettings = null!;

    public LocalGameSettings GameSettings => gameSettings;

    public IGameplay? ActiveGameplay { get; private set; }

    public Task StartGame<T>(IGameplayData? gameplayData) where T : IGameplay => Task.CompletedTask;

    public void ExitGame(ExitReason exitReason) { }
}
