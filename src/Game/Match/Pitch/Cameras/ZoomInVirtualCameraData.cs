using Engine;

namespace Game.Match.Pitch;

/// <summary>Whom the camera goes close to.</summary>
/// <param name="PlayCelebration">False: he has failed.</param>
/// <param name="ParticleVFX">Plays with the celebration.</param>
public sealed record ZoomInVirtualCameraData(bool PlayCelebration, Transform LookAt, Transform Follow, SceneObject ParticleVFX) : IVirtualCameraData;
