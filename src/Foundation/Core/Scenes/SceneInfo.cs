using Engine;

namespace Foundation.Core;

/// <summary>How one scene is loaded. The asset's name is the scene's.</summary>
public sealed class SceneInfo : DataAsset
{
    [Serialized] public LoadMode LoadMode = LoadMode.Additive;

    /// <summary>The highest one of the loaded scenes becomes active when another goes.</summary>
    [Serialized] public int ActiveScenePriority;

    /// <summary>Null while the scene is not loaded.</summary>
    public Scene? SceneInstance { get; private set; }

    internal void SetSceneInstance(Scene? scene) => SceneInstance = scene;
}

public enum Scenes
{
    BootstrapScene, MatchScene, LevelEditorScene, FTUEScene, MainMenu, Stadium_01, Stadium_02, Stadium_03, Stadium_04, Stadium_05, Stadium_06, Stadium_07,
    GachaOpeningScene,
}
