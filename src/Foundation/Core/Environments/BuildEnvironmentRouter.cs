using Engine;

namespace Foundation.Core;

public enum BuildEnvironment { Development, Testing, Staging, Production }

/// <summary>Names the environment that this build talks to, and holds the settings of all four.</summary>
public sealed class BuildEnvironmentRouter : ResourceDataAssetSingleton<BuildEnvironmentRouter>
{
    [Serialized] private BuildEnvironment buildEnvironment;
    [Serialized] private BuildEnvironmentSettings[] settings = [];

    public event Action<BuildEnvironment>? OnEnvironmentChangedEvent;

    public BuildEnvironment BuildEnvironment => buildEnvironment;

    public BuildEnvironmentSettings Settings => settings[(int)buildEnvironment];

    internal BuildEnvironmentSettings[] SettingsArray => settings;

    /// <summary>Null when the settings are of another kind.</summary>
    public T? Get<T>() where T : BuildEnvironmentSettings => Settings as T;

    public void SetBuildEnvironment(BuildEnvironment environment)
    {
        if (buildEnvironment == environment) return;
        buildEnvironment = environment;
        OnEnvironmentChangedEvent?.Invoke(environment);
    }
}
