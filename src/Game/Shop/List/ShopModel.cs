using Engine;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>An item of the shop's list.</summary>
/// <param name="template">What shows it. Items with the same one may take over each other's objects.</param>
/// <param name="segmentId">The segment's place in its section.</param>
public abstract class ShopModel(Template template, DisplayType displayType, int segmentId, bool isHorizontal)
{
    public Template Template { get; } = template;

    public DisplayType DisplayType { get; } = displayType;

    public int SegmentId { get; } = segmentId;

    /// <summary>With their layouts.</summary>
    public virtual IReadOnlyList<OfferTemplatePair> Offers => [];

    /// <summary>Along which the list runs.</summary>
    protected int Axis { get; } = isHorizontal ? 0 : 1;

    /// <summary>Along the list.</summary>
    public virtual float GetTemplateLength() => ((RectTransform)Template.Root.Transform).Size[Axis];

    /// <returns>Whether it held the offer.</returns>
    public virtual bool RemoveOffer(Offer offer) => false;

    /// <summary>The list goes.</summary>
    public void UnloadAssets()
    {
        foreach (var pair in Offers)
        {
            pair.Offer.UnloadOfferLayoutForDisplay(DisplayType, isBlocked: false);
            pair.Offer.SendGotDismissedEvents(DisplayType.GetName());
        }
    }
}

/// <summary>One offer.</summary>
public sealed class SimpleLayoutModel(OfferTemplatePair pair, DisplayType displayType, int segmentId, bool isHorizontal)
    : ShopModel(pair.Template!, displayType, segmentId, isHorizontal)
{
    private readonly List<OfferTemplatePair> offers = [pair];

    public override IReadOnlyList<OfferTemplatePair> Offers => offers;

    public override bool RemoveOffer(Offer offer) => offers.RemoveAll(each => each.Offer == offer) > 0;
}

/// <summary>Several offers in the grid of a template, which is made for one row and grows with each further one.</summary>
public sealed class GridLayoutModel(Template template, List<OfferTemplatePair> offers, DisplayType displayType, int segmentId, bool isHorizontal)
    : ShopModel(template, displayType, segmentId, isHorizontal)
{
    public override IReadOnlyList<OfferTemplatePair> Offers => offers;

    public override bool RemoveOffer(Offer offer) => offers.RemoveAll(each => each.Offer == offer) > 0;

    public override float GetTemplateLength()
    {
        var grid = Template.Root.GetComponentInChildren<GridLayout>() ?? throw new InvalidOperationException($"The shelf \"{Template.Name}\" has no {nameof(GridLayout)}.");
        var lines = (offers.Count + grid.ConstraintCount - 1) / grid.ConstraintCount;
        var (cell, gap) = (grid.CellSize[Axis], grid.Spacing[Axis]);
        // Above the first row there may be a title; beside the first column there is nothing.
        return Axis == 0
            ? grid.Padding.Horizontal + lines * (cell + gap) - gap
            : base.GetTemplateLength() + grid.Padding.Vertical + (lines - 1) * (cell + gap);
    }
}

/// <summary>Stands between two segments.</summary>
public sealed class SeparatorModel(Template template, DisplayType displayType, int segmentId, bool isHorizontal) : ShopModel(template, displayType, segmentId, isHorizontal);

/// <summary>Room between a background's edge and the offers on it.</summary>
public class SimpleLayoutBackgroundPaddingModel(float length, DisplayType displayType, int segmentId, bool isHorizontal)
    : ShopModel(Nothing, displayType, segmentId, isHorizontal)
{
    private static readonly Template Nothing = MakeNothing();

    public float Length { get; set; } = length;

    public override float GetTemplateLength() => Length;

    private static Template MakeNothing()
    {
        var nothing = new SceneObject("Room", inert: true);
        nothing.AddComponent<RectTransform>();
        return new Template(nothing);
    }
}

/// <summary>Where an item has just gone, before the player's eyes: it closes, so that nothing jumps.</summary>
public sealed class GapModel(float length, ShopModel gone, bool isHorizontal) : SimpleLayoutBackgroundPaddingModel(length, gone.DisplayType, gone.SegmentId, isHorizontal);
