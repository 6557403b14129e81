/*
 * Turns a pose into one matrix for each joint. Take refills Rows in place, and Chest gives the
 * place from the latest Take.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>A posture in the world, as shaders take it: three rows for each joint.</summary>
internal sealed class JointMatrices(Skeleton skeleton)
{
    private readonly Matrix4x4[] places = new Matrix4x4[skeleton.Count];
    private readonly int chest = skeleton.Find("chest");

    public Vector4[] Rows { get; } = new Vector4[skeleton.Count * 3];

    public Vector3 Chest => places[chest].Translation;

    public void Take(Pose pose, in Matrix4x4 body)
    {
        for (var i = 0; i < places.Length; i++)
        {
            var joint = Matrix4x4.CreateScale(pose.Sizes[i]) * Matrix4x4.CreateFromQuaternion(pose.Turns[i]);
            joint.Translation = skeleton.Offsets[i] + pose.Shifts[i];
            // Parents must come before their children, or a child would hang on the last pose's
            // place. A negative parent marks a root, which hangs on the body.
            places[i] = joint * (skeleton.Parents[i] < 0 ? body : places[skeleton.Parents[i]]);
            // Vertices are counted from the body's origin, so the joint's pivot is taken off
            // first.
            var m = Matrix4x4.CreateTranslation(-skeleton.Pivots[i]) * places[i];
            Rows[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            Rows[i * 3 + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            Rows[i * 3 + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        }
    }
}
