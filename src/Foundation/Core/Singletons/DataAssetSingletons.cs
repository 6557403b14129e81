using Engine;

namespace Foundation.Core;

/// <summary>A data asset of which there is one; whoever loads it makes it known.</summary>
public abstract class SingletonDataAsset<T> : DataAsset where T : SingletonDataAsset<T>
{
    public static T? Instance
    {
        get
        {
            var instance = SingletonEngineObjectHelper<T>.Instance;
            if (Debug.IsDebugBuild) SingletonDataAssetDebugger.Remember(instance);
            return instance;
        }
    }

    public static T? GetInstance() => Instance;

    protected override void OnCreated()
    {
        if (this is T self) SingletonEngineObjectHelper<T>.RegisterInstance(self);
        else Debug.LogError($"[SingletonDataAsset] Developer error  - SingletonDataAsset template argument type should be its own type! Make sure you have {typeof(T).FullName} : SingletonDataAsset<{typeof(T).FullName}>");
    }
}

/// <summary>Keeps the data assets of this kind that a debug run has used, for whoever looks at it with a debugger.</summary>
public sealed class SingletonDataAssetDebugger : SingletonBehaviour<SingletonDataAssetDebugger>
{
    private readonly OrderedDictionary<Type, DataAsset> instances = [];

    public IReadOnlyList<DataAsset> SingletonDataAssets => [.. instances.Values];

    internal static void Remember(DataAsset? asset)
    {
        if (asset is null || SingletonEngineObjectHelper<SingletonDataAssetDebugger>.ApplicationIsQuitting) return;
        EngineThreadDispatcher.Invoke(() => Instance?.SetSingleton(asset), runImmediately: true);
    }

    private void SetSingleton(DataAsset asset) => instances[asset.GetType()] = asset;
}

/// <summary>Wants to know that it has been loaded.</summary>
public interface IResourceDataAssetSingletonLoaded
{
    void OnLoaded();
}

/// <summary>A data asset that came with the game, in the content's folder "resources": the one named like its type, else the first.</summary>
public abstract class ResourceDataAssetSingleton<T> : DataAsset where T : ResourceDataAssetSingleton<T>
{
    private const string Folder = "resources";

    private static T? instance;

    /// <summary>Null when the content has none.</summary>
    public static T? Instance
    {
        get => instance ?? GetOrCreateInstance();
        set => instance = value;
    }

    public static T? GetOrCreateInstance()
    {
        if (instance is not null) return instance;
        var assets = GameLoop.Current.Assets;
        var named = $"{Folder}/{typeof(T).Name}";
        instance = assets.Exists(named, typeof(T))
            ? assets.Load<DataAsset>(named).Result as T
            : assets.Locate(Folder, typeof(DataAsset)).Select(key => assets.Load<DataAsset>(key).Result).OfType<T>().FirstOrDefault();
        if (instance is IResourceDataAssetSingletonLoaded listener) listener.OnLoaded();
        return instance;
    }
}

/// <summary>A plain object of which there is one.</summary>
public class Singleton<T> where T : Singleton<T>, new()
{
    private static readonly Lazy<T> Single = new(() => new T());

    public static T Instance => Single.Value;
}
