/*
 * Fills a pitch and measures its frames in two states: with all nodes active during preparation,
 * and with the nodes off and the puppets out of preparation. Compare lets each state settle,
 * records its meshes and pictures, and times the engine against their replay. The states follow
 * each other on the same pitch, so their order matters.
 */
using Bench.Drawing;
using Engine;

namespace Bench.Match;

/// <summary>The largest pitch with somebody on every node, while a round is prepared and while footballers wait for the ball, beside a loop that draws the same.</summary>
internal sealed class FullPitchBenchmark : IBenchmark
{
    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        using var window = new DesktopWindow("Benchmark", 540, 960);
        window.Pace.ShortestFrame = 0;
        var loop = new GameLoop(window);
        using var pitch = new MatchPitch("tier_07", loop);
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        (camera.FieldOfView, camera.Transform.Position, camera.Transform.Rotation) = (64, new System.Numerics.Vector3(0, 9.52f, -9.85f), Rotations.Euler(51, 0, 0));
        pitch.Fill();
        pitch.Nodes.ActivateNodes(true);
        Compare("A full pitch that is being prepared");
        pitch.Nodes.DisableAllNodes();
        pitch.Rig.SetPuppetsPreparation(false);
        Compare("A full pitch while a round begins");
        measure.Alone("their animators alone", loop.Animators.Run, 200);

        void Compare(string name)
        {
            // Two seconds of play at 60 frames a second.
            for (var i = 0; i < 120; i++) Frame();
            PictureBaker.Current.Finish(1);
            Frame();
            // The bodies come from a whole frame, the pictures from running the pipeline once more
            // without a step, so both show the same moment.
            var (bodies, pictures) = (new RecordedBodies(Frame, camera), new RecordedFrame());
            measure.CompareFrames(name, Frame, () => bodies.DrawFrame(pictures));
        }

        void Frame() => window.Step(loop, 1.0 / 60);
    }
}
