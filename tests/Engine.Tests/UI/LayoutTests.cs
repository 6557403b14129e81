/*
 * Checks where layout groups put their children and how large they and their children become. Each
 * test builds a group in a UIScene, steps its loop, since layout happens in a step and not when a
 * property is set, and then compares places or sizes. Places are measured by UpperLeft from the
 * parent's upper left corner, so the expected numbers don't depend on pivots.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.UI;

public class LayoutTests : IDisposable
{
    private readonly UIScene scene = new();

    public void Dispose() => scene.Dispose();

    private RectTransform[] AddChildren(Component parent, int count, float width = 100, float height = 50) =>
        [.. Enumerable.Range(0, count).Select(_ => scene.Add<RectTransform>(0, 0, width, height, parent.Owner))];

    private static Vector2 UpperLeft(RectTransform child)
    {
        // Rect is relative to the child's pivot, so adding LocalPosition gives the corner in the
        // parent's space. Y grows upwards there, hence the reversed subtraction below, which makes
        // distances downwards positive.
        var corner = child.LocalPosition + new Vector3(child.Rect.X, child.Rect.Top, 0);
        var parent = ((RectTransform)child.Parent!).Rect;
        return new Vector2(corner.X - parent.X, parent.Top - corner.Y);
    }

    [Fact]
    public void ARowKeepsOrderSpacingAndPadding()
    {
        var row = scene.Add<HorizontalLayout>(0, 0, 500, 200);
        (row.Spacing, row.Padding, row.CrossAlign) = (10, new Padding(20, 0, 30, 0), Align.Start);
        var children = AddChildren(row, 3);
        scene.Loop.Step();
        // The first child starts after the left padding of 20; each next one is 100 + 10 further
        // right. The padding of 30 is the upper one.
        Assert.Equal([new(20, 30), new(130, 30), new(240, 30)], children.Select(UpperLeft));

        // The inactive child takes up no room, so the one moved to the front stands at 20 and the
        // middle one stays at 130.
        children[2].Owner.SiblingIndex = 0;
        children[0].Owner.SetActive(false);
        scene.Loop.Step();
        Assert.Equal((new Vector2(20, 30), new Vector2(130, 30)), (UpperLeft(children[2]), UpperLeft(children[1])));

        // A disabled group leaves its children alone: the shift from 130 to 137 lasts, even though
        // a child comes back.
        row.Enabled = false;
        children[1].AnchoredPosition += new Vector2(7, 0);
        children[0].Owner.SetActive(true);
        scene.Loop.Step();
        Assert.Equal(new Vector2(137, 30), UpperLeft(children[1]));
    }

    [Fact]
    public void StretchedChildrenShareWhatIsLeft()
    {
        var column = scene.Add<VerticalLayout>(0, 0, 200, 400);
        (column.ChildWidth, column.ChildHeight, column.Spacing) = (ChildSize.Stretched, ChildSize.Stretched, 10);
        var children = AddChildren(column, 2);
        children[1].Owner.AddComponent<LayoutElement>().Share = 2;
        scene.Loop.Step();
        // Of 400, the spacing takes 10; the remaining 390 is split 1 to 2, which gives 130 and
        // 260.
        Assert.Equal([new(200, 130), new(200, 260)], children.Select(c => c.Size));
    }

    [Fact]
    public void AGroupThatFitsFollowsItsChildrenAndSoDoesTheGroupAbove()
    {
        var outer = scene.Add<VerticalLayout>(0, 0, 300, 10);
        outer.FitsHeight = true;
        var inner = scene.Add<VerticalLayout>(0, 0, 300, 10, outer.Owner);
        inner.FitsHeight = true;
        var child = AddChildren(inner, 2)[0];
        scene.Loop.Step();
        Assert.Equal((100, 100), (inner.RectTransform.Size.Y, outer.RectTransform.Size.Y));

        // The child's new height has to pass through both groups within one step: 250 + 50 = 300.
        child.SizeDelta = new Vector2(100, 250);
        scene.Loop.Step();
        Assert.Equal((300, 300), (inner.RectTransform.Size.Y, outer.RectTransform.Size.Y));
    }

    [Fact]
    public void AGridBreaksIntoRows()
    {
        var grid = scene.Add<GridLayout>(0, 0, 340, 500);
        (grid.CellSize, grid.Spacing, grid.FitsHeight) = (new Vector2(100, 80), new Vector2(20, 10), true);
        var children = AddChildren(grid, 4);
        scene.Loop.Step();
        // Three cells and two gaps fill the width exactly: 3 * 100 + 2 * 20 = 340. The fourth
        // begins a new row at 80 + 10 = 90, so the height is 2 * 80 + 10 = 170.
        Assert.Equal([new(0, 0), new(120, 0), new(240, 0), new(0, 90)], children.Select(UpperLeft));
        Assert.Equal(170, grid.RectTransform.Size.Y);

        (grid.Constraint, grid.ConstraintCount) = (GridConstraint.Columns, 2);
        scene.Loop.Step();
        Assert.Equal(new Vector2(120, 90), UpperLeft(children[3]));
    }

    [Fact]
    public void ALabelThatWrapsMakesItsColumnHigher()
    {
        var column = scene.Add<VerticalLayout>(0, 0, 300, 10);
        (column.FitsHeight, column.ChildWidth, column.ChildHeight) = (true, ChildSize.Stretched, ChildSize.Measured);
        var label = scene.Add<Label>(0, 0, 10, 10, column.Owner);
        (label.Wrap, label.Text) = (true, "one");
        scene.Loop.Step();
        var one = column.RectTransform.Size.Y;
        label.Text = "a sentence that needs more than a single line in so narrow a column";
        scene.Loop.Step();
        // The label's height depends on the width the column gives it, so the width must be
        // settled before the text is measured.
        Assert.True(column.RectTransform.Size.Y > 2 * one);
        Assert.Equal(label.RectTransform.Size.Y, column.RectTransform.Size.Y);
    }
}
