namespace Engine;

/// <summary>Data that a content file fills and components share. Equal only to itself.</summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>Called once, after a file or code has filled the fields.</summary>
    protected internal virtual void OnCreated() { }

    public static T Create<T>() where T : DataAsset, new()
    {
        var asset = new T { Name = typeof(T).Name };
        asset.OnCreated();
        return asset;
    }
}
