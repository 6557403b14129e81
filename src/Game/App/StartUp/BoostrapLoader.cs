using Engine;

namespace Game.App;

/// <summary>Replaces the opening scene by the one whose context installs the game.</summary>
public sealed class BoostrapLoader : Component
{
    [Serialized] private string bootstrapScene = "";

    /// <summary>The program calls it as soon as the game's server answers.</summary>
    public Task LoadBootstrapSceneAsync() => GameLoop.Current.Scenes.LoadAsync(bootstrapScene, LoadMode.Single);
}
