using Engine;

namespace Foundation.Core;

/// <summary>A component of which there is one. It is found in the loaded scenes, or made when first asked for.</summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>
{
    static SingletonBehaviour() => SingletonEngineObjectHelper<T>.Supplier = Create;

    /// <summary>Null once the program quits.</summary>
    public static T Instance
    {
        get
        {
            // The supplier stands in the static constructor, which a derived type's first use alone does not run.
            SingletonEngineObjectHelper<T>.Supplier ??= Create;
            return SingletonEngineObjectHelper<T>.Instance!;
        }
    }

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
