using System.Numerics;

namespace Engine;

/// <summary>For things in the 3D world. From and To are distances from the object's own place, in its parent's directions.</summary>
public sealed class PlaceStep : SequenceStep<Vector3>
{
    protected override Vector3 Read(SceneObject thing) => thing.Transform.LocalPosition;

    protected override void Write(SceneObject thing, Vector3 value) => thing.Transform.LocalPosition = value;

    protected override Vector3 Lerp(Vector3 from, Vector3 to, float t) => Vector3.Lerp(from, to, t);

    protected override Vector3 Around(Vector3 own, Vector3 value) => own + value;
}

/// <summary>For things in the 3D world. From and To are degrees about x, y and z, as many times round as they say. Without From it starts at the object's own way.</summary>
public sealed class SpinStep : SequenceStep<Vector3>
{
    private Quaternion? own;

    protected override Vector3 Read(SceneObject thing)
    {
        own ??= thing.Transform.LocalRotation;
        return Vector3.Zero;
    }

    protected override void Write(SceneObject thing, Vector3 value) => thing.Transform.LocalRotation = own!.Value * Rotations.Euler(value.X, value.Y, value.Z);

    protected override Vector3 Lerp(Vector3 from, Vector3 to, float t) => Vector3.Lerp(from, to, t);
}
