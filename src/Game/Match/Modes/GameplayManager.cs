using Engine;
using Engine.Container;
using Foundation.Core;

namespace Game.Match.Modes;

/// <summary>Starts and ends matches of each kind, and knows the one that is played.</summary>
public sealed class GameplayManager : SceneSingleton<GameplayManager>
{
    [Serialized] private LocalGameSettings gameSettings = null!;
    [Inject] private IReadOnlyList<IGameplay> gameplayHandlers = null!;

    public LocalGameSettings GameSettings => gameSettings;

    /// <summary>Null outside of matches.</summary>
    public IGameplay? ActiveGameplay { get; private set; }

    public Task StartGame<T>(IGameplayData? gameplayData) where T : IGameplay
    {
        ActiveGameplay = gameplayHandlers.OfType<T>().First();
        return ActiveGameplay.Start(gameplayData);
    }

    public void ExitGame(ExitReason exitReason)
    {
        ActiveGameplay?.Exit(exitReason);
        ActiveGameplay = null;
    }
}
