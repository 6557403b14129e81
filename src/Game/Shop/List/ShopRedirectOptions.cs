using Foundation.Promotions;

namespace Game.Shop;

/// <summary>Where the shop opens.</summary>
/// <param name="TargetDisplayType">The section; null: at the top.</param>
/// <param name="TargetSegmentId">Negative: the whole section.</param>
public sealed record ShopRedirectOptions(DisplayType? TargetDisplayType, int TargetSegmentId = -1, Offer? TargetOffer = null);
