/*
 * Turns the registered offers into the items of the list in three steps, which
 * ShopManager.InitializeShop calls in this order: ProcessShopOffers pairs offers with sections,
 * LoadShopTemplates asks for their layouts, and AddPromoModelsToScrollAdapter deals the pairs out
 * to segments. The steps share OfferTemplatePairListDictionary and two counters that tell when the
 * layouts have been answered. AddSegment writes a segment's items to Data and keeps their range of
 * indexes in segments, on which scrolling, backgrounds and removal depend.
 */
using Engine;
using Foundation.Promotions;

namespace Game.Shop;

// From offers to items.
public sealed partial class ShopDisplayComponent
{
    /// <summary>
    /// ProcessShopOffers counts the pairs in full before the first layout is asked for, so the two
    /// cannot be equal too early. Without offers both stay 0 and nothing is waited for.
    /// </summary>
    private int processedPairs, answeredTemplates;

    /// <summary>The offers of each section, the most important first.</summary>
    private OrderedDictionary<DisplayType, List<OfferTemplatePair>> OfferTemplatePairListDictionary { get; } = [];

    /// <summary>Every layout has come, or never will.</summary>
    public bool ShopTemplatesAreInitialized => answeredTemplates == processedPairs;

    /// <returns>Those that have offers, in the same order.</returns>
    public IReadOnlyList<DisplayType> ProcessShopOffers(IEnumerable<DisplayType> sections)
    {
        foreach (var displayType in sections)
        {
            var offers = registeredOffers.FindAll(offer => offer.GetDisplay(displayType) is not null);
            if (offers.Count == 0) continue;
            // Add throws on a key that is there already, so a display type with offers may come
            // only once.
            OfferTemplatePairListDictionary.Add(displayType, offers.ConvertAll(static offer => new OfferTemplatePair(offer)));
            processedPairs += offers.Count;
        }
        return OfferTemplatePairListDictionary.Keys;
    }

    public void LoadShopTemplates()
    {
        foreach (var (displayType, pairs) in OfferTemplatePairListDictionary)
        {
            foreach (var pair in pairs)
            {
                var display = pair.Offer.GetDisplay(displayType)!;
                PromoManager.DeliveryDelegate.LoadLayoutForOffer(pair.Offer.Config.CampaignId, display.OfferId, display.DisplayName, displayType, (layout, _, _) =>
                {
                    pair.Template = layout;
                    // A null layout counts as an answer too, or the wait would last until its time
                    // limit.
                    answeredTemplates++;
                });
            }
        }
    }

    /// <summary>Builds the list. Offers without a layout are left out, and those that ended while the layouts came.</summary>
    public void AddPromoModelsToScrollAdapter(IReadOnlyDictionary<DisplayType, IReadOnlyList<SectionSegment>> sections)
    {
        foreach (var (displayType, pairs) in OfferTemplatePairListDictionary)
        {
            var left = new Queue<OfferTemplatePair>(pairs.Where(pair => pair.Template is not null && registeredOffers.Contains(pair.Offer)));
            for (var i = 0; i < sections[displayType].Count && left.Count > 0; i++)
            {
                var segment = sections[displayType][i];
                // A negative CardCount takes all that is left. With 5 offers and segments for 2
                // and -1, the first gets 2 and the second 3; with 2 and 2, the fifth offer is not
                // shown.
                var count = segment.CardCount < 0 ? left.Count : Math.Min(segment.CardCount, left.Count);
                // A segment for 0 offers ends its section.
                if (count == 0) break;
                AddSegment(segment, displayType, i, [.. Enumerable.Range(0, count).Select(_ => left.Dequeue())]);
            }
        }
    }

    private void AddSegment(SectionSegment segment, DisplayType displayType, int id, List<OfferTemplatePair> offers)
    {
        foreach (var pair in offers)
            if (pair.Offer.GetDisplay(displayType)!.KeepInFocusIfDeactivatedWhileOnFocus.Or(KeepInFocusIfDeactivatedWhileOnFocus == TernaryBoolean.Yes))
                pair.Offer.AddFocusedCountAndRegisterForDismissedEvent(displayType.GetName());

        var information = new SegmentInformation(displayType, id) { StartingIndex = Data.Count };
        segments.Add(information);
        if (segment.SegmentTypeLayout == SegmentTypeLayout.Grid)
        {
            var layout = segment.LayoutTemplate ?? throw new InvalidOperationException($"\"{Owner.Path}\": a grid needs a layoutTemplate.");
            Data.Add(new GridLayoutModel(layout, offers, displayType, id, Horizontal));
        }
        else if (segment.LayoutTemplate is not null)
            AddWithBackground(segment.LayoutTemplate, information, offers);
        else
            AddOffers(offers, information);
        // Taken before the separator is added, so a background ends ahead of it. With 4 items in
        // Data, 3 offers on a background take indexes 4 to 8, rooms included, and the separator 9.
        information.LastIndex = Data.Count - 1;
        if (segment.Separator is not null) Data.Add(new SeparatorModel(segment.Separator, displayType, id, Horizontal));
    }

    private void AddOffers(List<OfferTemplatePair> offers, SegmentInformation segment) =>
        offers.ForEach(pair => Data.Add(new SimpleLayoutModel(pair, segment.DisplayType, segment.SegmentId, Horizontal)));

    private void AddWithBackground(Template template, SegmentInformation segment, List<OfferTemplatePair> offers)
    {
        // A child of the view and not an item of the list: OnLateFrame has to place it anew each
        // frame.
        var background = template.Copy<SimpleLayoutBackground>(View.Owner);
        // Behind the items.
        background.Owner.SiblingIndex = 0;
        segment.SegmentBackground = background;
        var (before, after) = Horizontal ? (background.Padding.Left, background.Padding.Right) : (background.Padding.Top, background.Padding.Bottom);
        // A padding of 30 with a spacing of 10 makes an item of 20, and the spacing towards the
        // offer gives the rest.
        AddRoom(before, segment);
        AddOffers(offers, segment);
        AddRoom(after, segment);
    }

    /// <summary>The list adds its own spacing.</summary>
    private void AddRoom(float length, SegmentInformation segment) =>
        Data.Add(new SimpleLayoutBackgroundPaddingModel(length - Parameters.Spacing, segment.DisplayType, segment.SegmentId, Horizontal));
}
