/*
 * Measures a frame of the gallery's list without a window, first at rest and then scrolling. The
 * first step after loading happens before the measuring.
 */
using Engine;

namespace Bench.Ui;

/// <summary>The gallery's list of a thousand, scrolled by 40 units a frame.</summary>
internal sealed class ListBenchmark : IBenchmark
{
    public void Run(Measure measure)
    {
        using var loop = new GameLoop();
        var canvas = new SceneObject("canvas");
        canvas.AddComponent<Canvas>();
        var list = loop.Assets.Load<Template>("gallery/list").Result!.Copy(canvas).GetComponentInChildren<Desktop.CardList>()!;
        loop.Step();
        var (offset, direction) = (0f, 40f);

        measure.Alone("1,000 items at rest", () => loop.Step(), 200);
        measure.Alone("1,000 items scroll", () =>
        {
            offset += direction;
            // The offset may pass the end before it turns: with 1,010 hidden it goes 1,000, 1,040,
            // 1,000, 960.
            if (offset <= 0 || offset >= list.Hidden.Y) direction = -direction;
            list.Offset = new System.Numerics.Vector2(0, offset);
            loop.Step();
        }, 200);
    }
}
