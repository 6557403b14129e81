using System.Numerics;
using Engine;
using Game.Match.Phases;

namespace Game.Match.Pitch;

/// <summary>Stands before one footballer while he celebrates or grieves.</summary>
public sealed class ZoomInVirtualCameraController : VirtualCameraController, IVirtualCameraDataHandler<ZoomInVirtualCameraData>
{
    [Serialized] private SequenceController celebrationSequenceController = null!, failSequenceController = null!;

    /// <summary>The track of the celebration that plays the footballer's own effect.</summary>
    [Serialized] private string propertyName = "";

    private SceneObject? particleVFX;

    public void ParseData(ZoomInVirtualCameraData data)
    {
        (VirtualCamera.LookAt, VirtualCamera.Follow) = (data.LookAt, data.Follow);
        if (!data.PlayCelebration)
        {
            failSequenceController.PlayEnter();
            return;
        }
        celebrationSequenceController.SetGenericBinding(propertyName, particleVFX = data.ParticleVFX);
        celebrationSequenceController.PlayEnter();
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
