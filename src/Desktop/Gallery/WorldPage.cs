using Engine;

namespace Desktop;

/// <summary>Puts things into the 3D world as long as its page is open.</summary>
public sealed class WorldPage : Component
{
    [Serialized] private Template world = null!;

    private SceneObject? shown;

    protected override void OnActivated() => shown = world.Copy();

    protected override void OnDeactivated() => shown?.Destroy();
}
