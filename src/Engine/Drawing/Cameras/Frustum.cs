/*
 * Takes six planes from a view-projection matrix and tests boxes against them; Camera.Sees builds
 * one for each question.
 */
using System.Numerics;

namespace Engine;

/// <summary>The six planes that bound what a camera sees; their normals point inside.</summary>
public readonly struct Frustum
{
    private readonly Plane left, right, bottom, top, near, far;

    public Frustum(in Matrix4x4 m)
    {
        // With row vectors, a point's clip x is its product with column 1, and w that with column
        // 4. Inside means x >= -w, hence the sum of both columns. Only signs are compared, so the
        // planes need no normalizing.
        left = new Plane(m.M14 + m.M11, m.M24 + m.M21, m.M34 + m.M31, m.M44 + m.M41);
        right = new Plane(m.M14 - m.M11, m.M24 - m.M21, m.M34 - m.M31, m.M44 - m.M41);
        bottom = new Plane(m.M14 + m.M12, m.M24 + m.M22, m.M34 + m.M32, m.M44 + m.M42);
        top = new Plane(m.M14 - m.M12, m.M24 - m.M22, m.M34 - m.M32, m.M44 - m.M42);
        // The sum with column 3 fits a depth that starts at -1, as Camera's projection gives it.
        near = new Plane(m.M14 + m.M13, m.M24 + m.M23, m.M34 + m.M33, m.M44 + m.M43);
        far = new Plane(m.M14 - m.M13, m.M24 - m.M23, m.M34 - m.M33, m.M44 - m.M43);
    }

    public bool Touches(in Bounds box) =>
        Reaches(left, box) && Reaches(right, box) && Reaches(bottom, box) && Reaches(top, box) && Reaches(near, box) && Reaches(far, box);

    private static bool Reaches(in Plane plane, in Bounds box)
    {
        // The corner farthest along the normal: if even this one lies behind the plane, the whole
        // box does.
        var farthest = new Vector3(
            plane.Normal.X > 0 ? box.Max.X : box.Min.X, plane.Normal.Y > 0 ? box.Max.Y : box.Min.Y, plane.Normal.Z > 0 ? box.Max.Z : box.Min.Z);
        return Plane.DotCoordinate(plane, farthest) >= 0;
    }
}
