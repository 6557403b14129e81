using Engine;

namespace Game.App;

/// <summary>Replaces the opening scene by the one whose context installs the game.</summary>
public sealed class BoostrapLoader : Component
{
    [Serialized] private string bootstrapScene = "";

    protected override void OnStarted() => GameLoop.Current.Scenes.LoadAsync(bootstrapScene, LoadMode.Single).Forget();
}
