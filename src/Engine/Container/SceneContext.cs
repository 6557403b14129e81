namespace Engine.Container;

/// <summary>
/// Gives a scene a container: runs its installers in their order, injects every component of the scene before OnCreated, and disposes
/// the container with the scene. The context marked as the game's own serves all later scenes, too.
/// </summary>
public sealed class SceneContext : Component
{
    private static DiContainer? gameContainer;

    [Serialized] private Installer[] installers = [];
    [Serialized] private bool isGameContext;

    private DiContainer? container;

    /// <summary>Lets contexts work in this loop's scenes. The program calls it once.</summary>
    public static void Enable(SceneManager scenes)
    {
        gameContainer = null;
        scenes.Waking += Wake;
    }

    protected internal override void OnDestroyed()
    {
        container?.Dispose();
        if (gameContainer == container) gameContainer = null;
    }

    private static void Wake(Scene scene, IReadOnlyList<SceneObject> roots)
    {
        SceneContext? context = null;
        foreach (var root in roots) context ??= root.GetComponentInChildren<SceneContext>(includeInactive: true);
        var container = context?.Install() ?? gameContainer;
        if (container is null) return;
        foreach (var component in roots.SelectMany(root => root.GetComponentsInChildren<Component>(includeInactive: true)))
        {
            if (component is Installer) continue;
            try
            {
                container.Inject(component);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"Scene {scene.Name}, \"{component.Owner.Path}\"");
            }
        }
        if (context is not null) container.CreateNonLazy();
    }

    private DiContainer Install()
    {
        container = new DiContainer(gameContainer);
        if (isGameContext) gameContainer = container;
        foreach (var installer in installers) installer.Install(container);
        return container;
    }
}
