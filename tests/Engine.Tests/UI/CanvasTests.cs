/*
 * Checks that a graphic that throws while drawing is switched off and the rest of the canvas is
 * still drawn.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.UI;

public class CanvasTests
{
    private sealed class Broken : Graphic
    {
        protected override void Draw(Batcher batcher, in Matrix4x4 place, Color color) => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void AGraphicThatFailsTakesNoOtherOutOfSight()
    {
        using var scene = new UIScene();
        // Added before the image, so the failure comes first and the one quad counted is the
        // image's.
        var broken = scene.Add<Broken>(0, 0, 10, 10);
        scene.Add<Image>(50, 0, 10, 10);
        var batcher = new Batcher();
        ((ICanvasSurface)scene.Canvas).Draw(batcher);
        batcher.End();
        Assert.Equal(1, batcher.Counters.Quads);
        Assert.False(broken.Enabled);
    }
}
