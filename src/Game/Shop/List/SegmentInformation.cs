using Foundation.Promotions;

namespace Game.Shop;

/// <summary>A segment as it stands in the list.</summary>
public sealed class SegmentInformation(DisplayType displayType, int segmentId)
{
    public DisplayType DisplayType { get; } = displayType;

    public int SegmentId { get; } = segmentId;

    /// <summary>The place of its first item.</summary>
    public int StartingIndex { get; set; }

    /// <summary>That of its last one, without a separator.</summary>
    public int LastIndex { get; set; }

    /// <summary>Lies behind all of them.</summary>
    public SimpleLayoutBackground? SegmentBackground { get; set; }

    public bool Holds(ShopModel model) => model.DisplayType == DisplayType && model.SegmentId == SegmentId;
}
