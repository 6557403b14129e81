namespace Engine.Container;

/// <summary>Binds services when the context of its scene installs.</summary>
public abstract class Installer : Component
{
    /// <summary>The container of the scene that is being installed.</summary>
    protected DiContainer Container { get; private set; } = null!;

    public abstract void InstallBindings();

    internal void Install(DiContainer container)
    {
        Container = container;
        container.Inject(this);
        InstallBindings();
    }
}
