using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Collects the triangles of a mesh out of round and flat parts. Parts are added one after another, each smooth inside itself; closed ones
/// turn their outside out by themselves.
/// </summary>
public sealed class MeshBuilder
{
    public List<MeshVertex> Vertices { get; } = [];

    /// <summary>Three a triangle.</summary>
    public List<int> Indices { get; } = [];

    public int TriangleCount => Indices.Count / 3;

    public void AddTriangle(int a, int b, int c)
    {
        Indices.Add(a);
        Indices.Add(b);
        Indices.Add(c);
    }

    /// <summary>A tube through rings of points, as many in each; caps end in a point.</summary>
    public void AddTube(IReadOnlyList<MeshVertex[]> rings, MeshVertex? start = null, MeshVertex? end = null)
    {
        var (first, firstIndex, around) = (Vertices.Count, Indices.Count, rings[0].Length);
        foreach (var ring in rings) Vertices.AddRange(ring);
        for (var ring = 0; ring + 1 < rings.Count; ring++)
        {
            for (var k = 0; k < around; k++)
            {
                var (a, b) = (first + ring * around + k, first + ring * around + (k + 1) % around);
                AddTriangle(a, b, b + around);
                AddTriangle(a, b + around, a + around);
            }
        }
        if (start is { } near) AddFan(near, first, around, isEnd: false);
        if (end is { } far) AddFan(far, first + (rings.Count - 1) * around, around, isEnd: true);
        Finish(first, firstIndex);
    }

    /// <summary>Between rows of points, as many in each, that bend round what lies below them.</summary>
    public void AddSheet(IReadOnlyList<MeshVertex[]> rows)
    {
        var (first, firstIndex, columns) = (Vertices.Count, Indices.Count, rows[0].Length);
        foreach (var row in rows) Vertices.AddRange(row);
        for (var row = 0; row + 1 < rows.Count; row++)
        {
            for (var k = 0; k + 1 < columns; k++)
            {
                var a = first + row * columns + k;
                AddTriangle(a, a + columns, a + 1);
                AddTriangle(a + 1, a + columns, a + columns + 1);
            }
        }
        Finish(first, firstIndex);
    }

