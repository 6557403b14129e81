using System.Numerics;
using Engine;
using Raylib_cs;

namespace Bench.Drawing;

/// <summary>The gallery's pitch with two teams who warm up, beside a loop that draws the same meshes with the graphics library alone.</summary>
internal sealed class PitchPageBenchmark : IBenchmark
{
    private static readonly int Mvp = ShaderProperty.Id("mvp"), World = ShaderProperty.Id("world");

    private readonly List<(RenderTarget Target, Engine.Mesh Mesh, Matrix4x4 World, Engine.Material Material, int Pass)> draws = [];

    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        using var window = new DesktopWindow("Benchmark", 540, 960);
        Raylib.SetTargetFPS(0);
        using var loop = new GameLoop(window);
        var camera = loop.Assets.Load<Template>("pitch/camera").Result!.Copy<Camera>();
        loop.Assets.Load<Template>("gallery/parts/pitch").Result!.Copy();
        for (var i = 0; i < 120; i++) Frame();
        RenderPipeline.Current.Context.Watcher = (target, mesh, world, material, pass) => draws.Add((target, mesh, world, material, pass));
        Frame();
        RenderPipeline.Current.Context.Watcher = null;

        var seen = camera.ViewProjection;
        measure.CompareFrames("Pitch page, two teams warm up", Frame, () => PlainFrame(seen));
        measure.Alone("their animators alone", loop.Animators.Run, 200);

        void Frame() => window.Step(loop, 1.0 / 60);
    }

    /// <summary>The same meshes with the values of their last frame, and nothing else.</summary>
    private void PlainFrame(in Matrix4x4 seen)
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        Rlgl.DrawRenderBatchActive();
        var (context, globals) = (RenderPipeline.Current.Context, RenderPipeline.Current.Globals);
        RenderTarget? bound = null;
        foreach (var (target, mesh, world, material, pass) in draws)
        {
            if (target != bound) context.Bind(target);
            if (target != bound && !target.IsWindow) RenderPipeline.ClearTo(Engine.Color.Black);
            bound = target;
            var program = material.Shader.Pass(pass)!;
            RenderState.Set(material);
            Rlgl.EnableShader(program.Id);
            Gpu.SetUniform(program.Location(Mvp), world * seen);
            Gpu.SetUniform(program.Location(World), world);
            globals.Apply(program);
            material.Apply(program, globals.TextureCount);
            mesh.Draw();
        }
        RenderState.Reset();
        Raylib.EndDrawing();
    }
}
