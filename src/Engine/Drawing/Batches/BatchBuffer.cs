/*
 * Draws textured quads from one vertex array per call. Draw copies all corners into the next of
 * four buffers, used in turn, then issues one indexed call per run and switches blending and
 * shader only where they differ from the run before. Create makes the buffers on the first draw
 * and again when they are too small. All four share one index buffer, which never changes between
 * growths.
 */
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>The graphics card's side of a batcher: uploads all corners at once, then draws run by run. It grows with what is drawn.</summary>
internal sealed unsafe class BatchBuffer(ShaderValues? globals) : IDisposable
{
    /// <summary>Two bytes number all corners.</summary>
    public const int MaximumQuads = 16384;

    // Several, so that an upload never waits for the drawing of the canvas before.
    private const int Count = 4;

    private static readonly int Texture0 = ShaderProperty.Id("texture0"), Mvp = ShaderProperty.Id("mvp");

    private readonly (uint Array, uint Vertices)[] buffers = new (uint, uint)[Count];
    private uint indices;
    private int next, capacity = 1024;

    public void Draw(ReadOnlySpan<BatchVertex> vertices, List<Batcher.Run> runs, in Matrix4x4 projection, bool testsDepth)
    {
        // Capacity counts quads, four corners each. 5000 corners are 1250 quads, so 1024 doubles
        // to 2048.
        if (buffers[0].Array == 0 || vertices.Length > capacity * 4) Create(vertices.Length / 4);
        next = (next + 1) % Count;
        fixed (BatchVertex* start = vertices) Rlgl.UpdateVertexBuffer(buffers[next].Vertices, start, vertices.Length * sizeof(BatchVertex), 0);

        if (testsDepth) Rlgl.EnableDepthTest();
        else Rlgl.DisableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        ShaderProgram? current = null;
        BlendMode? blend = null;
        for (var i = 0; i < runs.Count; i++)
        {
            var run = runs[i];
            // A run stores only its first quad and ends where the next begins, so runs must be in
            // ascending order.
            var end = i + 1 < runs.Count ? runs[i + 1].First : vertices.Length / 4;
            if ((run.Material?.Shader ?? BuiltInShaders.Canvas).Pass(0) is not { } program) continue;
            // Opaque is drawn as Alpha, like a run without a material.
            var wanted = run.Material?.Blend is null or BlendMode.Opaque ? BlendMode.Alpha : run.Material.Blend;
            if (wanted != blend)
            {
                // When the blending changes, the library ends its own batch, and with it the corners and the shader in use.
                RenderState.SetBlend(wanted);
                // The first run always comes through here, as blend starts as null; that is what
                // binds the vertex array at all.
                Rlgl.EnableVertexArray(buffers[next].Array);
                (blend, current) = (wanted, null);
            }
            if (program != current)
            {
                Rlgl.EnableShader(program.Id);
                Gpu.SetUniform(program.Location(Mvp), projection);
                var slot = 0;
                Rlgl.SetUniform(program.Location(Texture0), &slot, (int)ShaderUniformDataType.Int, 1);
                current = program;
            }
            // Slot 0 belongs to the run's own texture, the material's follow from 1, and the
            // global ones come after those.
            if (run.Material is not null)
            {
                run.Material.Apply(program, firstSlot: 1);
                globals?.Apply(program, firstSlot: 1 + run.Material.TextureCount);
            }
            Rlgl.ActiveTextureSlot(0);
            Rlgl.EnableTexture(run.Texture.Id);
            // Six indices make a quad: a run from quad 10 up to 25 starts at index 60 and draws
            // 90.
            Rlgl.DrawVertexArrayElements(run.First * 6, (end - run.First) * 6, null);
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }

    public void Dispose()
    {
        // Nothing was created yet, or the graphics card can no longer be reached.
        if (buffers[0].Array == 0 || !Gpu.IsReady) return;
        foreach (var (array, vertices) in buffers)
        {
            Rlgl.UnloadVertexArray(array);
            Rlgl.UnloadVertexBuffer(vertices);
        }
        Rlgl.UnloadVertexBuffer(indices);
    }

    private void Create(int quads)
    {
        // Frees the smaller buffers before their numbers are overwritten; on the first call it
        // does nothing.
        Dispose();
        while (capacity < quads) capacity *= 2;
        var corners = new ushort[capacity * 6];
        ReadOnlySpan<int> triangles = [0, 1, 2, 0, 2, 3];
        // The second quad gets 4, 5, 6, 4, 6, 7. At MaximumQuads the last corner is 65535, the
        // highest a ushort holds.
        for (var i = 0; i < corners.Length; i++) corners[i] = (ushort)(i / 6 * 4 + triangles[i % 6]);
        for (var i = 0; i < Count; i++)
        {
            buffers[i].Array = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(buffers[i].Array);
            buffers[i].Vertices = Rlgl.LoadVertexBuffer(null, capacity * 4 * sizeof(BatchVertex), true);
            // The offsets follow the fields of BatchVertex in bytes and must change with them:
            // three floats end at 12, two more at 20, four bytes at 24.
            Attribute(0, 3, Rlgl.FLOAT, 0);
            Attribute(1, 2, Rlgl.FLOAT, 12);
            Attribute(3, 4, Rlgl.UNSIGNED_BYTE, 20);
            Attribute(4, 4, Rlgl.FLOAT, 24);
            Attribute(5, 2, Rlgl.FLOAT, 40);
            Attribute(2, 2, Rlgl.FLOAT, 48);
            // A vertex array remembers the index buffer bound while it is active, so the first
            // uploads it and the others only bind it.
            if (i == 0)
            {
                fixed (ushort* start = corners) indices = Rlgl.LoadVertexBufferElement(start, corners.Length * sizeof(ushort), false);
            }
            else
            {
                Rlgl.EnableVertexBufferElement(indices);
            }
        }
        Rlgl.DisableVertexArray();
    }

    private static void Attribute(uint place, int size, int type, int offset)
    {
        // Bytes are normalized: 255 reaches the shader as 1.
        Rlgl.SetVertexAttribute(place, size, type, type == Rlgl.UNSIGNED_BYTE, sizeof(BatchVertex), offset);
        Rlgl.EnableVertexAttribute(place);
    }
}
