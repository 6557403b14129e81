using Engine;
using Foundation.Promotions;

namespace Game.Shop;

public sealed class OfferTemplatePair(Offer offer)
{
    public Offer Offer { get; } = offer;

    /// <summary>Its layout in one section; null until it has come.</summary>
    public Template? Template { get; set; }
}
