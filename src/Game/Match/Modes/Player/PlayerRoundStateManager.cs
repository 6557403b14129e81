/*
 * Replaces the round state handler whenever a match, tutorial or level editor scene loads, which
 * discards the hands, decks and energy of the match before. Energy and re-roll code reads the
 * current side through this handler, so it must not run before such a scene has loaded.
 */
using Engine.Container;
using Foundation.Core;
using Game.Match.Server;

namespace Game.Match.Modes;

/// <summary>Stays loaded. Each match begins with fresh round states, of the kind that its scene asks for.</summary>
public sealed class PlayerRoundStateManager : SceneSingleton<PlayerRoundStateManager>
{
    [Inject] private GameplayNetworkManager gameplayNetworkManager = null!;

    private ZoSceneManager scenes = null!;

    public IPlayerRoundStateHandler PlayerRoundStateHandler { get; private set; } = null!;

    protected override void OnCreated()
    {
        scenes = ZoSceneManager.Instance;
        scenes.OnSceneLoaded += OnSceneLoaded;
    }

    protected override void OnDestroyed()
    {
        scenes.OnSceneLoaded -= OnSceneLoaded;
        base.OnDestroyed();
    }

    private void OnSceneLoaded(SceneInfo scene)
    {
        // Other scenes keep the last handler, so its states remain readable after a match.
        PlayerRoundStateHandler = scene.Name switch
        {
            nameof(Scenes.MatchScene) => new PvPPlayerRoundStateHandler(gameplayNetworkManager),
            nameof(Scenes.FTUEScene) => new FTUEPlayerRoundStateHandler(),
            nameof(Scenes.LevelEditorScene) => new LevelEditorPlayerRoundStateHandler(),
            _ => PlayerRoundStateHandler,
        };
    }
}
