using System.Numerics;

namespace Engine;

public enum ListChange { Reset, Insert, Remove }

/// <summary>
/// A scrolling list of any number of items. Only those in view have objects, which are used again for the items that follow.
/// A list runs downwards, or to the right when it is horizontal.
/// </summary>
public abstract partial class VirtualList<TParameters, THolder> : ScrollView
    where TParameters : ListParameters, new()
    where THolder : ItemHolder
{
    private readonly ItemSizes sizes = new();
    private readonly List<THolder> visible = [];
    private readonly List<THolder> spare = [];
    private bool isStale;
    private bool isRefreshing;
    private (float From, int Item, float ViewPart, float ItemPart, float Seconds, float Age)? travel;

    [Serialized] public TParameters Parameters { get; set; } = new();

    /// <summary>True from the first reset on.</summary>
    public bool IsInitialized { get; private set; }

    public int Count { get; private set; }

    /// <summary>The holders in view, in the order of their items.</summary>
    public IReadOnlyList<THolder> VisibleHolders
    {
        get
        {
            Refresh();
            return visible;
        }
    }

    public float ViewLength => View.Size[Axis];

    public float ContentLength => sizes.TotalLength;

    /// <summary>From the view's start to the content's; negative once scrolled.</summary>
    public float InsetFromStart => -Offset[Axis];

    /// <summary>An animated scroll is under way.</summary>
    public bool IsTravelling => travel is not null;

    private int Axis => Horizontal ? 0 : 1;

    private int Columns => Math.Max(1, Parameters.Columns);

    /// <summary>Forgets all items and shows so many new ones, from the start.</summary>
    public void ResetItems(int count)
    {
        IsInitialized = true;
        Prepare();
        sizes.Remove(0, sizes.Count);
        Count = count;
        ResizeLines();
        CollectItemSizes(ListChange.Reset, sizes.Count, -1, sizes);
        foreach (var holder in visible) holder.IsOutdated = true;
        Changed();
        travel = null;
        StopMoving();
        MoveTo(0);
    }

    public void InsertItems(int index, int count = 1)
    {
        if (!IsInitialized) ResetItems(0);
        Count += count;
        foreach (var holder in visible)
            if (holder.ItemIndex >= index) holder.ItemIndex += count;
        if (Columns == 1)
        {
            sizes.Insert(index, count, Parameters.ItemLength);
            CollectItemSizes(ListChange.Insert, count, index, sizes);
        }
        else
        {
            ResizeLines();
            CollectItemSizes(ListChange.Insert, sizes.Count, -1, sizes);
        }
        Changed();
    }

    public void RemoveItems(int index, int count = 1)
    {
        Count -= count;
        for (var i = visible.Count - 1; i >= 0; i--)
        {
            if (visible[i].ItemIndex >= index + count)
            {
                visible[i].ItemIndex -= count;
            }
            else if (visible[i].ItemIndex >= index)
            {
                spare.Add(visible[i]);
                visible.RemoveAt(i);
            }
        }
        if (Columns == 1) sizes.Remove(index, count);
        else ResizeLines();
        CollectItemSizes(ListChange.Remove, count, index, sizes);
        Changed();
    }

    /// <summary>The item's start stays where it is.</summary>
    public void ResizeItem(int index, float length)
    {
        sizes[index / Columns] = length;
        Changed();
    }

    /// <summary>From the content's start to the item's.</summary>
    public float StartOf(int index) => sizes.StartOf(index / Columns);

    /// <summary>Null for an item out of sight.</summary>
    public THolder? HolderOf(int index)
    {
        Refresh();
        return visible.Find(holder => holder.ItemIndex == index);
    }

    /// <summary>The holder in view whose given part (0 its start, 1 its end) is nearest to a part of the view.</summary>
    public THolder? HolderNearest(float viewPart, float itemPart)
    {
        Refresh();
        var place = Offset[Axis] + viewPart * ViewLength;
        return visible.MinBy(holder => MathF.Abs(PlaceOf(holder.ItemIndex, itemPart) - place));
    }

    /// <summary>Brings a part of an item to a part of the view, as far as the list reaches.</summary>
    public void ScrollTo(int index, float viewPart = 0, float itemPart = 0)
    {
        travel = null;
        StopMoving();
        MoveTo(Target(index, viewPart, itemPart));
    }

    /// <summary>The same within some seconds; takes the place of a scroll under way and ends when the player takes hold.</summary>
    public void ScrollTo(int index, float viewPart, float itemPart, float seconds)
    {
        StopMoving();
        travel = (Offset[Axis], index, viewPart, itemPart, Math.Max(0.001f, seconds), 0);
    }

    /// <summary>Makes the objects for an item, by <see cref="ItemHolder.Create"/>. They are filled afterwards.</summary>
    protected abstract THolder CreateHolder(int index);

    /// <summary>Shows the holder's item.</summary>
    protected abstract void UpdateHolder(THolder holder);

    /// <summary>May a holder that is free show this item?</summary>
    protected virtual bool MayReuse(THolder holder, int index) => true;

    /// <summary>Sets the lengths of new items, or those of all of a grid's rows.</summary>
    /// <param name="index">The first new one; -1 for all.</param>
    protected virtual void CollectItemSizes(ListChange change, int count, int index, ItemSizes sizes) { }

    protected internal override void OnActivated()
    {
        View.DimensionsChanged += Changed;
        base.OnActivated();
    }

    protected internal override void OnDeactivated()
    {
        View.DimensionsChanged -= Changed;
        travel = null;
        base.OnDeactivated();
    }

    protected internal override void OnLateFrame()
    {
        Travel();
        base.OnLateFrame();
        Refresh();
    }

    protected override void OnDragStarted() => travel = null;

    protected override void OnScrolled() => isStale = IsInitialized;

    private void Prepare()
    {
        var content = Content ?? throw new InvalidOperationException($"The list \"{Owner.Path}\" has no Content.");
        // The content grows at its end and leaves the rest in place.
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0, 1);
        content.SizeDelta = View.Size;
        (sizes.StartPadding, sizes.EndPadding) = Horizontal
            ? (Parameters.ContentPadding.Left, Parameters.ContentPadding.Right)
            : (Parameters.ContentPadding.Top, Parameters.ContentPadding.Bottom);
        sizes.Spacing = Parameters.Spacing;
        sizes.Forget();
    }

    private void ResizeLines()
    {
        var lines = (Count + Columns - 1) / Columns;
        if (lines > sizes.Count) sizes.Insert(sizes.Count, lines - sizes.Count, Parameters.ItemLength);
        else sizes.Remove(lines, sizes.Count - lines);
    }

    private void Changed()
    {
        if (!IsInitialized) return;
        isStale = true;
        var size = View.Size;
        size[Axis] = sizes.TotalLength;
        Content!.SizeDelta = size;
    }

    private float PlaceOf(int index, float part) => StartOf(index) + part * sizes[index / Columns];

    private float Target(int index, float viewPart, float itemPart)
    {
        if (index < 0 || index >= Count) return 0;
        return Math.Clamp(PlaceOf(index, itemPart) - viewPart * ViewLength, 0, Hidden[Axis]);
    }

    private void MoveTo(float place)
    {
        var offset = Offset;
        offset[Axis] = place;
        Offset = offset;
        isStale = true;
    }

    private void Travel()
    {
        if (travel is not { } way) return;
        var age = Math.Min(way.Seconds, way.Age + Time.UnscaledDelta);
        // Asked anew each frame: items may have come or gone on the way.
        var target = Target(way.Item, way.ViewPart, way.ItemPart);
        var part = age / way.Seconds;
        MoveTo(way.From + (target - way.From) * part * part * (3 - 2 * part));
        travel = age < way.Seconds ? way with { Age = age } : null;
    }
}
