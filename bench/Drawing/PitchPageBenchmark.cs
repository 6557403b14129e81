using Engine;

namespace Bench.Drawing;

/// <summary>The gallery's pitch with two teams who warm up, beside a loop that draws the same meshes with the graphics library alone.</summary>
internal sealed class PitchPageBenchmark : IBenchmark
{
    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        using var window = new DesktopWindow("Benchmark", 540, 960);
        window.Pace.ShortestFrame = 0;
        using var loop = new GameLoop(window);
        var camera = loop.Assets.Load<Template>("pitch/camera").Result!.Copy<Camera>();
        loop.Assets.Load<Template>("gallery/parts/pitch").Result!.Copy();
        for (var i = 0; i < 120; i++) Frame();
        var plain = new RecordedBodies(Frame, camera);
        measure.CompareFrames("Pitch page, two teams warm up", Frame, plain.DrawFrame);
        measure.Alone("their animators alone", loop.Animators.Run, 200);

        void Frame() => window.Step(loop, 1.0 / 60);
    }
}
