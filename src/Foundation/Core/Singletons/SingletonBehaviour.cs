using Engine;

namespace Foundation.Core;

/// <summary>A component of which there is one. It is found in the loaded scenes, or made when first asked for.</summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>
{
    // Of an abstract class there is only what a scene brings.
    static SingletonBehaviour() => SingletonEngineObjectHelper<T>.Supplier = typeof(T).IsAbstract ? null : Create;

    /// <summary>Null once the program quits.</summary>
    public static T Instance => SingletonEngineObjectHelper<T>.Instance!;

    public static T GetInstance() => Instance;

    protected virtual bool KeepAcrossSceneLoads => true;

    protected override void OnCreated()
    {
        if (this is not T self)
        {
            Debug.LogError($"[SingletonBehaviour] Developer error  - SingletonBehaviour template argument type should be its own type! Make sure you have {typeof(T).FullName} : SingletonBehaviour<{typeof(T).FullName}>");
            return;
        }
        SingletonEngineObjectHelper<T>.RegisterInstance(self);
        if (KeepAcrossSceneLoads) Owner.SetParent(PersistentSingletonsParentObject.SceneObject);
    }

    protected override void OnDestroyed() { }

    protected override void OnAppQuit() => SingletonEngineObjectHelper<T>.SetApplicationIsQuitting((T)this);

    private static T Create() => new SceneObject(typeof(T).Name).AddComponent<T>();
}
