/*
 * Takes down a camera's place and lens as a value, so that CameraBlender can mix two of them and
 * write the result back to the camera.
 */
using System.Numerics;

namespace Engine;

/// <summary>Where a camera stands and how it looks.</summary>
public readonly record struct CameraView(Vector3 Position, Quaternion Rotation, float FieldOfView, float Near)
{
    public static CameraView Of(Camera camera) => new(camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView, camera.Near);

    /// <summary>
    /// The smaller near distance holds until t reaches 1: from 0.05 to 0.3 it stays 0.05 all the
    /// way, then jumps to 0.3.
    /// </summary>
    public static CameraView Lerp(CameraView from, CameraView to, float t) => new(
        Vector3.Lerp(from.Position, to.Position, t), Quaternion.Slerp(from.Rotation, to.Rotation, t), float.Lerp(from.FieldOfView, to.FieldOfView, t),
        // Nothing is cut open on the way.
        t < 1 ? MathF.Min(from.Near, to.Near) : to.Near);

    public void ApplyTo(Camera camera) =>
        (camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView, camera.Near) = (Position, Rotation, FieldOfView, Near);
}
