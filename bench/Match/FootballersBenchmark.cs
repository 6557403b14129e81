/*
 * Puts 22 animated footballers on a stage and compares a full step of the loop with only drawing
 * their meshes. NewFootballer builds each of them, and the list of bodies is what PlainFrame draws
 * from. Some frames must run first, because PlainFrame takes it for granted that each body has a
 * mesh and a material to draw. At the end the animators are timed without any drawing.
 */
using System.Numerics;
using Bench.Drawing;
using Engine;
using Game.Match;
using Game.Match.Footballers;
using Raylib_cs;

namespace Bench.Match;

/// <summary>22 footballers who run, dive and celebrate, beside a loop that only draws their meshes again and again.</summary>
internal sealed class FootballersBenchmark : IBenchmark
{
    private const int Count = 22, Pass = 1;

    private static readonly string[] Clips = ["run", "idle", "celebrate", "exhausted", "keeper_ready", "dodge"];

    private readonly List<FootballerBody> bodies = [];

    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        using var window = new DesktopWindow("Benchmark", 540, 960);
        Raylib.SetTargetFPS(0);
        using var loop = new GameLoop(window);
        var camera = loop.Assets.Load<Template>("pitch/camera").Result!.Copy<Camera>();
        new SceneObject("Stage").AddComponent<PitchBursts>();
        for (var i = 0; i < Count; i++) bodies.Add(NewFootballer(i));
        for (var i = 0; i < 30; i++) Frame();

        var seen = camera.ViewProjection;
        measure.Compare("22 footballers in motion", Frame, () => PlainFrame(seen), 60);
        measure.Alone("their animators alone", loop.Animators.Run, 200);

        void Frame()
        {
            loop.Step();
            // The loop is stepped directly and not through the window, so the frame is ended here;
            // this swaps the buffers and polls the input.
            Raylib.EndDrawing();
        }
    }

    /// <summary>
    /// Places them in rows of five, 2 apart and 2.6 between the rows. Number 7 stands in column 2
    /// of row 1, at x = 0 and z = -2.4, plays clip 1, "idle", and as an odd number wears the away
    /// kit.
    /// </summary>
    private static FootballerBody NewFootballer(int number)
    {
        var assets = GameLoop.Current.Assets;
        var thing = new SceneObject("Footballer");
        (thing.Transform.LocalPosition, thing.Transform.LocalScale) = (new Vector3(number % 5 * 2 - 4, 0, number / 5 * 2.6f - 5), new Vector3(1.15f));
        var animator = thing.AddComponent<Animator>();
        (animator.Skeleton, animator.ApplyRootMotion) = (assets.Load<Skeleton>("footballers/skeleton").Result, false);
        var graph = new AnimatorGraph();
        var layer = new AnimatorLayer();
        layer.States.Add(new AnimatorState { Name = "Motion", Clip = assets.Load<AnimationClip>("clips/" + Clips[number % Clips.Length]).Result });
        graph.Layers.Add(layer);
        // Called when the layer and its state are in place, and before the animator receives the
        // graph.
        graph.Connect();
        animator.Graph = graph;
        // Copied under the object with the animator, so that the place and scale set above hold
        // for the model too.
        var model = assets.Load<Template>("footballers/model").Result!.Copy(thing);
        model.GetComponent<FootballerKitApplier>()!.SetFootballerMaterials(assets.Load<TeamMaterials>(number % 2 == 0 ? "footballers/kit-home" : "footballers/kit-away").Result!);
        return model.GetComponent<FootballerBody>()!;
    }

    /// <summary>The same meshes with the values of their last frame, and nothing else.</summary>
    private void PlainFrame(in Matrix4x4 seen)
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        // Empties Raylib's batch before the shader and the state change underneath it.
        Rlgl.DrawRenderBatchActive();
        Rlgl.Viewport(0, 0, 540, 960);
        foreach (var body in bodies)
        {
            var (mesh, material) = body.Drawn;
            var program = material!.Shader.Pass(Pass)!;
            RenderState.Set(material);
            Rlgl.EnableShader(program.Id);
            // No world matrix is multiplied in: the mesh's points are taken as already standing in
            // the world.
            Gpu.SetUniform(program.Location(ShaderProperty.Id("mvp")), seen);
            material.Apply(program);
            mesh!.Draw();
        }
        RenderState.Reset();
        Raylib.EndDrawing();
    }
}
