/*
 * Works out boxes along the axes around mesh vertices and around boxes that a matrix has moved,
 * and points along a half line.
 */
using System.Numerics;

namespace Engine;

/// <summary>A box along the axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    public static Bounds Around(ReadOnlySpan<MeshVertex> vertices)
    {
        // No vertices give a box of no size at the origin, which still contains that one point.
        if (vertices.IsEmpty) return default;
        var (min, max) = (vertices[0].Position, vertices[0].Position);
        foreach (var vertex in vertices) (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));
        return new Bounds(min, max);
    }

    /// <summary>
    /// Clamping leaves a point alone only when it is within the box, so points on the faces count
    /// as inside.
    /// </summary>
    public bool Contains(Vector3 point) => Vector3.Clamp(point, Min, Max) == point;

    /// <summary>The box around this one after it was moved and turned.</summary>
    public Bounds Transformed(in Matrix4x4 matrix)
    {
        var half = Size / 2;
        // Absolute values add up how far the turned half edges reach along each axis. Half edges
        // of 1, 2, 0 turned a quarter about z reach 2, 1, 0. Moving affects only the centre.
        var reach = new Vector3(
            half.X * MathF.Abs(matrix.M11) + half.Y * MathF.Abs(matrix.M21) + half.Z * MathF.Abs(matrix.M31),
            half.X * MathF.Abs(matrix.M12) + half.Y * MathF.Abs(matrix.M22) + half.Z * MathF.Abs(matrix.M32),
            half.X * MathF.Abs(matrix.M13) + half.Y * MathF.Abs(matrix.M23) + half.Z * MathF.Abs(matrix.M33));
        var center = Vector3.Transform(Center, matrix);
        return new Bounds(center - reach, center + reach);
    }
}

/// <summary>A half line; the direction has length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;
}
