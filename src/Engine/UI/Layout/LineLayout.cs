/*
 * Lines children up along one axis and aligns or stretches them across it. Along serves as a
 * vector index, so the same code handles rows and columns. MeasureChildren sums lengths along the
 * line and takes the greatest across it; ArrangeChildren works out the free room in a first pass
 * and places children in list order in a second.
 */
using System.Numerics;

namespace Engine;

/// <summary>Children in one line, a row or a column.</summary>
public abstract class LineLayout : LayoutGroup
{
    private float spacing;
    private Align align, crossAlign = Align.Center;
    private ChildSize childWidth, childHeight;

    [Serialized] public float Spacing { get => spacing; set => Change(ref spacing, value); }

    /// <summary>Where the line lies when it is shorter than the group.</summary>
    [Serialized] public Align Align { get => align; set => Change(ref align, value); }

    /// <summary>Where each child lies across the line.</summary>
    [Serialized] public Align CrossAlign { get => crossAlign; set => Change(ref crossAlign, value); }

    [Serialized] public ChildSize ChildWidth { get => childWidth; set => Change(ref childWidth, value); }

    [Serialized] public ChildSize ChildHeight { get => childHeight; set => Change(ref childHeight, value); }

    /// <summary>0 for a row, 1 for a column.</summary>
    private protected abstract int Along { get; }

    protected override Vector2 MeasureChildren(List<RectTransform> children, float width)
    {
        // Gaps lie only between children; the floor at 0 keeps an empty list from subtracting one.
        var (along, across) = (Math.Max(0, children.Count - 1) * spacing, 0f);
        foreach (var child in children)
        {
            var size = SizeOf(child, width);
            along += size[Along];
            across = Math.Max(across, size[1 - Along]);
        }
        return Along == 0 ? new Vector2(along, across) : new Vector2(across, along);
    }

    protected override void ArrangeChildren(List<RectTransform> children, Rect inside)
    {
        var room = inside.Size;
        // For stretched children this is the room to divide; otherwise their sizes are taken off
        // too, and it falls below 0 when they don't fit.
        var free = room[Along] - Math.Max(0, children.Count - 1) * spacing;
        var shares = 0f;
        var stretches = (Along == 0 ? childWidth : childHeight) == ChildSize.Stretched;
        foreach (var child in children)
        {
            if (stretches) shares += ShareOf(child);
            else free -= SizeOf(child, room.X)[Along];
        }

        var at = stretches ? 0 : Offset(align, free);
        foreach (var child in children)
        {
            var size = SizeOf(child, room.X);
            // With 320 units, spacing 10 and shares 1, 1 and 2, free is 300 and the lengths are
            // 75, 75 and 150. The floor under shares avoids dividing by zero when all are 0.
            if (stretches) size[Along] = Math.Max(0, free * ShareOf(child) / Math.Max(0.0001f, shares));
            if ((Along == 0 ? childHeight : childWidth) == ChildSize.Stretched) size[1 - Along] = room[1 - Along];

            var across = Offset(crossAlign, room[1 - Along] - size[1 - Along]);
            var place = inside.Min + (Along == 0 ? new Vector2(at, across) : new Vector2(across, at));
            Place(child, place.X, place.Y, size.X, size.Y);
            at += size[Along] + spacing;
        }
    }

    /// <summary>
    /// Measures unless both axes are Own. A Stretched axis gets its measured length here, which
    /// ArrangeChildren then overwrites.
    /// </summary>
    private Vector2 SizeOf(RectTransform child, float width)
    {
        var size = child.Size;
        if (childWidth == ChildSize.Own && childHeight == ChildSize.Own) return size;
        var measured = Measuring.Measure(child, childWidth == ChildSize.Own ? size.X : width);
        if (childWidth != ChildSize.Own) size.X = measured.X;
        if (childHeight != ChildSize.Own) size.Y = measured.Y;
        return size;
    }

    private static float ShareOf(RectTransform child) => child.Owner.GetComponent<LayoutElement>()?.Share ?? 1;

    /// <summary>
    /// Negative room works too: at -40, Center gives -20, so the line overhangs both ends equally.
    /// </summary>
    private static float Offset(Align align, float free) => align switch { Align.Start => 0, Align.Center => free / 2, _ => free };
}

public sealed class HorizontalLayout : LineLayout
{
    private protected override int Along => 0;
}

public sealed class VerticalLayout : LineLayout
{
    private protected override int Along => 1;
}
