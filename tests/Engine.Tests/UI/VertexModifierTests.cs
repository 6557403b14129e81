/*
 * Checks that a vertex modifier gets the corners of its own image in that image's units, and is
 * left out once disabled. Recorder keeps what it is handed while the canvas is drawn into a
 * Batcher.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.UI;

public class VertexModifierTests
{
    private sealed class Recorder : Component, IVertexModifier
    {
        public readonly List<Vector3> Seen = [];

        public void Modify(ref BatchVertex corner, Vector3 local)
        {
            Seen.Add(local);
            corner.Extra = new Vector2(local.X, local.Y);
        }
    }

    [Fact]
    public void AModifierSeesTheCornersInTheObjectsOwnUnitsWhereverItStands()
    {
        using var scene = new UIScene();
        scene.Add<Image>(0, 0, 10, 10);
        // Half of 200 by 100 gives corners at 100 and 50; neither the place nor the doubled scale
        // may show in them.
        var image = scene.Add<Image>(300, -20, 200, 100);
        image.Transform.LocalScale = new Vector3(2, 2, 1);
        var recorder = image.Owner.AddComponent<Recorder>();
        ((ICanvasSurface)scene.Canvas).Draw(new Batcher());
        Assert.Equal([new(-100, -50, 0), new(100, -50, 0), new(100, 50, 0), new(-100, 50, 0)], recorder.Seen);

        recorder.Enabled = false;
        ((ICanvasSurface)scene.Canvas).Draw(new Batcher());
        Assert.Equal(4, recorder.Seen.Count);
    }
}
