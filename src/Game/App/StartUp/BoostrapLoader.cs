using Engine;

namespace Game.App;

/// <summary>Replaces the opening scene by the one whose context installs the game.</summary>
public sealed class BoostrapLoader : Component
{
    [Serialized] private string bootstrapScene = "";

    /// <param name="needs">Ends when the game's services know their server.</param>
    public Task LoadBootstrapSceneAsync(Task needs) => GameLoop.Current.Scenes.LoadAsync(bootstrapScene, LoadMode.Single, needs);
}
