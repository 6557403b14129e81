/*
 * Checks how a rectangle gets its size and place from its parent, its offsets and its pivot, and
 * when it tells of a change. Sizes and positions are read back right after they are set, while
 * DimensionsChanged is told in a step of the loop.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.UI;

public class RectTransformTests : IDisposable
{
    private readonly UIScene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void StretchedRectanglesFollowTheirParent()
    {
        var parent = scene.Add<RectTransform>(0, 0, 400, 200);
        var child = scene.Add<RectTransform>(0, 0, 0, 0, parent.Owner);
        child.Stretch(left: 10, bottom: 20, right: 30, top: 40);
        // 400 - 10 - 30 wide and 200 - 20 - 40 high. When the parent grows by 200 and 100, the
        // child does too.
        Assert.Equal(new Vector2(360, 140), child.Size);

        parent.SizeDelta = new Vector2(600, 300);
        Assert.Equal(new Vector2(560, 240), child.Size);
        Assert.Equal(new Vector3(-300 + 10 + 280, -150 + 20 + 120, 0), child.Position);
    }

    [Fact]
    public void APivotMovesNothingButThePointOfTurning()
    {
        var rect = scene.Add<RectTransform>(0, 0, 100, 100);
        // Position is the pivot's place: the lower left corner comes to 0, 0 and the middle to 50,
        // 50. A quarter turn about that corner then carries the middle to -50, 50.
        rect.Pivot = new Vector2(0, 0);
        Assert.Equal(new Vector3(50, 50, 0), rect.WorldCenter);
        Assert.Equal(Vector3.Zero, rect.Position);

        rect.LocalRotation = Rotations.Euler(0, 0, 90);
        Assert.Equal(-50, rect.WorldCenter.X, 3);
        Assert.Equal(50, rect.WorldCenter.Y, 3);
    }

    [Fact]
    public void OffsetsAndInsetsReadBackAsSet()
    {
        var rect = scene.Add<RectTransform>(3, 4, 100, 100);
        rect.OffsetMin = new Vector2(-70, -10);
        rect.OffsetMax = new Vector2(70, 30);
        Assert.Equal((new Vector2(-70, -10), new Vector2(70, 30)), (rect.OffsetMin, rect.OffsetMax));
        Assert.Equal(new Vector2(140, 40), rect.Size);

        // The upper edge lies 15 below the stage's, and the middle half of 60 further down.
        rect.SetInsetAndSize(RectEdge.Top, 15, 60);
        Assert.Equal(Screen.StageHeight / 2 - 15 - 30, rect.WorldCenter.Y, 3);
        Assert.Equal(60, rect.Size.Y);
    }

    [Fact]
    public void SizeChangesAreToldOnceAFrameWithTheirParents()
    {
        var parent = scene.Add<RectTransform>(0, 0, 400, 200);
        var child = scene.Add<RectTransform>(0, 0, 0, 0, parent.Owner);
        child.Stretch();
        // Works off the changes made while setting up, before anyone listens; they would be
        // counted otherwise.
        scene.Loop.Step();
        var told = new List<Vector2>();
        child.DimensionsChanged += () => told.Add(child.Size);

        parent.SizeDelta = new Vector2(500, 200);
        parent.SizeDelta = new Vector2(600, 200);
        parent.AnchoredPosition = new Vector2(50, 50);
        scene.Loop.Step();
        // A second step shows that nothing is told again.
        scene.Loop.Step();
        Assert.Equal([new Vector2(600, 200)], told);
    }

    [Fact]
    public void WhatIsNoNumberIsRefused()
    {
        var rect = scene.Add<RectTransform>(5, 5, 100, 100);
        // One bad part refuses the whole vector: the 1 is not taken either.
        rect.SizeDelta = new Vector2(float.NaN, 1);
        rect.AnchoredPosition = new Vector2(float.PositiveInfinity, 0);
        Assert.Equal((new Vector2(100), new Vector2(5)), (rect.Size, rect.AnchoredPosition));
    }
}
