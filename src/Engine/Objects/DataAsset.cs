namespace Engine;

/// <summary>Data that a content file fills and components share. Equal only to itself.</summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>Called once, after a file or code has filled the fields.</summary>
    protected internal virtual void OnCreated() { }

    /// <summary>Called at the end of the run when a file had filled the fields.</summary>
    protected internal virtual void OnReleased() { }

    public static T Create<T>() where T : DataAsset, new() => (T)Create(typeof(T));

    public static DataAsset Create(Type type)
    {
        var asset = (DataAsset)Activator.CreateInstance(type)!;
        asset.Name = type.Name;
        asset.OnCreated();
        return asset;
    }
}
