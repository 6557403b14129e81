/*
 * Lets content pick service implementations: a component, on start or on call, or a data asset, on
 * call, tells the entries of its container to install themselves.
 */
using Engine;

namespace Foundation.Core;

/// <summary>Implementations, named in the content, that register themselves.</summary>
[Serialized]
public sealed class ServiceImplementationsContainer
{
    public IServiceImplementation?[] services = [];

    public void RegisterServices()
    {
        // Runs in array order and skips empty slots; an entry that throws keeps the later ones
        // from registering.
        foreach (var service in services) service?.SetSelfAsImplementation();
    }
}

public sealed class ServicesRegistererBehaviour : Component
{
    [Serialized] private bool registerOnStart;
    [Serialized] private ServiceImplementationsContainer services = new();

    public void RegisterServices() => services.RegisterServices();

    protected override void OnStarted()
    {
        if (registerOnStart) RegisterServices();
    }
}

public sealed class ServicesRegistererDataAsset : DataAsset
{
    [Serialized] private ServiceImplementationsContainer services = new();

    public void RegisterServices() => services.RegisterServices();
}
