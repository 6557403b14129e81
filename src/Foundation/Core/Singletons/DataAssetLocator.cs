using Engine;

namespace Foundation.Core;

/// <summary>Lists the data assets that code finds by what they are for, wherever their files lie.</summary>
public sealed class DataAssetLocator : ResourceDataAssetSingleton<DataAssetLocator>
{
    [Serialized] private LocatedObject[] items = [];

    public IReadOnlyList<LocatedObject> Items => items;
}

/// <summary>Says what a data asset is for, and which one it is.</summary>
public class LocatedObject : DataAsset
{
    private const string BuildNumberId = "build-number";

    [Serialized] private string id = "";

    [Serialized] public DataAsset? ObjectReference { get; private set; }

    public static IReadOnlyList<LocatedObject> Values => DataAssetLocator.Instance?.Items ?? [];

    /// <summary>Leads to the <see cref="BuildNumberVariable"/>.</summary>
    public static LocatedObject? BuildNumber => Values.FirstOrDefault(located => located.id == BuildNumberId);

    public static IEnumerable<T> GetValues<T>() where T : LocatedObject => Values.OfType<T>();
}
