using System.Numerics;
using Engine;
using Game.Match.Phases;

namespace Game.Match.Pitch;

/// <summary>Stands before one footballer while he celebrates or grieves.</summary>
public sealed class ZoomInVirtualCameraController : VirtualCameraController, IVirtualCameraDataHandler<ZoomInVirtualCameraData>, IVirtualCameraExtension
{
    /// <summary>From the middle of a footballer to his hands, however he moves.</summary>
    private const float Reach = 1.6f;

    [Serialized] private SequenceController celebrationSequenceController = null!, failSequenceController = null!;

    /// <summary>The track of the celebration that plays the footballer's own effect.</summary>
    [Serialized] private string propertyName = "";

    /// <summary>Whoever stands nearer to the player's own goal is seen from beside it: its bar would cross his face.</summary>
    [Serialized] private float nearOwnGoal;

    /// <summary>From him to the camera then.</summary>
    [Serialized] private Vector3 offsetBesideGoal;

    /// <summary>Along the pitch. From behind it, the lower part of a post of the player's own goal would stand in the picture.</summary>
    [Serialized] private float farthestBack;

    private SceneObject? particleVFX;
    private Vector3 usualOffset;

    public void ParseData(ZoomInVirtualCameraData data)
    {
        (VirtualCamera.LookAt, VirtualCamera.Follow) = (data.LookAt, data.Follow);
        var along = data.Follow.Position.Z;
        VirtualCamera.FollowOffset = along < nearOwnGoal ? offsetBesideGoal : usualOffset with { Z = Math.Max(usualOffset.Z, farthestBack - along) };
        if (!data.PlayCelebration)
        {
            failSequenceController.PlayEnter();
            return;
        }
        celebrationSequenceController.SetGenericBinding(propertyName, particleVFX = data.ParticleVFX);
        celebrationSequenceController.PlayEnter();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        usualOffset = VirtualCamera.FollowOffset;
    }

    /// <summary>What stands well before him is not seen on the way there either.</summary>
    public void OnCameraPlaced(VirtualCamera camera)
    {
        if (camera.LookAtPoint is not { } him) return;
        var eye = Camera.Main!;
        eye.Near = Math.Clamp(Vector3.Distance(eye.Transform.Position, him) - Reach, eye.Near, camera.Near);
    }

    /// <summary>Behind him, so that his face is seen.</summary>
    [Signal] private void ThrowConfetti()
    {
        if (VirtualCamera.LookAt.Exists()) PitchBursts.Instance?.Play("goal", VirtualCamera.LookAt.Position + Vector3.UnitZ);
    }

    protected override void DisableVirtualCameraCustom()
    {
        celebrationSequenceController.Stop();
        failSequenceController.Stop();
        // The celebration holds its last moment, and so would the effect.
        if (particleVFX is { IsDestroyed: false }) particleVFX.SetActive(false);
        particleVFX = null;
    }
}
