using Engine;

namespace Desktop;

/// <summary>Puts things into the 3D world as long as its page is open.</summary>
public sealed class WorldPage : Component
{
    [Serialized] private Template world = null!;

    /// <summary>How the page looks at its world, where it fills the screen. Without one the gallery's own camera stays as it is.</summary>
    [Serialized] private Template? view;

    private SceneObject? shown;
    private CameraView former;

    public bool FillsTheScreen => view is not null;

    protected override void OnActivated()
    {
        shown = world.Copy();
        if (view is null) return;
        former = CameraView.Of(Camera.Main!);
        var camera = view.Copy<Camera>();
        CameraView.Of(camera).ApplyTo(Camera.Main!);
        camera.Owner.Destroy();
    }

    protected override void OnDeactivated()
    {
        shown?.Destroy();
        if (view is not null && Camera.Main is { } camera) former.ApplyTo(camera);
    }
}
