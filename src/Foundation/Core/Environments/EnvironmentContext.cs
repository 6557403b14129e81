using Engine;

namespace Foundation.Core;

/// <summary>The content that came with this build.</summary>
[Serialized]
public sealed class RuntimeProfile
{
    public string identifier = "";

    /// <summary>All versions of one generation share a folder.</summary>
    public string generationVersion = "";

    public int contentVersion = -1;
}

/// <summary>Where one environment's content comes from.</summary>
/// <param name="Name">Becomes a folder and a part of keys.</param>
public sealed record EnvironmentContext(string DataStorageEndpoint, string Name, RuntimeProfile RuntimeProfile);
