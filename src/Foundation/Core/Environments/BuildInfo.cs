using Engine;

namespace Foundation.Core;

/// <summary>Counts the builds that have left the house; whoever makes one raises it.</summary>
public sealed class BuildNumberVariable : DataAsset
{
    [Serialized] public int BuildNumber { get; set; }
}

public static class BuildInfo
{
    public static int BuildNumber => (LocatedObject.BuildNumber?.ObjectReference as BuildNumberVariable)?.BuildNumber ?? 0;
}
