using Engine;

namespace Game.Core;

/// <summary>A component of which there is one: found among the loaded objects, or made when it is first asked for.</summary>
/// <typeparam name="T">The deriving class itself.</typeparam>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>
{
    static SingletonBehaviour() => SingletonEngineObjectHelper<T>.Supplier = Create;

    /// <summary>Any thread may ask. Null once the application quits: who may run that late asks whether it exists.</summary>
    public static T Instance => GetInstance();

    /// <summary>Override it for what belongs to one scene.</summary>
    protected virtual bool KeepAcrossSceneLoads => true;

    public static T GetInstance() => SingletonEngineObjectHelper<T>.Instance!;

    protected override void OnCreated()
    {
        SingletonEngineObjectHelper<T>.RegisterInstance((T)this);
        if (KeepAcrossSceneLoads)
            Owner.SetParent(PersistentSingletonsParentObject.SceneObject);
    }

    protected override void OnAppQuit() => SingletonEngineObjectHelper<T>.SetApplicationIsQuitting((T)this);

    private static T Create() => new SceneObject(typeof(T).Name).AddComponent<T>();
}
