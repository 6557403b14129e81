using System.Numerics;

namespace Engine;

/// <summary>
/// A place from which the scene may be seen. The <see cref="CameraBlender"/> takes the real camera to the one that was switched on last.
/// It stands where its object does, unless it follows something, and looks where its object points, unless it looks at something.
/// </summary>
public sealed class VirtualCamera : Component
{
    [Serialized] public Transform? Follow { get; set; }

    /// <summary>From what it follows to its own place, in the world's directions.</summary>
    [Serialized] public Vector3 FollowOffset { get; set; }

    /// <summary>Seconds by which it stays behind what it follows.</summary>
    [Serialized] public float Lag { get; set; }

    [Serialized] public Transform? LookAt { get; set; }

    /// <summary>From the place of what it looks at to the point that it aims for, in the world's directions.</summary>
    [Serialized] public Vector3 LookAtOffset { get; set; }

    /// <summary>Degrees from the lower to the upper edge.</summary>
    [Serialized] public float FieldOfView { get; set; } = 60;

    /// <summary>What is nearer is not seen: so nothing stands in the way of a close picture.</summary>
    [Serialized] public float Near { get; set; } = 0.3f;

    /// <summary>Null while it looks at nothing in particular.</summary>
    public Vector3? LookAtPoint => LookAt.Exists() ? LookAt.Position + LookAtOffset : null;

    internal CameraView View => new(Transform.Position, Transform.Rotation, FieldOfView, Near);

    /// <param name="atOnce">It was not looked through until now and has nothing to catch up with.</param>
    internal void Place(bool atOnce)
    {
        if (Follow.Exists())
        {
            var goal = Follow.Position + FollowOffset;
            Transform.Position = atOnce || Lag <= 0 ? goal : Vector3.Lerp(Transform.Position, goal, 1 - MathF.Exp(-Time.Delta / Lag));
        }
        if (LookAtPoint is { } point) Transform.LookAt(point);
    }

    protected internal override void OnActivated() => RenderPipeline.Current.VirtualCameras.Add(this);

    protected internal override void OnDeactivated() => RenderPipeline.Current.VirtualCameras.Remove(this);
}

/// <summary>For components beside a <see cref="VirtualCamera"/>.</summary>
public interface IVirtualCameraExtension
{
    /// <summary>Each frame in which the scene is seen from it, once it stands in its place.</summary>
    void OnCameraPlaced(VirtualCamera camera);
}