    /// <summary>A box with flat faces. Those that nobody sees may be left out.</summary>
    /// <param name="taper">The size of the top, as a part of the bottom's.</param>
    /// <param name="yaw">Radians about the upright axis.</param>
    /// <param name="template">Everything but place and normal.</param>
    public void AddBox(Vector3 center, Vector3 half, MeshVertex template, float taper = 1, float yaw = 0, BoxFaces faces = BoxFaces.AllButBottom)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw);
        Vector3 Corner(float x, float y, float z) => center + Vector3.Transform(new Vector3(x, y, z) * half * (y > 0 ? new Vector3(taper, 1, taper) : Vector3.One), turn);
        void Face(BoxFaces face, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        {
            if (faces.HasFlag(face)) AddFlat(template, a, b, c, d);
        }
        Face(BoxFaces.Front, Corner(-1, -1, 1), Corner(1, -1, 1), Corner(1, 1, 1), Corner(-1, 1, 1));
        Face(BoxFaces.Sides, Corner(1, -1, 1), Corner(1, -1, -1), Corner(1, 1, -1), Corner(1, 1, 1));
        Face(BoxFaces.Sides, Corner(-1, -1, -1), Corner(-1, -1, 1), Corner(-1, 1, 1), Corner(-1, 1, -1));
        Face(BoxFaces.Top, Corner(-1, 1, 1), Corner(1, 1, 1), Corner(1, 1, -1), Corner(-1, 1, -1));
        Face(BoxFaces.Back, Corner(1, -1, -1), Corner(-1, -1, -1), Corner(-1, 1, -1), Corner(1, 1, -1));
        Face(BoxFaces.Bottom, Corner(-1, -1, -1), Corner(1, -1, -1), Corner(1, -1, 1), Corner(-1, -1, 1));
    }

    /// <summary>A flat piece with three or more corners, its normal where they run left around.</summary>
    public void AddFlat(MeshVertex template, params ReadOnlySpan<Vector3> corners)
    {
        var first = Vertices.Count;
        var normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        foreach (var corner in corners) Vertices.Add(template with { Position = corner, Normal = normal });
        for (var i = 2; i < corners.Length; i++) AddTriangle(first, first + i - 1, first + i);
    }

    /// <summary>A round bar.</summary>
    public void AddBar(Vector3 from, Vector3 to, float radius, int segments, MeshVertex template, bool caps = true)
    {
        var along = Vector3.Normalize(to - from);
        var (side, other) = Across(along);
        MeshVertex[] At(Vector3 center) => Ring(center, side * radius, other * radius, segments, template);
        AddTube([At(from), At(to)],
            caps ? template with { Position = from - along * radius * 0.5f } : null, caps ? template with { Position = to + along * radius * 0.5f } : null);
    }

    /// <summary>A profile turned about an upright axis: radius and height, from the bottom to the top.</summary>
    public void AddTurned(Vector3 at, int segments, MeshVertex template, params ReadOnlySpan<(float Radius, float Height)> profile)
    {
        var rings = new List<MeshVertex[]>();
        foreach (var (radius, height) in profile) rings.Add(Ring(at + Vector3.UnitY * height, Vector3.UnitX * radius, Vector3.UnitZ * radius, segments, template));
        AddTube(rings);
    }

    /// <summary>A ball, or an egg.</summary>
    public void AddBall(Vector3 center, Vector3 size, int segments, int rows, MeshVertex template)
    {
        MeshVertex At(Vector3 direction) => template with { Position = center + direction * size };
        var rings = new List<MeshVertex[]>();
        for (var row = 1; row < rows; row++)
        {
            var height = MathF.PI * (row / (float)rows - 0.5f);
            rings.Add([.. Enumerable.Range(0, segments).Select(k => At(Direction(height, k * MathF.Tau / segments)))]);
        }
        AddTube(rings, At(-Vector3.UnitY), At(Vector3.UnitY));
    }

    /// <param name="height">Radians above the level.</param>
    /// <param name="around">Radians from the front (z).</param>
    public static Vector3 Direction(float height, float around)
    {
        var ((up, level), (side, front)) = (MathF.SinCos(height), MathF.SinCos(around));
        return new Vector3(level * side, up, level * front);
    }

    /// <summary>Two directions that stand square on this one.</summary>
    public static (Vector3 Side, Vector3 Other) Across(Vector3 along)
    {
        var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        return (side, Vector3.Cross(along, side));
    }

    /// <summary>Points around a middle, from its side on.</summary>
    public static MeshVertex[] Ring(Vector3 center, Vector3 side, Vector3 other, int corners, MeshVertex template)
    {
        var ring = new MeshVertex[corners];
        for (var k = 0; k < corners; k++)
        {
            var (sin, cos) = MathF.SinCos(k * MathF.Tau / corners);
            ring[k] = template with { Position = center + side * cos + other * sin };
        }
        return ring;
    }

    /// <summary>Turns the part from these places on outside out, if it is closed, and gives it smooth normals.</summary>
    public void Finish(int firstVertex, int firstIndex, bool isClosed = true)
    {
        var vertices = CollectionsMarshal.AsSpan(Vertices);
        if (isClosed && IsInsideOut(vertices[firstVertex..], firstVertex, firstIndex)) SwapCorners(firstIndex);
        for (var i = firstVertex; i < vertices.Length; i++) vertices[i].Normal = default;
        for (var i = firstIndex; i < Indices.Count; i += 3)
        {
            ref var a = ref vertices[Indices[i]];
            ref var b = ref vertices[Indices[i + 1]];
            ref var c = ref vertices[Indices[i + 2]];
            var face = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            a.Normal += face;
            b.Normal += face;
            c.Normal += face;
        }
        for (var i = firstVertex; i < vertices.Length; i++)
            vertices[i].Normal = vertices[i].Normal.LengthSquared() > 1e-16f ? Vector3.Normalize(vertices[i].Normal) : Vector3.UnitY;
    }

    /// <summary>Turns the mesh into its mirror image.</summary>
    /// <param name="axes">-1 for the axis that turns round, 1 for the others.</param>
    public void Mirror(Vector3 axes)
    {
        foreach (ref var vertex in CollectionsMarshal.AsSpan(Vertices))
        {
            vertex.Position *= axes;
            vertex.Normal *= axes;
        }
        SwapCorners(0);
    }

    /// <summary>Leaves out the vertices that no triangle uses.</summary>
    public Mesh Build()
    {
        var places = new int[Vertices.Count];
        var (used, indices) = (new List<MeshVertex>(), new ushort[Indices.Count]);
        for (var i = 0; i < indices.Length; i++)
        {
            ref var place = ref places[Indices[i]];
            if (place == 0)
            {
                used.Add(Vertices[Indices[i]]);
                place = used.Count;
            }
            indices[i] = checked((ushort)(place - 1));
        }
        return new Mesh(CollectionsMarshal.AsSpan(used), indices);
    }

    private void AddFan(MeshVertex tip, int ring, int around, bool isEnd)
    {
        Vertices.Add(tip);
        for (var k = 0; k < around; k++)
        {
            var (a, b) = (ring + k, ring + (k + 1) % around);
            if (isEnd) AddTriangle(Vertices.Count - 1, a, b);
            else AddTriangle(Vertices.Count - 1, b, a);
        }
    }

    private bool IsInsideOut(ReadOnlySpan<MeshVertex> part, int firstVertex, int firstIndex)
    {
        var middle = Vector3.Zero;
        foreach (ref readonly var vertex in part) middle += vertex.Position / part.Length;
        var volume = 0f;
        for (var i = firstIndex; i < Indices.Count; i += 3)
        {
            var a = part[Indices[i] - firstVertex].Position - middle;
            var b = part[Indices[i + 1] - firstVertex].Position - middle;
            var c = part[Indices[i + 2] - firstVertex].Position - middle;
            volume += Vector3.Dot(a, Vector3.Cross(b, c));
        }
        return volume < 0;
    }

    private void SwapCorners(int firstIndex)
    {
        for (var i = firstIndex; i < Indices.Count; i += 3) (Indices[i + 1], Indices[i + 2]) = (Indices[i + 2], Indices[i + 1]);
    }
}

[Flags]
public enum BoxFaces
{
    Front = 1,
    Sides = 2,
    Top = 4,
    Back = 8,
    Bottom = 16,
    AllButBottom = Front | Sides | Top | Back,
    All = AllButBottom | Bottom,
}
