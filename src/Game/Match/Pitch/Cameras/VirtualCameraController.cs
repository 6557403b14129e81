using Engine;

namespace Game.Match.Pitch;

/// <summary>Makes the virtual camera beside it known to the <see cref="CameraManager"/>, which alone switches it on.</summary>
[Requires(typeof(VirtualCamera))]
public class VirtualCameraController : Component
{
    [Serialized] private VirtualCameras virtualCameraType;

    /// <summary>On from the beginning: so the scene is seen before anybody has chosen a camera.</summary>
    [Serialized] private bool opensScene;

    private CameraManager? manager;

    protected VirtualCamera VirtualCamera { get; private set; } = null!;

    public bool CanEnable(VirtualCameras preset) => virtualCameraType == preset;

    public void EnableVirtualCamera()
    {
        EnableVirtualCameraCustom();
        VirtualCamera.Enabled = true;
    }

    public void DisableVirtualCamera()
    {
        DisableVirtualCameraCustom();
        VirtualCamera.Enabled = false;
    }

    protected virtual void EnableVirtualCameraCustom() { }

    protected virtual void DisableVirtualCameraCustom() { }

    protected override void OnCreated()
    {
        VirtualCamera = GetComponent<VirtualCamera>()!;
        if (!opensScene) DisableVirtualCamera();
        manager = CameraManager.Instance;
        manager.AddVirtualCamera(this);
    }

    protected override void OnDestroyed()
    {
        if (manager.Exists()) manager.RemoveVirtualCamera(this);
    }
}
