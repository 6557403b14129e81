using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Puts things into the 3D world as long as its page is open.</summary>
public sealed class WorldPage : Component
{
    [Serialized] private Template world = null!;

    /// <summary>How the page looks at its world, where it fills the screen. Without one the gallery's own camera stays as it is.</summary>
    [Serialized] private Template? view;

    private SceneObject? shown;
    private Pose former;

    public bool FillsTheScreen => view is not null;

    protected override void OnActivated()
    {
        shown = world.Copy();
        if (view is null) return;
        former = new Pose(Camera.Main!);
        var camera = view.Copy<Camera>();
        new Pose(camera).GiveTo(Camera.Main!);
        camera.Owner.Destroy();
    }

    protected override void OnDeactivated()
    {
        shown?.Destroy();
        if (view is not null && Camera.Main is { } camera) former.GiveTo(camera);
    }

    private readonly record struct Pose(Vector3 Position, Quaternion Rotation, float FieldOfView)
    {
        public Pose(Camera camera) : this(camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView)
        {
        }

        public void GiveTo(Camera camera) => (camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView) = (Position, Rotation, FieldOfView);
    }
}
