using System.Numerics;
using Foundation.Promotions;

namespace Game.Shop;

// Offers that end while the player looks.
public sealed partial class ShopDisplayComponent
{
    public void OnOfferDeactivated(Offer offer)
    {
        if (IsInitialized && registeredOffers.Contains(offer)) RemoveOffer(offer);
    }

    private void RemoveOffer(Offer offer)
    {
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
        (HolderOf(index) as GridLayoutViewsHolder)?.RemoveGoneOffers();
        ResizeItem(index, Data[index].GetTemplateLength());
    }

    /// <summary>A segment without offers goes with all that surrounds them.</summary>
    private void RemoveEmptyItems()
    {
        var empty = segments.Where(segment => !Data.Any(model => segment.Holds(model) && model.Offers.Count > 0)).ToArray();
        var count = Data.Count;
        for (var i = count - 1; i >= 0; i--)
            if (Data[i] is SimpleLayoutModel { Offers.Count: 0 } || Array.Exists(empty, segment => segment.Holds(Data[i]))) Data.RemoveAt(i);
        if (Data.Count < count) UpdateSegments();
    }

    /// <summary>What stays in view does not move, whatever goes above it.</summary>
    private void KeepInPlace((ShopModel Model, float Start)[] inView)
    {
        if (InsetFromStart >= 0 || Array.Find(inView, item => Data.Contains(item.Model)) is not { Model: { } first } anchor) return;
        var moved = StartOf(Data.TakeWhile(model => model != first).Count()) - anchor.Start;
        Offset += Horizontal ? new Vector2(moved, 0) : new Vector2(0, moved);
    }

    private void UpdateSegments()
    {
        foreach (var segment in segments.ToArray())
        {
            segment.StartingIndex = Data.TakeWhile(model => !segment.Holds(model)).Count();
            segment.Length = Data.Count(model => segment.Holds(model) && model is not SeparatorModel);
            if (segment.Length > 0) continue;
            segment.SegmentBackground?.Owner.Destroy();
            segments.Remove(segment);
            if (!segments.Exists(other => other.DisplayType == segment.DisplayType)) OnSectionRemoved?.Invoke(segment.DisplayType);
        }
    }
}
