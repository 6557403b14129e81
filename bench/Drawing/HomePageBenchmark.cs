/*
 * Measures frames of a gallery page in a window, first at rest and then with its children moving.
 * The page is stepped until no picture waits to be baked, and only then is a frame recorded. Both
 * comparisons replay that one recording, so the plain side draws a still page even while the
 * engine's page moves.
 */
using System.Numerics;
using Engine;

namespace Bench.Drawing;

/// <summary>A page like the home screen: a frame of the engine beside a loop that draws the same pictures with the graphics library alone.</summary>
internal sealed class HomePageBenchmark : IBenchmark
{
    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        using var window = new DesktopWindow("Benchmark", 540, 960);
        window.Pace.ShortestFrame = 0;
        using var loop = new GameLoop(window);
        var page = Open();
        do Frame();
        while (PictureBaker.Current.Pending > 0);
        for (var i = 0; i < 10; i++) Frame();
        var recorded = new RecordedFrame();

        measure.CompareFrames("Home page, nothing changes", Frame, recorded.Draw);
        measure.CompareFrames("Home page, everything moves", () => { Move(page); Frame(); }, recorded.Draw);

        void Frame() => window.Step(loop, 1.0 / 60);
    }

    private static RectTransform Open()
    {
        var canvas = new SceneObject("Page");
        canvas.AddComponent<Canvas>();
        var page = GameLoop.Current.Assets.Load<Template>("gallery/home").Result!.Copy(canvas);
        return (RectTransform)page.Transform;
    }

    private static void Move(RectTransform page)
    {
        // A sine, so that the children swing and do not drift away: at most 20 × 0.01 = 0.2 units
        // a frame on each axis.
        var away = MathF.Sin((float)Time.Now * 5) * 20;
        foreach (var child in page.Owner.Children) child.Transform.LocalPosition += new Vector3(away, away, 0) * 0.01f;
    }
}
