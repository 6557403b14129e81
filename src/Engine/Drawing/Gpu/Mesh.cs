using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// One corner of a mesh. Shaders read vertexPosition, vertexNormal, vertexTexCoord, vertexTexCoord2 and vertexColor. Jointed meshes keep
/// two joint numbers in the first pair of texture coordinates and the first joint's weight in the second.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public record struct MeshVertex(Vector3 Position, Vector3 Normal, Vector2 TexCoord, Vector2 TexCoord2, uint ColorBytes)
{
    public static uint Pack(Color color) => Pack(color.R) | Pack(color.G) << 8 | Pack(color.B) << 16 | Pack(color.A) << 24;

    private static uint Pack(float part) => (uint)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}

/// <summary>Triangles on the graphics card. The cross product of a triangle's edges (b - a) x (c - a) points out of the body.</summary>
public sealed unsafe class Mesh : IDisposable
{
    private readonly uint array, vertexBuffer, indexBuffer;
    private bool disposed;

    public Mesh(ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<ushort> indices)
    {
        if (vertices.Length > ushort.MaxValue + 1) throw new ArgumentException($"A mesh holds at most 65,536 vertices, not {vertices.Length}: split it.");
        (VertexCount, IndexCount) = (vertices.Length, indices.Length);
        Bounds = Bounds.Around(vertices);
        if (!Gpu.IsReady) return;

        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (MeshVertex* start = vertices) vertexBuffer = Rlgl.LoadVertexBuffer(start, vertices.Length * sizeof(MeshVertex), false);
        Attribute(0, 3, Rlgl.FLOAT, 0);
        Attribute(2, 3, Rlgl.FLOAT, 12);
        Attribute(1, 2, Rlgl.FLOAT, 24);
        Attribute(5, 2, Rlgl.FLOAT, 32);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, 40);
        fixed (ushort* start = indices) indexBuffer = Rlgl.LoadVertexBufferElement(start, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public int VertexCount { get; }
    public int IndexCount { get; }
    public Bounds Bounds { get; }

    /// <summary>Replaces vertices from the first on, for meshes that change.</summary>
    public void Update(ReadOnlySpan<MeshVertex> vertices)
    {
        if (array == 0 || disposed) return;
        fixed (MeshVertex* start = vertices) Rlgl.UpdateVertexBuffer(vertexBuffer, start, Math.Min(vertices.Length, VertexCount) * sizeof(MeshVertex), 0);
    }

    public void Dispose()
    {
        if (disposed) return;
        disposed = true;
        if (array == 0 || !Gpu.IsReady) return;
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(indexBuffer);
    }

    internal void Draw()
    {
        if (array == 0 || disposed) return;
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(0, IndexCount, null);
        Rlgl.DisableVertexArray();
    }

    private static void Attribute(uint place, int size, int type, int offset)
    {
        Rlgl.SetVertexAttribute(place, size, type, type == Rlgl.UNSIGNED_BYTE, sizeof(MeshVertex), offset);
        Rlgl.EnableVertexAttribute(place);
    }
}
