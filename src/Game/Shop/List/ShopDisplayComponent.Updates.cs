/*
 * Takes ended offers out of the open list without a jump. RemoveOffer strips the offer from its
 * items, shrinks grids that still hold others, swaps emptied items in view for gaps that close,
 * and shifts the scroll offset by what changed above. Removals shift indexes, so running tweens
 * look up their item by its model, and UpdateSegments works out the segments' ranges again.
 */
using System.Numerics;
using Engine;
using Foundation.Promotions;

namespace Game.Shop;

// Offers that end while the player looks.
public sealed partial class ShopDisplayComponent
{
    private const float ClosingSeconds = 0.25f;

    public void OnOfferDeactivated(Offer offer)
    {
        if (IsInitialized && registeredOffers.Contains(offer)) RemoveOffer(offer);
    }

    private void RemoveOffer(Offer offer)
    {
        // Measured before anything changes, as KeepInPlace compares these starts with the later
        // ones.
        var inView = VisibleHolders.Select(holder => (Model: holder.ShopModel, Start: StartOf(holder.ItemIndex))).ToArray();
        registeredOffers.Remove(offer);
        for (var i = 0; i < Data.Count; i++)
        {
            if (!Data[i].RemoveOffer(offer)) continue;
            offer.UnloadOfferLayoutForDisplay(Data[i].DisplayType, isBlocked: false);
            if (Data[i].Offers.Count > 0) ShrinkGrid(i);
        }
        RemoveEmptyItems();
        KeepInPlace(inView);
    }

    private void ShrinkGrid(int index)
    {
        var holder = HolderOf(index) as GridLayoutViewsHolder;
        holder?.RemoveGoneOffers();
        if (holder is null) ResizeItem(index, Data[index].GetTemplateLength());
        else ChangeLength(Data[index], LengthOf(holder), Data[index].GetTemplateLength());
    }

    private float LengthOf(ShopViewsHolder holder) => holder.Root.Size[Horizontal ? 0 : 1];

    /// <summary>A segment without offers goes with all that surrounds them.</summary>
    private void RemoveEmptyItems()
    {
        var empty = segments.Where(segment => !Data.Any(model => segment.Holds(model) && model.Offers.Count > 0)).ToArray();
        // From the end, so that removing an item or putting a gap in its place leaves the indexes
        // still to come untouched.
        for (var i = Data.Count - 1; i >= 0; i--)
        {
            var model = Data[i];
            if (model is GapModel || !(model is SimpleLayoutModel { Offers.Count: 0 } || Array.Exists(empty, segment => segment.Holds(model)))) continue;
            var holder = HolderOf(i);
            Data.RemoveAt(i);
            if (holder is not null) AddGap(i, new GapModel(LengthOf(holder), model, Horizontal));
        }
        UpdateSegments();
    }

    private void AddGap(int index, GapModel gap)
    {
        Data.Insert(index, gap);
        // Ends at minus one spacing: at a spacing of 10, an item of -10 and its spacing make 0, so
        // taking the gap out moves nothing.
        ChangeLength(gap, gap.Length, -Parameters.Spacing).OnComplete(() =>
        {
            Data.RemoveAt(IndexOf(gap));
            UpdateSegments();
        });
    }

    private Tween ChangeLength(ShopModel model, float from, float to) => Tween.To(() => from, length =>
    {
        from = length;
        if (model is GapModel gap) gap.Length = length;
        // Looked up at each step because other items may come and go meanwhile; -1 means that the
        // item itself has gone.
        if (IndexOf(model) is >= 0 and var index) ResizeItem(index, length);
    }, to, ClosingSeconds).SetTarget(this);

    private int IndexOf(ShopModel model)
    {
        for (var i = 0; i < Data.Count; i++)
            if (Data[i] == model) return i;
        return -1;
    }

    /// <summary>What stays in view does not move, whatever goes above it.</summary>
    private void KeepInPlace((ShopModel Model, float Start)[] inView)
    {
        if (InsetFromStart >= 0 || Array.Find(inView, item => Data.Contains(item.Model)) is not { Model: { } first } anchor) return;
        // Gaps start with the length of what they replace, so only what changed out of view counts
        // here. An item that started at 900 and now starts at 600 shifts the offset by -300.
        var moved = StartOf(IndexOf(first)) - anchor.Start;
        Offset += Horizontal ? new Vector2(moved, 0) : new Vector2(0, moved);
    }

    private void UpdateSegments()
    {
        foreach (var segment in segments.ToArray())
        {
            var items = Enumerable.Range(0, Data.Count).Where(i => segment.Holds(Data[i]) && Data[i] is not SeparatorModel).ToArray();
            if (Array.Exists(items, i => Data[i].Offers.Count > 0))
            {
                (segment.StartingIndex, segment.LastIndex) = (items[0], items[^1]);
                continue;
            }
            segment.SegmentBackground?.Owner.Destroy();
            segments.Remove(segment);
            // Segments leave one at a time, so the event comes once, with the last one of the
            // section.
            if (!segments.Exists(other => other.DisplayType == segment.DisplayType)) OnSectionRemoved?.Invoke(segment.DisplayType);
        }
    }
}
