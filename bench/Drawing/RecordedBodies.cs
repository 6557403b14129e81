/*
 * Takes down each draw that the render context reports while one frame runs, and repeats them with
 * the same targets, meshes, matrices and materials. The constructor runs the frame; DrawFrame then
 * opens a Raylib frame, replays the list in its recorded order and lays the given pictures on top.
 * The meshes, materials and targets are only referenced, so they must outlive this object.
 */
using System.Numerics;
using Engine;
using Raylib_cs;

namespace Bench.Drawing;

/// <summary>The meshes that the engine drew in one frame, to be drawn again with the values that they had, and nothing else.</summary>
internal sealed class RecordedBodies
{
    private static readonly int Mvp = ShaderProperty.Id("mvp"), World = ShaderProperty.Id("world");

    private readonly List<(RenderTarget Target, Engine.Mesh Mesh, Matrix4x4 World, Engine.Material Material, int Pass)> draws = [];
    private readonly Matrix4x4 seen;

    public RecordedBodies(Action frame, Engine.Camera camera)
    {
        RenderPipeline.Current.Context.Watcher = (target, mesh, world, material, pass) => draws.Add((target, mesh, world, material, pass));
        frame();
        RenderPipeline.Current.Context.Watcher = null;
        // Read after the frame, when the camera stands as that frame left it.
        seen = camera.ViewProjection;
    }

    /// <param name="pictures">What lies over them.</param>
    public void DrawFrame(RecordedFrame? pictures)
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        // Sends out what Raylib has batched so far, before shaders and render state are changed
        // behind its back.
        Rlgl.DrawRenderBatchActive();
        Draw();
        pictures?.DrawPictures();
        Raylib.EndDrawing();
    }

    public void DrawFrame() => DrawFrame(null);

    private void Draw()
    {
        var (context, globals) = (RenderPipeline.Current.Context, RenderPipeline.Current.Globals);
        RenderTarget? bound = null;
        foreach (var (target, mesh, world, material, pass) in draws)
        {
            if (target != bound) context.Bind(target);
            // The window was already cleared by ClearBackground.
            if (target != bound && !target.IsWindow) RenderPipeline.ClearTo(Engine.Color.Black);
            bound = target;
            var program = material.Shader.Pass(pass)!;
            RenderState.Set(material);
            Rlgl.EnableShader(program.Id);
            // System.Numerics multiplies row vectors, so the world matrix comes first and the
            // camera's second.
            Gpu.SetUniform(program.Location(Mvp), world * seen);
            Gpu.SetUniform(program.Location(World), world);
            globals.Apply(program);
            material.Apply(program, globals.TextureCount);
            mesh.Draw();
        }
        RenderState.Reset();
    }
}
