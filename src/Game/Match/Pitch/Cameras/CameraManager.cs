using Engine;
using Foundation.Core;

namespace Game.Match.Pitch;

/// <summary>Switches the scene's virtual cameras: one at most is on.</summary>
public sealed class CameraManager : SingletonBehaviour<CameraManager>
{
    private readonly List<VirtualCameraController> allCameras = [];

    protected override bool KeepAcrossSceneLoads => false;

    /// <summary>Without a camera for the preset the picture stays as it is.</summary>
    public void EnableCamera(VirtualCameras preset, IVirtualCameraData? data = null)
    {
        DisableAllCameras();
        EnableSpecificCamera(preset, data);
    }

    /// <summary>The picture is there at once, without the way from the one before.</summary>
    public void CutTo(VirtualCameras preset, IVirtualCameraData? data = null)
    {
        Camera.Main?.GetComponent<CameraBlender>()?.CutToNext();
        EnableCamera(preset, data);
    }

    public void DisableAllCameras()
    {
        foreach (var camera in allCameras) camera.DisableVirtualCamera();
    }

    /// <summary>The first that was registered for the preset.</summary>
    public void EnableSpecificCamera(VirtualCameras preset, IVirtualCameraData? data)
    {
        if (allCameras.Find(camera => camera.CanEnable(preset)) is not { } wanted) return;
        if (data is not null && wanted is IVirtualCameraDataHandler handler) handler.ParseData(data);
        wanted.EnableVirtualCamera();
    }

    public void AddVirtualCamera(VirtualCameraController camera) => allCameras.Add(camera);

    public void RemoveVirtualCamera(VirtualCameraController camera) => allCameras.Remove(camera);
}
