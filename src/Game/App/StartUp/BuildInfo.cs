using Engine;

namespace Game.App;

/// <summary>The number that the build sets.</summary>
public sealed class BuildNumberVariable : DataAsset
{
    [Serialized] public int BuildNumber;
}

public static class BuildInfo
{
    public static int BuildNumber { get; set; }
}
