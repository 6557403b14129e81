/*
 * Picks the energy handler whenever a scene loads and answers whether the side being played can
 * pay a cost. The energy itself lives in the round state held by PlayerRoundStateManager, so
 * CanAfford needs that manager's handler to exist.
 */
using Foundation.Core;

namespace Game.Match.Modes;

/// <summary>Stays loaded. Energy is changed through the handler of the kind of match, which tells everybody.</summary>
public sealed class EnergyManager : SceneSingleton<EnergyManager>
{
    private ZoSceneManager scenes = null!;

    public IPlayerEnergyHandler PlayerEnergyHandler { get; private set; } = null!;

    public bool CanAfford(int energyCost) => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState.CurrentEnergy >= energyCost;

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
        // Both match scenes share a handler that adds nothing per round. Other scenes keep the
        // previous handler, which is null before the first match.
        PlayerEnergyHandler = scene.Name switch
        {
            nameof(Scenes.MatchScene) or nameof(Scenes.FTUEScene) => new PvPPlayerEnergyHandler(),
            nameof(Scenes.LevelEditorScene) => new LevelEditorPlayerEnergyHandler(),
            _ => PlayerEnergyHandler,
        };
    }
}
