using Engine;
using Foundation.Promotions;

namespace Game.Shop;

public enum SegmentTypeLayout
{
    /// <summary>An item of the list for each offer.</summary>
    Simple,

    /// <summary>One item that holds all offers of the segment.</summary>
    Grid,
}

/// <summary>The offers of one display type, below a tab of their own.</summary>
[Serialized]
public sealed class ShopSection
{
    [Serialized] private DisplayType displayType;
    [Serialized] private string nameTag = "";
    [Serialized] private SectionSegment[] segments = [];

    public DisplayType DisplayType => displayType;

    /// <summary>The key of its name.</summary>
    public string NameTag => nameTag;

    public IReadOnlyList<SectionSegment> Segments => segments;
}

/// <summary>Lays out the next offers of a section.</summary>
[Serialized]
public sealed class SectionSegment
{
    [Serialized] private SegmentTypeLayout segmentTypeLayout;
    [Serialized] private Template? layoutTemplate;
    [Serialized] private int cardCount = -1;
    [Serialized] private Template? separator;

    public SegmentTypeLayout SegmentTypeLayout => segmentTypeLayout;

    /// <summary>What holds the offers of a grid, or lies behind simple ones.</summary>
    public Template? LayoutTemplate => layoutTemplate;

    /// <summary>How many offers it takes; negative: all that are left.</summary>
    public int CardCount => cardCount;

    /// <summary>Stands after its offers.</summary>
    public Template? Separator => separator;
}
