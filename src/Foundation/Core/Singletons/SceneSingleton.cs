using Engine;

namespace Foundation.Core;

/// <summary>A component of which the loaded scenes hold one. It comes and goes with its scene, and nobody makes it.</summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>
{
    private static T? instance;

    /// <summary>Null while no loaded scene has one.</summary>
    public static T? Instance => instance.Exists() ? instance : instance = GameLoop.Current.Scenes.FindFirst<T>();

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }
}
