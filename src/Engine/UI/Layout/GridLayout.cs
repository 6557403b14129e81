/*
 * Works out a column count from the children and the width, then derives rows, size and positions
 * from it. The base group calls MeasureChildren for the wanted size and ArrangeChildren to place
 * the cells. Both go through Columns and Length, so they agree when given the same width.
 */
using System.Numerics;

namespace Engine;

public enum GridConstraint
{
    /// <summary>As many columns as the width has room for.</summary>
    Flexible,
    Columns,
    Rows,
}

/// <summary>Children in cells of one size, row by row.</summary>
public sealed class GridLayout : LayoutGroup
{
    private Vector2 cellSize = new(100), spacing;
    private GridConstraint constraint;
    /// <summary>
    /// Never below 1, because Columns divides by it.
    /// </summary>
    private int constraintCount = 1;
    private Align align;

    [Serialized] public Vector2 CellSize { get => cellSize; set => Change(ref cellSize, value); }

    [Serialized] public Vector2 Spacing { get => spacing; set => Change(ref spacing, value); }

    [Serialized] public GridConstraint Constraint { get => constraint; set => Change(ref constraint, value); }

    /// <summary>How many columns or rows; at least 1.</summary>
    [Serialized] public int ConstraintCount { get => constraintCount; set => Change(ref constraintCount, Math.Max(1, value)); }

    /// <summary>Where each row lies when it is shorter than the group.</summary>
    [Serialized] public Align Align { get => align; set => Change(ref align, value); }

    protected override Vector2 MeasureChildren(List<RectTransform> children, float width)
    {
        var columns = Columns(children.Count, width);
        // Rounds up: 7 children in 3 columns take 3 rows; no children, none.
        var rows = (children.Count + columns - 1) / columns;
        return new Vector2(Length(Math.Min(columns, children.Count), 0), Length(rows, 1));
    }

    protected override void ArrangeChildren(List<RectTransform> children, Rect inside)
    {
        var columns = Columns(children.Count, inside.Width);
        for (var i = 0; i < children.Count; i++)
        {
            var (row, column) = (i / columns, i % columns);
            // Counts only this row's cells, so a short last row is aligned by itself. Negative
            // when the row is wider than the group.
            var free = inside.Width - Length(Math.Min(columns, children.Count - row * columns), 0);
            var left = inside.X + (align switch { Align.Start => 0, Align.Center => free / 2, _ => free });
            Place(children[i], left + column * (cellSize.X + spacing.X), inside.Y + row * (cellSize.Y + spacing.Y), cellSize.X, cellSize.Y);
        }
    }

    /// <summary>
    /// At least 1, as callers divide by it. Rows is an upper limit: 5 children with a count of 4
    /// give 2 columns, so 3 rows. Flexible adds one gap because n cells have n - 1: width 320,
    /// cells 100, gap 10 give 330.01 / 110, so 3. An endless width puts all in one row.
    /// </summary>
    private int Columns(int count, float width) => constraint switch
    {
        GridConstraint.Columns => constraintCount,
        GridConstraint.Rows => Math.Max(1, (count + constraintCount - 1) / constraintCount),
        _ => float.IsFinite(width) ? Math.Max(1, (int)((width + spacing.X + 0.01f) / Math.Max(1, cellSize.X + spacing.X))) : Math.Max(1, count),
    };

    private float Length(int cells, int axis) => cells * cellSize[axis] + Math.Max(0, cells - 1) * spacing[axis];
}
