using Foundation.Core;

namespace Game.Match.Pitch;

public sealed class CameraManager : SingletonBehaviour<CameraManager>
{
    public void EnableCamera(VirtualCameras preset, IVirtualCameraData? data = null) { }
}
