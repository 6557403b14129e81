/*
 * Keeps the canvases of a running engine in one list from back to front, and hooks the event
 * system and the layout into their phases of the game loop. Adding a canvas or calling
 * SortCanvases only marks the list as unsorted; the sort waits for the next read of Sorted.
 * CollectHits walks that list backwards, so that the hits come out foremost first.
 */
using System.Numerics;

namespace Engine;

/// <summary>What all widgets of a running engine share: canvases in drawing order, pointer events, layout.</summary>
public sealed class UISystem
{
    private readonly List<Canvas> canvases = [];
    private bool canvasesAreSorted = true;
    private int added;

    internal UISystem(GameLoop loop)
    {
        Events = new EventSystem(this);
        loop.Add(FramePhase.PointerEvents, Events);
        loop.Add(FramePhase.Layout, Layout);
    }

    public EventSystem Events { get; }

    internal LayoutSystem Layout { get; } = new();

    /// <summary>Back to front.</summary>
    internal List<Canvas> Sorted
    {
        get
        {
            if (!canvasesAreSorted)
            {
                canvases.Sort(static (a, b) => Compare(a, b));
                canvasesAreSorted = true;
            }
            return canvases;
        }
    }

    internal void Add(Canvas canvas)
    {
        canvas.Arrival = ++added;
        canvases.Add(canvas);
        canvasesAreSorted = false;
    }

    /// <summary>
    /// List.Sort may swap elements that compare as equal, so the arrival number breaks ties: of two
    /// canvases with order 0, the later one lies in front.
    /// </summary>
    private static int Compare(Canvas a, Canvas b)
    {
        var byOrder = ((ICanvasSurface)a).SortingOrder.CompareTo(((ICanvasSurface)b).SortingOrder);
        return byOrder != 0 ? byOrder : a.Arrival.CompareTo(b.Arrival);
    }

    /// <summary>
    /// Taking one out leaves the rest in order, so no new sort is due.
    /// </summary>
    internal void Remove(Canvas canvas) => canvases.Remove(canvas);

    internal void SortCanvases() => canvasesAreSorted = false;

    /// <summary>Foremost first.</summary>
    internal void CollectHits(Vector2 pointer, List<SceneObject> hits, Canvas? only)
    {
        var sorted = Sorted;
        for (var i = sorted.Count - 1; i >= 0; i--)
        {
            var canvas = sorted[i];
            if (only is not null && canvas != only.Root) continue;
            var point = canvas.FromPointer(pointer);
            var items = canvas.Items;
            for (var k = items.Count - 1; k >= 0; k--)
            {
                if (!items[k].TakesPointer) continue;
                var (graphic, group, clip, _) = items[k];
                // Only the root canvas gets this far; if a nested one was asked for, graphics
                // outside its object are dropped here.
                if (only is not null && canvas != only && !graphic.Owner.IsBelow(only.Owner)) continue;
                if (!graphic.RectTransform.Covers(point)) continue;
                if (group is { TotalBlocksPointer: false } || clip?.Shows(point) == false) continue;
                hits.Add(graphic.Owner);
            }
        }
    }
}
