/*
 * Matches the list's holders to the items in view. Refresh does nothing unless isStale is set,
 * then ShowItems moves holders that no longer fit from visible to spare and fills the gaps from
 * spare or with new ones. Afterwards visible holds one holder per shown item, in item order.
 */
using System.Numerics;

namespace Engine;

public abstract partial class VirtualList<TParameters, THolder>
{
    private void Refresh()
    {
        // Cleared before the work, so a change made meanwhile asks for another pass; isRefreshing
        // stops UpdateHolder from re-entering through VisibleHolders.
        if (!isStale || isRefreshing || !IsInitialized) return;
        (isStale, isRefreshing) = (false, true);
        try
        {
            ShowItems();
        }
        finally
        {
            isRefreshing = false;
        }
    }

    private void ShowItems()
    {
        var start = Offset[Axis];
        var first = sizes.FirstEndingAfter(start) * Columns;
        var end = first;
        while (end < Count && sizes.StartOf(end / Columns) < start + ViewLength) end++;

        // Backwards, so that RemoveAt doesn't shift holders still to be checked.
        for (var i = visible.Count - 1; i >= 0; i--)
        {
            var holder = visible[i];
            if (holder.ItemIndex >= first && holder.ItemIndex < end && (!holder.IsOutdated || MayReuse(holder, holder.ItemIndex))) continue;
            spare.Add(holder);
            visible.RemoveAt(i);
        }
        for (var item = first; item < end; item++)
        {
            var place = item - first;
            if (place >= visible.Count || visible[place].ItemIndex != item) visible.Insert(place, TakeHolder(item));
            else if (visible[place].IsOutdated) Fill(visible[place]);
            Place(visible[place]);
        }
        // Only now, so a holder reused within this pass isn't switched off in between.
        foreach (var holder in spare) holder.Root.Owner.SetActive(false);
    }

    private THolder TakeHolder(int item)
    {
        var free = spare.FindLastIndex(holder => MayReuse(holder, item));
        THolder holder;
        if (free >= 0)
        {
            holder = spare[free];
            spare.RemoveAt(free);
            // Set before Fill, because UpdateHolder reads the item from the holder.
            holder.ItemIndex = item;
            holder.Root.Owner.SetActive(true);
        }
        else
        {
            holder = CreateHolder(item);
        }
        Fill(holder);
        return holder;
    }

    private void Fill(THolder holder)
    {
        holder.IsOutdated = false;
        UpdateHolder(holder);
    }

    private void Place(THolder holder)
    {
        var (line, column) = (holder.ItemIndex / Columns, holder.ItemIndex % Columns);
        var root = holder.Root;
        var padding = Parameters.ContentPadding;
        var (before, both) = Horizontal ? (padding.Top, padding.Vertical) : (padding.Left, padding.Horizontal);
        var room = (View.Size[1 - Axis] - both - (Columns - 1) * Parameters.ColumnSpacing) / Columns;

        var size = root.Size;
        size[Axis] = sizes[line];
        if (Parameters.StretchesItems) size[1 - Axis] = room;
        var corner = Vector2.Zero;
        corner[Axis] = sizes.StartOf(line);
        // A view 320 wide with padding 10 on both sides, two columns and ColumnSpacing 20 gives
        // room 140; column 1 starts at 170, and an item 100 wide is centred at 190.
        corner[1 - Axis] = before + column * (room + Parameters.ColumnSpacing) + (room - size[1 - Axis]) / 2;
        (root.AnchorMin, root.AnchorMax) = (new Vector2(0, 1), new Vector2(0, 1));
        root.SizeDelta = size;
        // Corner counts downwards from the top left, while y points up, hence the minus signs.
        root.AnchoredPosition = new Vector2(corner.X + root.Pivot.X * size.X, -corner.Y - (1 - root.Pivot.Y) * size.Y);
    }
}
